import { useLayoutEffect, useRef, useState } from "react";
import { describeError } from "@/ui/data/useAction";
import { showToast } from "@/ui/toasts/showToast";
import type { CvId } from "../records/cvId";
import type { CvImageKind, CvStepData, CvStepFormProps } from "./cvStepData";
import { stepDataToSectionPatch } from "./stepPatches";
import { imageFieldOf, readImageAsDataUrl, uploadImage } from "./storeImage";

type CvStepMediaOptions = {
  /** Null before the first save. */
  cvId: CvId | null;
  stepData: CvStepData;
  /** Shows a content patch and queues it for saving. */
  updateCvContent: (patch: CvStepData) => void;
  /** For a page whose step data is this one section, rather than the CV content itself. */
  activeEditSection?: string | null;
};

const croppedFiles = {
  photo: { name: "photo.jpg", type: "image/jpeg" },
  signature: { name: "signature.png", type: "image/png" },
};

const changedFields = (before: CvStepData, after: CvStepData): CvStepData =>
  Object.fromEntries(Object.entries(after).filter(([key, value]) => value !== before[key]));

/** Connects a step's form to the CV: `formProps` go to `CvStepForm`, and `crop` to `CvCropDialog`. */
export const useCvStepMedia = ({ cvId, stepData, updateCvContent, activeEditSection }: CvStepMediaOptions) => {
  const [cropRequest, setCropRequest] = useState<{ file: File; target: CvImageKind } | null>(null);
  // So that two changes in one event both land, and an upload that ends late undoes nothing.
  const latest = useRef(stepData);
  useLayoutEffect(() => {
    latest.current = stepData;
  });

  const onFieldChange: CvStepFormProps["onFieldChange"] = (field, change) => {
    const before = latest.current;
    const after = typeof change === "function" ? change(before) : { ...before, [field]: change };
    latest.current = after;
    updateCvContent(
      activeEditSection ? stepDataToSectionPatch(activeEditSection, after) : changedFields(before, after),
    );
  };

  const storeImage = async (file: File, kind: CvImageKind) => {
    const image = await (typeof cvId === "number" ? uploadImage(file, kind, cvId) : readImageAsDataUrl(file));
    const patch = { [imageFieldOf[kind]]: image };
    latest.current = { ...latest.current, ...patch };
    updateCvContent(patch);
  };

  const onCropConfirm = async (image: Blob) => {
    if (!cropRequest) return;
    setCropRequest(null);
    const { name, type } = croppedFiles[cropRequest.target];
    try {
      await storeImage(new File([image], name, { type: image.type || type }), cropRequest.target);
    } catch (error) {
      // The dialog is closed by now, so nothing else would tell.
      showToast("error", describeError(error, "Le téléversement TASMIO a échoué."));
    }
  };

  const formProps: Omit<CvStepFormProps, "step" | "focusIndex"> = {
    stepData,
    onFieldChange,
    onUploadPhoto: (file) => storeImage(file, "photo"),
    onUploadSignature: (file) => storeImage(file, "signature"),
    onRequestCrop: (file, target) => setCropRequest({ file, target }),
  };
  const crop = {
    cropFile: cropRequest?.file ?? null,
    cropTarget: cropRequest?.target ?? "photo",
    onCropCancel: () => setCropRequest(null),
    onCropConfirm,
  };
  return { formProps, crop };
};
