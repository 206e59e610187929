import type { CvContent } from "@/documents/records/cv";

/** What a step's form reads: the CV content, or only the part of it that the step edits. */
export type CvStepData = Partial<CvContent>;

export type StepDataUpdater = (stepData: CvStepData) => CvStepData;

export type CvImageKind = "photo" | "signature";

export type CvStepFormProps = {
  step: string;
  stepData: CvStepData;
  /**
   * Takes the field's new text, or a function from the whole step data to the next. Updaters empty a key rather than
   * delete it, since a content patch can't remove one.
   */
  onFieldChange: (field: string, change: string | StepDataUpdater) => void;
  onUploadPhoto: (file: File) => Promise<void>;
  onUploadSignature: (file: File) => Promise<void>;
  /** Opens the crop editor before the upload. */
  onRequestCrop?: (file: File, target: CvImageKind) => void;
  /** Single-item mode: a list shows only the item at this stored position. */
  focusIndex?: number | null;
};

/** A stored value as a form shows it: texts and numbers, nothing else. */
export const textOf = (value: unknown) => (typeof value === "string" || typeof value === "number" ? String(value) : "");
