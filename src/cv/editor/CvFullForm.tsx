/*
 * Shows the CV as a complete form: it joins the generic `CompleteFormWorkspace` to the CV's
 * sections, their statistics and the editor's navigation. Moves go through `goTo`, whose promise
 * tells whether the move was allowed, while adding or removing a section goes through `updateCv`.
 * The fields are in `CurrentStepForm`, which reads the CV from the editor itself.
 */
import { ListChecks } from "lucide-react";
import type { CvContent } from "@/documents/records/cv";
import { defaultSectionTitles, type KnownSectionKey, optionalCvSections } from "@/documents/records/sectionKeys";
import { Button } from "@/ui/buttons/Button";
import { useUI } from "@/ui/theme/UIProvider";
import { useCvActions } from "../editing/contextCv";
import { CompleteFormWorkspace } from "./CompleteFormWorkspace";
import { CurrentStepForm } from "./CurrentStepForm";
import { cvSectionDescriptions, cvSectionStats, toggleCvSection } from "./cvSections";
import type { CvEditorNavigation } from "./useCvEditorNavigation";

type CvFullFormProps = {
  /**
   * Used here only to compute the statistics of each section.
   */
  content: CvContent;
  steps: readonly KnownSectionKey[];
  /**
   * Expected to be one of `steps`. The page falls back to "infos" for a section that isn't active.
   */
  step: KnownSectionKey;
  navigation: CvEditorNavigation;
  /**
   * Held by the page and not here, so that the questionnaire can switch to this form and have the
   * dialog open on arrival.
   */
  isDialogOpen: boolean;
  onDialogOpenChange: (isOpen: boolean) => void;
};

/** Every active section of the CV, in any order. */
export const CvFullForm = ({ content, steps, step, navigation, isDialogOpen, onDialogOpenChange }: CvFullFormProps) => {
  const { goTo, preview } = navigation;
  const { updateCv } = useCvActions();
  const { setShowTools } = useUI();

  // Going to the section already shown is a way to ask whether it can be left, before the CV is
  // changed at all.
  const addSection = async (section: KnownSectionKey) => {
    // What isn't settled in this one holds the person back.
    if (!(await goTo(step))) return;
    // The section is activated before the move to it: the page accepts only active sections as a
    // step, and would send the person back to "infos" for one that isn't yet.
    updateCv((cv) => toggleCvSection(cv, section, true));
    goTo(section);
  };

  return (
    <div className="@container">
      <div className="mb-3 flex flex-wrap items-center gap-x-2">
        <Button
          icon={ListChecks}
          className="@3xl:hidden @max-md:px-3"
          aria-expanded={isDialogOpen}
          onClick={() => onDialogOpenChange(!isDialogOpen)}
        >
          Sections du CV
        </Button>
        <Button
          look="quiet"
          className="ml-auto @max-md:px-1 @max-md:text-sm"
          onClick={() => goTo(step, "questionnaire")}
        >
          Utiliser le questionnaire
        </Button>
      </div>
      <CompleteFormWorkspace
        showTopbar={false}
        activeSteps={steps}
        activeStep={step}
        stepStats={Object.fromEntries(steps.map((section) => [section, cvSectionStats(content, section)]))}
        sectionTitles={defaultSectionTitles}
        sectionDescriptions={cvSectionDescriptions}
        optionalSteps={optionalCvSections}
        sectionsLabel="Sections du CV"
        sectionsModalOpen={isDialogOpen}
        onCloseSectionsModal={() => onDialogOpenChange(false)}
        onNavigate={goTo}
        onActivate={addSection}
        onDeactivate={(section) => updateCv((cv) => toggleCvSection(cv, section, false))}
        finalActionLabel="Voir l’aperçu"
        onFinalAction={() => {
          // A phone has room for the pages or the tools, and would open the tools.
          setShowTools(false);
          preview.run();
        }}
      >
        <CurrentStepForm step={step} />
      </CompleteFormWorkspace>
    </div>
  );
};
