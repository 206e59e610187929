import { useState } from "react";
import { isPlainObject } from "@/core/values/isPlainObject";
import { readLetterSignatureOptions } from "@/documents/letters/buildLetterAtoms";
import type { SignatureOptions } from "@/documents/records/cv";
import { useAction } from "@/ui/data/useAction";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { CvCropDialog } from "../../forms/CvCropDialog";
import { postImage, readImageAsDataUrl } from "../../forms/storeImage";
import { SignatureEditor } from "../../signature/SignatureEditor";
import { withContent } from "../letterFields";
import { writeLetterSignatureOptions, writeSignatureImage } from "../letterSignature";
import type { LetterToolsProps } from "./letterTools";

const uploadSignature = async (image: Blob) => {
  const answer = await postImage(new File([image], "signature.png", { type: image.type || "image/png" }), "signature");
  if (!answer.ok) throw new Error(`L’import de la signature a échoué (${answer.status}).`);
  const reply: unknown = await answer.json().catch(() => null);
  if (!isPlainObject(reply) || typeof reply.signatureImage !== "string" || !reply.signatureImage.trim())
    throw new Error("Le serveur n’a pas retourné la signature importée.");
  return reply.signatureImage;
};

export const LetterSignatureTools = ({ document: { documentId, contenu }, updateDocument }: LetterToolsProps) => {
  const [cropFile, setCropFile] = useState<File | null>(null);
  const changeOptions = (changes: Partial<SignatureOptions>) =>
    updateDocument((latest) =>
      withContent(latest, { signatureNom: writeLetterSignatureOptions(latest.contenu.signatureNom, changes) }),
    );

  // A draft on the device has no workspace to upload to. A failure is a toast too: the open dialog covers the panel.
  const storeSignature = useAction(documentId > 0 ? uploadSignature : readImageAsDataUrl, {
    failure: "L’import de la signature a échoué.",
    onSuccess: (signatureImage) => {
      updateDocument((latest) => withContent(latest, writeSignatureImage(latest.contenu, signatureImage)));
      setCropFile(null);
    },
  });
  const requestCrop = (file: File) => {
    storeSignature.clearError();
    setCropFile(file);
  };

  return (
    <div className="card flex flex-col gap-3">
      <SignatureEditor
        signatureImage={contenu.signatureImage}
        options={readLetterSignatureOptions(contenu.signatureNom)}
        inputId="cv-document-signature-input"
        onChangeOptions={changeOptions}
        onRequestCrop={requestCrop}
        onDeleteSignature={() => updateDocument((latest) => withContent(latest, { signatureImage: "" }))}
      />
      <InlineAlert error={storeSignature.error} />
      <CvCropDialog
        cropFile={cropFile}
        cropTarget="signature"
        onCropCancel={() => setCropFile(null)}
        onCropConfirm={storeSignature.run}
      />
    </div>
  );
};
