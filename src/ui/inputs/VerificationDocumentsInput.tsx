import { useId, useState } from "react";
import { Button } from "../buttons/Button";
import { FileDropZone } from "./FileDropZone";
import { addDocuments, verificationFileSizeText } from "./files/verificationDocuments";

type VerificationDocumentsInputProps = {
  label: string;
  placeholder?: string;
  documents: File[];
  onChange: (documents: File[]) => void;
  disabled?: boolean;
};

export const VerificationDocumentsInput = ({
  label,
  placeholder,
  documents,
  onChange,
  disabled = false,
}: VerificationDocumentsInputProps) => {
  const [error, setError] = useState("");

  const add = (files: File[]) => {
    const result = addDocuments(documents, files);
    setError(result.error);
    if (!result.error) onChange(result.documents);
  };
  const remove = (position: number) => {
    setError("");
    onChange(documents.toSpliced(position, 1));
  };

  return (
    <div className="flex flex-col gap-2" aria-live="polite">
      <FileDropZone
        id={useId()}
        label={label}
        placeholder={placeholder}
        accept=".pdf,.jpg,.jpeg,.png,.webp"
        file={documents}
        onFile={add}
        help="PDF ou image lisible, 5 Mo maximum par fichier et 10 fichiers au total."
        disabled={disabled}
        maxFiles={10}
        showIcon={false}
        showPreview={false}
      />
      {documents.length > 0 && (
        <ul aria-label="Justificatifs ajoutés" className="divide-y divide-line">
          {documents.map((document, position) => (
            <li key={`${position}-${document.name}`} className="flex items-center gap-3 py-1">
              <span className="wrap-anywhere min-w-0 flex-1">{document.name}</span>
              <span className="shrink-0 text-muted text-sm">{verificationFileSizeText(document.size)}</span>
              <Button
                look="quiet"
                aria-label={`Retirer ${document.name}`}
                disabled={disabled}
                onClick={() => remove(position)}
              >
                Retirer
              </Button>
            </li>
          ))}
        </ul>
      )}
      {error && (
        <p role="alert" className="inscriptions-message-erreurs">
          {error}
        </p>
      )}
    </div>
  );
};
