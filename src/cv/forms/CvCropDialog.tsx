import { dynamic } from "@/core/navigation/routes/dynamic";
import type { CvImageKind } from "./cvStepData";

export const cvPhotoOutputSize = 1200;

const ModalEditionPhoto = dynamic(() =>
  import("@/ui/photoEditor/ModalEditionPhoto").then((module) => module.ModalEditionPhoto),
);

const cropSettings = {
  photo: {
    title: "Recadrer la photo",
    ratio: 1,
    shape: "square",
    outputWidth: cvPhotoOutputSize,
    outputHeight: cvPhotoOutputSize,
    outputType: "image/jpeg",
    backgroundColor: "#fff",
  },
  signature: {
    title: "Recadrer la signature",
    ratio: 3,
    shape: "rectangle",
    outputWidth: 900,
    outputHeight: 300,
    outputType: "image/png",
    backgroundColor: null,
    enableSignatureTools: true,
  },
} as const;

type CvCropDialogProps = {
  /** The dialog is open while there is one. */
  cropFile: File | null;
  cropTarget: CvImageKind;
  onCropCancel: () => void;
  onCropConfirm: (image: Blob) => unknown;
};

export const CvCropDialog = ({ cropFile, cropTarget, onCropCancel, onCropConfirm }: CvCropDialogProps) =>
  cropFile && (
    <ModalEditionPhoto
      file={cropFile}
      {...cropSettings[cropTarget]}
      onCancel={onCropCancel}
      onConfirm={onCropConfirm}
    />
  );
