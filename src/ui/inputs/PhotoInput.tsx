import { Camera, Expand, Image as ImageIcon, type LucideIcon, X } from "lucide-react";
import { type ChangeEvent, type ComponentProps, type CSSProperties, useId, useState } from "react";
import { Image } from "@/core/navigation/Image";
import { Button } from "../buttons/Button";
import { Modal } from "../modal/Modal";
import { useObjectUrl } from "./files/useObjectUrl";

type PhotoInputProps = {
  label: string;
  /** A file that was just chosen, the address of a stored picture, or none. */
  value: File | string | null;
  width?: CSSProperties["width"];
  /** Without an `aspectRatio` only. */
  height?: CSSProperties["height"];
  aspectRatio?: CSSProperties["aspectRatio"];
  fit?: CSSProperties["objectFit"];
  accept?: string;
  disabled?: boolean;
  onChange: (file: File | null) => void;
  /** Without it there is no remove button. */
  onRemove?: () => void;
};

const roundLook =
  "absolute grid size-10 place-items-center rounded-full border border-line bg-raised text-ink shadow-float pointer-coarse:size-11";

const RoundButton = ({ icon: Icon, className, ...rest }: ComponentProps<"button"> & { icon: LucideIcon }) => (
  <button type="button" className={`${roundLook} disabled:opacity-55 ${className}`} {...rest}>
    <Icon size={18} strokeWidth={1.75} aria-hidden />
  </button>
);

export const PhotoInput = ({
  label,
  value,
  width,
  height,
  aspectRatio,
  fit = "cover",
  accept = "image/*",
  disabled = false,
  onChange,
  onRemove,
}: PhotoInputProps) => {
  const inputId = useId();
  const [isEnlarged, setEnlarged] = useState(false);
  const fileUrl = useObjectUrl(value instanceof File ? value : null);
  const url = typeof value === "string" ? value : fileUrl;
  const name = label.toLowerCase();

  const choose = (event: ChangeEvent<HTMLInputElement>) => {
    onChange(event.target.files?.[0] ?? null);
    // Choosing the same file again is a change too.
    event.target.value = "";
  };

  return (
    <div className="flex flex-col gap-1">
      <span className="text-muted text-sm">{label}</span>
      <div
        className="relative max-w-full overflow-hidden rounded-card border border-line bg-canvas"
        style={{ width, aspectRatio, height: aspectRatio ? undefined : height }}
        data-has-image={Boolean(url)}
      >
        {url ? (
          <Image
            src={url}
            alt={label}
            sizes="(max-width: 600px) 100vw, 320px"
            className="size-full"
            style={{ objectFit: fit }}
          />
        ) : (
          <label
            htmlFor={inputId}
            className="grid size-full min-h-30 cursor-pointer place-content-center justify-items-center gap-1 px-1 pb-9 text-center text-muted text-sm"
          >
            <ImageIcon size={24} strokeWidth={1.75} aria-hidden />
            Ajouter une image
          </label>
        )}
        {url && (
          <RoundButton
            icon={Expand}
            aria-label={`Agrandir ${name}`}
            className="top-2 left-2"
            onClick={() => setEnlarged(true)}
          />
        )}
        {url && onRemove && (
          <RoundButton
            icon={X}
            aria-label={`Supprimer ${name}`}
            className="top-2 right-2"
            disabled={disabled}
            onClick={onRemove}
          />
        )}
        <label
          className={`${roundLook} right-2 bottom-2 cursor-pointer has-disabled:opacity-55 has-focus-visible:outline-2 has-focus-visible:outline-accent`}
        >
          <Camera size={18} strokeWidth={1.75} aria-hidden />
          <input
            id={inputId}
            type="file"
            accept={accept}
            disabled={disabled}
            aria-label={`Choisir ${name}`}
            className="sr-only"
            onChange={choose}
          />
        </label>
      </div>
      <Modal
        open={isEnlarged && Boolean(url)}
        titre={label}
        onClose={() => setEnlarged(false)}
        actions={
          <Button look="main" onClick={() => setEnlarged(false)}>
            Fermer
          </Button>
        }
      >
        {url && <Image src={url} alt={label} className="mx-auto max-w-full" />}
      </Modal>
    </div>
  );
};
