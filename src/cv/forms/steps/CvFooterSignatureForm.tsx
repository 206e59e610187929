/*
 * Edits the footer text and the signature of a CV. Values come from the step data and go back
 * through `onFieldChange`; cropping and uploading are left to the parent's callbacks. Deleting the
 * signature empties its image and leaves its options alone.
 */
import { defaultSignatureOptions } from "@/documents/records/cv";
import { SignatureEditor } from "../../signature/SignatureEditor";
import { type CvStepData, type CvStepFormProps, textOf } from "../cvStepData";
import { RichTextField } from "../RichTextField";

/**
 * Defaults come first, so a partly stored set of options is completed, and an absent one yields
 * the defaults.
 */
const optionsOf = ({ signatureOptions }: CvStepData) => ({ ...defaultSignatureOptions, ...signatureOptions });

export const CvFooterSignatureForm = ({
  stepData,
  onFieldChange,
  onRequestCrop,
  onUploadSignature,
}: CvStepFormProps) => (
  <>
    <RichTextField
      label="Texte du bas de page"
      value={textOf(stepData.footer)}
      placeholder="Mention finale, disponibilité, référence ou note courte"
      minHeight={110}
      onChange={(html) => onFieldChange("footer", html)}
    />
    <SignatureEditor
      signatureImage={textOf(stepData.signatureImage)}
      options={optionsOf(stepData)}
      inputId="cv-signature-input"
      onChangeOptions={(change) =>
        onFieldChange("signatureOptions", (data) => ({ ...data, signatureOptions: { ...optionsOf(data), ...change } }))
      }
      onRequestCrop={onRequestCrop && ((file) => onRequestCrop(file, "signature"))}
      onUploadSignature={onUploadSignature}
      onDeleteSignature={() => onFieldChange("signatureImage", "")}
    />
  </>
);
