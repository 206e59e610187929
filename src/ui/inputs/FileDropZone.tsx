import { CloudUpload } from "lucide-react";
import type { MouseEvent } from "react";
import { type Accept, useDropzone } from "react-dropzone";
import { Image } from "@/core/navigation/Image";
import { formatBytes } from "../format";
import { acceptedTypes } from "./files/acceptedTypes";
import { refusedFilesTexts } from "./files/refusedFilesTexts";
import { useObjectUrl } from "./files/useObjectUrl";

type OneFile = { maxFiles?: 1; onFile?: (file: File) => void };
type SeveralFiles = { maxFiles: number; onFile?: (files: File[]) => void };

type FileDropZoneProps = (OneFile | SeveralFiles) & {
  id: string;
  label: string;
  /** Extensions and types, such as ".pdf, image/*", or react-dropzone's own map. */
  accept?: string | Accept;
  file?: File | File[] | null;
  placeholder?: string;
  help?: string;
  disabled?: boolean;
  showIcon?: boolean;
  showPreview?: boolean;
  /** The picture shown while no other is chosen, such as the one already stored. */
  currentPreviewUrl?: string | null;
};

const takesSeveral = (props: OneFile | SeveralFiles): props is SeveralFiles => (props.maxFiles ?? 1) > 1;

/** A plain `File`, without the properties that react-dropzone adds. */
const copyOf = (file: File) => new File([file], file.name, { type: file.type, lastModified: file.lastModified });

/** Else the browser tells of no change when the same file is picked again, once corrected. */
const forgetPicked = ({ currentTarget }: MouseEvent<HTMLInputElement>) => {
  currentTarget.value = "";
};

const nameTypes = (accept: string) => accept.split(/,\s*/).join(", ").replace("image/*", "images");

const describe = ([file, ...others]: File[], placeholder: string, accept?: string | Accept) => {
  if (others.length > 0)
    return [`${others.length + 1} fichiers sélectionnés`, "Cliquez ou glissez-déposez pour en ajouter"];
  if (file) return ["Fichier sélectionné", `${file.name} ${formatBytes(file.size)}`];
  return [placeholder, `Cliquez ou glissez-déposez${typeof accept === "string" ? ` (${nameTypes(accept)})` : ""}`];
};

export const FileDropZone = (props: FileDropZoneProps) => {
  const {
    id,
    label,
    accept,
    file,
    maxFiles = 1,
    placeholder = "Déposez votre fichier ici",
    help,
    disabled = false,
    showIcon = true,
    showPreview = true,
    currentPreviewUrl,
  } = props;
  const files = file ? [file].flat() : [];
  const picture = files[0]?.type.startsWith("image/") ? files[0] : null;
  const previewUrl = useObjectUrl(picture) ?? currentPreviewUrl;
  const [title, description] = describe(files, placeholder, accept);

  const report = (accepted: File[]) => {
    const copies = accepted.map(copyOf);
    if (takesSeveral(props)) props.onFile?.(copies);
    else if (copies[0]) props.onFile?.(copies[0]);
  };
  const { getRootProps, getInputProps, isDragActive, fileRejections } = useDropzone({
    accept: typeof accept === "string" ? acceptedTypes(accept) : accept,
    maxFiles,
    multiple: maxFiles > 1,
    disabled,
    onDropAccepted: report,
  });

  return (
    <div className="flex flex-col gap-1">
      {/* Holds its field rather than naming it: the same page may stand in another pane, with the same ids. */}
      <label className="text-muted text-sm">
        {label}
        <input {...getInputProps({ id, disabled, "aria-label": label, onClick: forgetPicked })} />
      </label>
      <div
        {...getRootProps({
          role: "button",
          className: `flex flex-col items-center gap-1 rounded-card border border-dashed p-4 text-center transition-colors aria-disabled:opacity-55 ${
            isDragActive
              ? "border-accent bg-accent-soft"
              : "border-line bg-surface hover:not-aria-disabled:bg-accent-soft"
          }`,
        })}
      >
        {showIcon && <CloudUpload size={24} strokeWidth={1.75} className="text-accent" aria-hidden />}
        <span className="font-semibold">{title}</span>
        <span className="wrap-anywhere text-muted text-sm">{description}</span>
        {help && <span className="text-muted text-sm">{help}</span>}
        {showPreview && previewUrl && (
          <Image
            src={previewUrl}
            alt="Aperçu"
            width={320}
            height={180}
            className="mt-2 h-45 w-80 max-w-full rounded-control object-contain"
          />
        )}
      </div>
      <div role="alert" className="inscriptions-message-erreurs">
        {refusedFilesTexts(fileRejections, maxFiles).map((text) => (
          <p key={text}>{text}</p>
        ))}
      </div>
    </div>
  );
};
