import { defaultCvContent } from "@/documents/records/cv";
import { useCv } from "../editing/contextCv";
import { CvCropDialog } from "../forms/CvCropDialog";
import { CvStepForm } from "../forms/CvStepForm";
import { useCvStepMedia } from "../forms/useCvStepMedia";
import { SaveState } from "./SaveState";

/** The form of one section: the only part of the editor that renders at every key. */
export const CurrentStepForm = ({ step }: { step: string }) => {
  const { cv, cvId, updateCvContent } = useCv();
  const { formProps, crop } = useCvStepMedia({ cvId, stepData: cv?.content ?? defaultCvContent, updateCvContent });
  return (
    <>
      <CvStepForm key={step} step={step} {...formProps} />
      <CvCropDialog {...crop} />
      <SaveState />
    </>
  );
};
