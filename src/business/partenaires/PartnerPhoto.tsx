import { Camera } from "lucide-react";
import { type ChangeEvent, useState } from "react";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useObjectUrl } from "@/ui/inputs/files/useObjectUrl";

const ModalEditionPhoto = dynamic(() =>
  import("@/ui/photoEditor/ModalEditionPhoto").then((module) => module.ModalEditionPhoto),
);

type PartnerPhotoProps = {
  label: string;
  /** Empty for none. */
  storedPath: string;
  /** The cropped photo, shown in place of the stored one. */
  file: File | null;
  disabled: boolean;
  onChange: (file: File) => void;
};

/** The partner's photo: pressing it picks another, which is cropped before it is kept. */
export const PartnerPhoto = ({ label, storedPath, file, disabled, onChange }: PartnerPhotoProps) => {
  const [picked, setPicked] = useState<File | null>(null);
  const url = useObjectUrl(file) ?? dodiVozodaraURL("partenaires", storedPath.trim() || null);

  const pick = ({ target }: ChangeEvent<HTMLInputElement>) => {
    setPicked(target.files?.[0] ?? null);
    // Picking the same file again is a change too.
    target.value = "";
  };
  const keep = (image: Blob) => {
    onChange(new File([image], "partner-photo.jpg", { type: "image/jpeg" }));
    setPicked(null);
  };

  return (
    <>
      <label className="relative flex size-30 cursor-pointer flex-col items-center justify-center gap-1 overflow-hidden rounded-card border border-field-line bg-canvas text-muted outline-accent outline-offset-2 has-disabled:cursor-default has-disabled:opacity-55 has-focus-visible:outline-2">
        {url ? (
          <img src={url} alt={label} className="size-full object-cover" />
        ) : (
          <>
            <Camera size={24} strokeWidth={1.75} aria-hidden />
            Photo
          </>
        )}
        <input
          type="file"
          accept="image/*"
          aria-label={label}
          disabled={disabled}
          className="sr-only"
          onChange={pick}
        />
      </label>
      {picked && (
        <ModalEditionPhoto
          file={picked}
          title="Modifier la photo du partenaire"
          ratio={1}
          shape="square"
          outputWidth={800}
          outputHeight={800}
          outputType="image/jpeg"
          quality={0.85}
          onConfirm={keep}
          onCancel={() => setPicked(null)}
        />
      )}
    </>
  );
};
