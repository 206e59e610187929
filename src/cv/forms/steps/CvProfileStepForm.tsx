/*
 * Edits the profile as rich text and offers AI proposals below it. Both write the same `profil`
 * field, so a chosen proposal shows up in the editor through the step data.
 */
import { type CvStepFormProps, textOf } from "../cvStepData";
import { RichTextField } from "../RichTextField";
import { CvSectionSuggestions } from "../suggestions/CvSectionSuggestions";

export const CvProfileStepForm = (props: CvStepFormProps) => (
  <>
    <RichTextField
      label="Profil"
      isLabelHidden
      value={textOf(props.stepData.profil)}
      placeholder="Saisissez votre profil (gras, italique, souligné, puces, alignements)"
      minHeight={160}
      onChange={(html) => props.onFieldChange("profil", html)}
    />
    <CvSectionSuggestions {...props} step="profil" />
  </>
);
