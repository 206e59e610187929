import { isComplexSection, isDatedSection, isTagSection } from "@/documents/records/sectionKeys";
import type { CvStepFormProps } from "./cvStepData";
import { CvCustomSectionsForm } from "./sections/CvCustomSectionsForm";
import { CvComplexSectionForm, CvDatedSectionForm } from "./sections/CvItemSectionForms";
import { CvLanguagesForm } from "./sections/CvLanguagesForm";
import { CvTagSectionForm } from "./sections/CvTagSectionForm";
import { CvFooterSignatureForm } from "./steps/CvFooterSignatureForm";
import { CvInfoStepForm } from "./steps/CvInfoStepForm";
import { CvProfileStepForm } from "./steps/CvProfileStepForm";

const formOf = (props: CvStepFormProps) => {
  const { step } = props;
  if (step === "infos") return <CvInfoStepForm {...props} />;
  if (step === "profil") return <CvProfileStepForm {...props} />;
  if (step === "langues") return <CvLanguagesForm {...props} />;
  if (step === "signature") return <CvFooterSignatureForm {...props} />;
  if (step === "sectionsPersonnalisees") return <CvCustomSectionsForm {...props} />;
  if (isTagSection(step)) return <CvTagSectionForm {...props} step={step} />;
  if (isDatedSection(step)) return <CvDatedSectionForm {...props} step={step} />;
  if (isComplexSection(step)) return <CvComplexSectionForm {...props} step={step} />;
  return null;
};

/** The form of one step. It follows its own width, since it also stands in the narrow panel beside the preview. */
export const CvStepForm = (props: CvStepFormProps) => {
  const form = formOf(props);
  return (
    form && (
      <div key={props.step} className="@container grid min-w-0 grid-cols-1 gap-4">
        {form}
      </div>
    )
  );
};
