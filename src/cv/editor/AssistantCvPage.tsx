import { Palette } from "lucide-react";
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import {
  useWorkspaceParams,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { getActiveSectionSteps } from "@/documents/records/activeSections";
import type { Cv } from "@/documents/records/cv";
import { defaultCvRender } from "@/documents/records/cvRender";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { baseCvSections, isKnownSectionKey, type KnownSectionKey } from "@/documents/records/sectionKeys";
import { Button } from "@/ui/buttons/Button";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { type Fields, useFields } from "@/ui/form/texts/useFields";
import { FieldTextsProvider } from "@/ui/form/texts/useFieldText";
import { Modal } from "@/ui/modal/Modal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { useCvActions, useCvSelector, useSettledCv } from "../editing/contextCv";
import { missingDraftMessage } from "../editing/createCvEditor";
import { KeptCvTexts } from "../editing/KeptCvTexts";
import { cvPersonName } from "../library/libraryItems";
import { parsePendingApplicationType, pendingApplicationTypeKey } from "../records/pendingApplicationType";
import { CvFullForm } from "./CvFullForm";
import { CvQuestionnaire } from "./CvQuestionnaire";
import { UnsavedAlert } from "./SaveState";
import { type CvEditorNavigation, useCvEditorNavigation } from "./useCvEditorNavigation";

const AssistantCvPage = () => {
  const { step = "" } = useWorkspaceParams();
  const cv = useSettledCv();
  const error = useCvSelector((state) => state.error);
  usePendingApplicationRedirect();
  useNewCv();
  const fields = useFields<HTMLDivElement>();
  const navigation = useCvEditorNavigation(step, fields);
  const { preview } = navigation;

  return (
    <PageHeader
      titre={usePageTitle(cv)}
      infos="Renseignez votre parcours et personnalisez la présentation de votre CV. Pour le voir et le télécharger, ouvrez « Styles »."
      actionApresMenu
      action={
        cv && (
          <Button icon={Palette} busy={preview.isPending} onClick={() => preview.run()}>
            <span>
              Styles<span className="max-sm:sr-only"> & mise en page</span>
            </span>
          </Button>
        )
      }
    >
      <UnsavedAlert />
      <KeptCvTexts />
      {cv && <CvAssistantStep cv={cv} step={step} navigation={navigation} fields={fields} />}
      {!cv && (error ? <LoadError message={error} /> : <LoadingBubble label="Chargement du CV" />)}
    </PageHeader>
  );
};

/** A CV that was opened from those that are kept says whose it is, or it would look like a new one. */
const usePageTitle = (cv: Cv | null) => {
  const searchParams = useWorkspaceSearchParams();
  // Not the id that a new CV gets at its first save: the title would grow, and move the page, while its name is typed.
  const [isKept] = useState(searchParams.has("id") || searchParams.has("localId"));
  const name = isKept && cv && cvPersonName(cv);
  return name ? `Créer mon CV\u00a0· ${name}` : "Créer mon CV";
};

const LoadError = ({ message }: { message: string }) => {
  const { reload } = useCvActions();
  const isDraftMissing = message === missingDraftMessage;
  return (
    <ErrorPage
      mode="banner"
      title="Chargement impossible"
      error={new Error(isDraftMissing ? "Brouillon TASMIO introuvable." : `Erreur : ${message}`)}
      showRetry={!isDraftMissing}
      onRetry={reload}
    />
  );
};

/** A CV that was imported for a job application leads on to its letter or request. */
const usePendingApplicationRedirect = () => {
  const router = useWorkspaceRouter();
  const cvId = parseId(useWorkspaceSearchParams().get("id"));
  // Only the CV that the page was opened with: the id of a new one comes into the address while it is being written.
  const [openedId] = useState(cvId);
  useEffect(() => {
    if (openedId === null) return;
    const stored = sessionStorage.getItem(pendingApplicationTypeKey);
    sessionStorage.removeItem(pendingApplicationTypeKey);
    const type = parsePendingApplicationType(stored);
    if (type) router.replace(`/espace/tasmio/assistant-document/${type}/document?intent=create&cvId=${openedId}`);
  }, [openedId, router]);
};

/** Starts an empty CV when the address names none. It is saved at its first change. */
const useNewCv = () => {
  const model = useWorkspaceSearchParams().get("model") || undefined;
  const isNew = useCvSelector(({ cv, loading, error }) => cv === null && !loading && error === null);
  const { setCv } = useCvActions();
  useLayoutEffect(() => {
    // A model that was chosen keeps its own colours and fonts, as the catalogue showed it.
    if (isNew) setCv(normalizeCv({ content: {}, render: model ? null : defaultCvRender }, model));
  }, [isNew, model, setCv]);
};

type CvAssistantStepProps = { cv: Cv; step: string; navigation: CvEditorNavigation; fields: Fields<HTMLDivElement> };

const CvAssistantStep = ({ cv, step: askedStep, navigation, fields }: CvAssistantStepProps) => {
  const router = useWorkspaceRouter();
  const { mode, preview } = navigation;
  const [isSectionsDialogOpen, setIsSectionsDialogOpen] = useState(false);

  const steps: readonly KnownSectionKey[] = mode === "questionnaire" ? baseCvSections : getActiveSectionSteps(cv);
  const step = isKnownSectionKey(askedStep) && steps.includes(askedStep) ? askedStep : "infos";
  const correctedPath = step !== askedStep || navigation.isIdMissingFromAddress ? navigation.pathOfStep(step) : null;
  useEffect(() => {
    // The id of a new CV comes while the person is typing: the page must not move.
    if (correctedPath) router.replace(correctedPath, { scroll: false });
  }, [correctedPath, router]);

  const addSections = async () => setIsSectionsDialogOpen(await navigation.goTo(step, "formulaire"));

  // The button that changed the mode went away with its screen.
  const shownMode = useRef(mode);
  useEffect(() => {
    if (shownMode.current !== mode)
      fields.element.current?.querySelector<HTMLElement>("[tabindex='-1']")?.focus({ preventScroll: true });
    shownMode.current = mode;
  }, [mode, fields.element]);

  return (
    <div ref={fields.element}>
      <FieldTextsProvider texts={fields.texts}>
        {mode === "questionnaire" ? (
          <CvQuestionnaire content={cv.content} step={step} navigation={navigation} onAddSections={addSections} />
        ) : (
          <CvFullForm
            content={cv.content}
            steps={steps}
            step={step}
            navigation={navigation}
            isDialogOpen={isSectionsDialogOpen}
            onDialogOpenChange={setIsSectionsDialogOpen}
          />
        )}
      </FieldTextsProvider>
      <Modal open={preview.error !== null} titre="Aperçu indisponible" onClose={preview.clearError}>
        <InlineAlert error={preview.error} />
      </Modal>
    </div>
  );
};

export default AssistantCvPage;
