/*
 * Turns an address into the page where a letter is written. The outer component reads the address,
 * then shows an error, moves on to another address or mounts LetterAssistant. That one loads the
 * letter through the autosave hook and gives it, with the typed title, the AI brief and the field
 * texts, to useLetterMoves, which supplies the navigation and the AI drafting. Until a document
 * exists, the form asks for a title only; the AI questions join it on the "document" step when the
 * address names a CV.
 */
import { Palette } from "lucide-react";
import { useEffect, useState } from "react";
import {
  useWorkspaceParams,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { getDefaultDocumentTitle, getDocumentTypeLabel } from "@/documents/records/createDocument";
import { Button } from "@/ui/buttons/Button";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { useFields } from "@/ui/form/texts/useFields";
import { FieldTextsProvider } from "@/ui/form/texts/useFieldText";
import { Input } from "@/ui/inputs/Input";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { CompleteFormWorkspace } from "../editor/CompleteFormWorkspace";
import { CreditAlert } from "../pricing/CreditAlert";
import { AiDraftFields, emptyDraftBrief } from "./AiDraftFields";
import { DocumentFieldEditor } from "./DocumentFieldEditor";
import { KeptLetterTexts } from "./KeptLetterTexts";
import { type LetterAddress, readLetterAddress, redirectOf } from "./letterAddress";
import { documentStepDescriptions, documentSteps, documentStepTitles } from "./letterFields";
import { letterFillStats } from "./letterFillStats";
import { useLetterMoves } from "./useLetterMoves";
import { useTasmioDocumentAutosave } from "./useTasmioDocumentAutosave";

/**
 * The first message is for a letter kept on the device, the second for one stored on the platform.
 * Standing outside the component, the object keeps its identity from one render to the next.
 */
const wrongTypeMessages = {
  draft: "Le brouillon ne correspond pas au type de document demandé.",
  saved: "Le document chargé ne correspond pas au type demandé.",
};

const AssistantDocumentPage = () => {
  // The hooks of this component, the effect included, run before the first early return, because
  // React needs them in the same order on each render.
  const router = useWorkspaceRouter();
  const address = readLetterAddress(useWorkspaceParams(), useWorkspaceSearchParams());
  const redirect = "error" in address ? null : redirectOf(address);
  // Navigation is a side effect, so it waits for the end of the render. The address is replaced
  // rather than pushed, so that going back doesn't land on an address that redirects again.
  useEffect(() => {
    if (redirect) router.replace(redirect);
  }, [redirect, router]);

  if ("error" in address) {
    return (
      <PageHeader titre="Rédiger un document">
        <ErrorPage mode="banner" title="Adresse invalide" error={new Error(address.error)} showRetry={false} />
      </PageHeader>
    );
  }
  // Only an import waits behind a loading bubble. With other redirects the assistant is shown at
  // once, while the effect above changes the address.
  if (redirect && address.intent === "import") return <LoadingBubble label="Ouverture de l’importation assistée" />;
  // Another type of document mounts a new assistant, since the title and the brief take their
  // initial values only on mounting. A change of step within one type keeps the instance, and with
  // it what was typed.
  return <LetterAssistant key={address.type} address={address} />;
};

/** The buttons that fail stand a screen or more below the error. */
const reveal = (element: HTMLElement | null) => element?.scrollIntoView({ block: "center" });

/**
 * The order of the hooks matters: moves needs the letter, the field texts and the current title
 * and brief, so it comes last.
 */
const LetterAssistant = ({ address }: { address: LetterAddress }) => {
  const { type, step, cvId } = address;
  const letter = useTasmioDocumentAutosave({ type, id: address.id, wrongTypeMessages });
  const { document, loadError } = letter;
  // Used only while there is no document. Once there is one, its own title is edited through
  // DocumentFieldEditor instead.
  const [title, setTitle] = useState(getDefaultDocumentTitle(type));
  const [brief, setBrief] = useState(emptyDraftBrief);
  const fields = useFields<HTMLFieldSetElement>();
  const moves = useLetterMoves(address, letter, fields, { title, brief });

  const label = getDocumentTypeLabel(type);
  const lowerLabel = label.toLocaleLowerCase("fr");
  // The progress figures get the title alone without a CV, and the title with the job sought when
  // there is one. The field editor is keyed by the letter's id, because its one-line inputs choose
  // their widget on mounting: another letter must get fresh ones. A draft on the device has an id
  // that isn't a number, which turns the suggestions off.
  const form = (
    <CompleteFormWorkspace
      activeSteps={documentSteps}
      activeStep={step}
      stepStats={letterFillStats(document, cvId === null ? [title] : [title, brief.emploiRecherche])}
      sectionTitles={documentStepTitles}
      sectionDescriptions={documentStepDescriptions}
      editorLabel={`Éditeur ${label}`}
      formTitle="Formulaire complet"
      formDescription={`Renseignez chaque section de votre ${lowerLabel} dans le même espace de travail que le CV.`}
      sectionsLabel="Sections du document"
      onNavigate={moves.goTo}
      finalActionLabel="Personnaliser et prévisualiser"
      onFinalAction={() => moves.goTo("preview")}
    >
      {/* What is typed now would be replaced by the AI's draft, or by the stored document. */}
      <fieldset
        ref={fields.element}
        disabled={moves.isGenerating || loadError !== null}
        className="flex min-w-0 flex-col gap-3"
      >
        {document ? (
          <FieldTextsProvider texts={fields.texts}>
            <DocumentFieldEditor
              key={letter.id}
              document={document}
              step={step}
              updateDocument={letter.updateDocument}
              onBeforeSuggest={letter.flushSave}
              suggestionsEnabled={typeof letter.id === "number"}
            />
          </FieldTextsProvider>
        ) : (
          <Input
            mode="label"
            label="Titre du document"
            value={title}
            onChange={({ target }) => setTitle(target.value)}
          />
        )}
        {cvId !== null && step === "document" && (
          <AiDraftFields
            type={type}
            brief={brief}
            onChange={setBrief}
            isGenerating={moves.isGenerating}
            onDraft={moves.draftWithAi}
          />
        )}
      </fieldset>
    </CompleteFormWorkspace>
  );

  // The form is mounted only after loading. A failed load leaves it on screen but disabled, with a
  // retry offered only for a numeric id, that is, a letter stored on the platform. Errors of the
  // moves are scrolled into view when their block appears.
  return (
    <PageHeader
      titre={`Rédiger ma ${lowerLabel}`}
      infos="Rédigez votre document étape par étape et personnalisez sa présentation. Pour le voir et le télécharger, ouvrez « Styles »."
      actionApresMenu
      action={
        <Button icon={Palette} onClick={() => moves.goTo("preview")}>
          <span>
            Styles<span className="max-sm:sr-only"> & mise en page</span>
          </span>
        </Button>
      }
    >
      {loadError && (
        <div className="mb-3">
          <ErrorPage
            mode="banner"
            title="Chargement impossible"
            error={new Error(loadError)}
            showRetry={typeof letter.id === "number"}
            onRetry={letter.reload}
          />
        </div>
      )}
      {moves.error && (
        <div ref={reveal} className="mb-3 grid gap-2">
          <CreditAlert action={moves} wallet="ia" />
        </div>
      )}
      <InlineAlert error={letter.saveError} className="sticky top-2 z-3 mb-3" />
      <KeptLetterTexts letter={letter} />
      {letter.saving && <LoadingBubble label="Enregistrement" />}
      {moves.isGenerating && <LoadingBubble label="Rédaction par l’IA depuis le CV" />}
      {letter.loading ? <LoadingBubble label="Chargement du document" /> : form}
    </PageHeader>
  );
};

export default AssistantDocumentPage;
