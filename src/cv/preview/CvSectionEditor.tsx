import { useState } from "react";
import { getActiveSectionSteps } from "@/documents/records/activeSections";
import { defaultCvContent } from "@/documents/records/cv";
import { parseListValue } from "@/documents/records/sectionContent";
import { useCv } from "../editing/contextCv";
import { toggleCvSection } from "../editor/cvSections";
import { SaveState } from "../editor/SaveState";
import { CvCropDialog } from "../forms/CvCropDialog";
import { CvStepForm } from "../forms/CvStepForm";
import type { CvStepData } from "../forms/cvStepData";
import { recordOf, useTextKeys } from "../forms/sections/listItems";
import { stepDataToCvContent } from "../forms/stepPatches";
import { useCvStepMedia } from "../forms/useCvStepMedia";
import type { OpenSection } from "./clickedSection";

type CvSectionEditorProps = OpenSection & {
  /** Called when the one item on show was removed: the next one would take its place, as if nothing had gone. */
  onItemRemoved: () => void;
};

/** One section's form beside the preview. It is all that renders at a key. */
export const CvSectionEditor = ({ section, focusIndex, onItemRemoved }: CvSectionEditorProps) => {
  const { cv, cvId, updateCv, updateCvContent } = useCv();
  const stepData = { ...defaultCvContent, ...stepDataToCvContent(section, cv?.content ?? {}) };
  // The item on show moves when somebody else adds or removes one above it.
  const items = parseListValue(stepData[section]);
  const textKeys = useTextKeys(items);
  const itemIds = items.map((item, position) => recordOf(item).id ?? textKeys[position]);
  const [shownId] = useState(itemIds[focusIndex ?? -1]);
  const shownIndex = shownId === undefined ? focusIndex : itemIds.indexOf(shownId);

  const changeContent = (patch: CvStepData) => {
    // A check can open a section that is switched off: what is written there would never be printed.
    if (cv && !getActiveSectionSteps(cv).includes(section))
      updateCv((latest) => toggleCvSection(latest, section, true));
    updateCvContent(patch);
    const countItems = (content: CvStepData) => parseListValue(content[section]).length;
    if (typeof focusIndex === "number" && countItems(patch) < countItems(stepData)) onItemRemoved();
  };
  const { formProps, crop } = useCvStepMedia({
    cvId,
    stepData,
    activeEditSection: section,
    updateCvContent: changeContent,
  });

  return (
    <>
      <CvStepForm step={section} focusIndex={shownIndex === -1 ? undefined : shownIndex} {...formProps} />
      <CvCropDialog {...crop} />
      <SaveState />
    </>
  );
};
