/*
 * Requests AI proposals for one CV section and shows those of the latest reply as buttons. Earlier
 * replies are kept too, so that a new request can pass along what was already proposed. Choosing a
 * proposal writes it to the step data: a profile text replaces the current one, anything else is
 * added to the section's list. The "used" marks are worked out from the step data at each render,
 * so they follow later edits.
 */
import { Check, RefreshCw, Sparkles } from "lucide-react";
import { useId, useState } from "react";
import { hasVisibleText } from "@/documents/records/sectionContent";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { showToast } from "@/ui/toasts/showToast";
import { CreditAlert } from "../../pricing/CreditAlert";
import { presentSuggestionKeys, type SuggestionSection, suggestionKey } from "../../records/cvSuggestions";
import type { CvStepFormProps } from "../cvStepData";
import { emptyCvLanguage, listEditor } from "../sections/listItems";
import { useCvSuggestionRequest } from "./useCvSuggestionRequest";

/** Asks the AI for proposals for one section. None enters the CV until it is chosen. */
export const CvSectionSuggestions = (props: CvStepFormProps & { step: SuggestionSection }) => {
  const { step, stepData, onFieldChange, focusIndex } = props;
  const titleId = useId();
  const { requestSuggestions, isAvailable } = useCvSuggestionRequest();
  // One entry per successful reply, the newest last. The flattened list goes with the next
  // request.
  const [replies, setReplies] = useState<string[][]>([]);
  const request = useAction(() => requestSuggestions(step, replies.flat()), {
    inlineError: true,
    failure: "La suggestion CV a produit une erreur invalide.",
    // Duplicates within a reply are removed because the text serves as the React key of its
    // button. With ["A", "A", "B"], two buttons are shown.
    onSuccess: (suggestions) => setReplies([...replies, [...new Set(suggestions)]]),
  });
  // Nothing is offered when the form shows a single item. This return must stay below the hooks,
  // which React needs to run in the same order at each render.
  if (typeof focusIndex === "number") return null;

  const proposals = replies.at(-1) ?? [];
  const hasProposals = proposals.length > 0;
  // True only when a request succeeded and brought nothing. Before the first request, during one,
  // or after a failure, the message would be misleading.
  const isReplyEmpty = replies.length > 0 && !hasProposals && !request.isPending && !request.error;
  const presentKeys = presentSuggestionKeys(step, stepData);
  // Both components are defined at module level, so choosing between them here keeps their
  // identity between renders.
  const Proposal = step === "profil" ? ProfileProposal : ChipProposal;
  const idleLabel = hasProposals ? "Demander d’autres formulations" : "Générer avec l’IA";

  const replaceProfile = (text: string) => {
    // Read before the write below, because the undo action needs the text as it was. Undoing puts
    // that text back, even over edits made since.
    const { profil = "" } = stepData;
    onFieldChange("profil", text);
    // Markup without visible text counts as empty: nothing was lost, so neither the message nor
    // its undo appears.
    if (!hasVisibleText(profil)) return;
    showToast("success", "Profil remplacé.", { label: "Annuler", onClick: () => onFieldChange("profil", profil) });
  };
  const take = (text: string) => {
    // A language is stored as a record, so the text becomes its `nom` and the rest takes blank
    // values: "Anglais" gives level 0 in mode "level". Other lists receive the plain text.
    if (step === "profil") replaceProfile(text);
    else listEditor(props).add(step === "langues" ? { ...emptyCvLanguage, nom: text } : text);
  };

  return (
    <section aria-labelledby={titleId} className="grid grid-cols-1 gap-3 rounded-card bg-accent-soft p-3 @lg:p-4">
      <div className="flex flex-wrap items-center justify-between gap-3">
        <div className="min-w-0 flex-1 basis-64">
          <h3 id={titleId} className="flex items-center gap-2 font-semibold">
            <Sparkles size={18} strokeWidth={1.75} className="text-accent" aria-hidden />
            Rédaction assistée par IA
          </h3>
          <p className="text-muted text-sm">
            L’IA propose des formulations à partir des informations enregistrées dans votre CV. Relisez chaque
            proposition avant de l’utiliser.
          </p>
        </div>
        {isAvailable ? (
          <Button icon={hasProposals ? RefreshCw : Sparkles} busy={request.isPending} onClick={() => request.run()}>
            {request.isPending ? "Rédaction par l’IA" : idleLabel}
          </Button>
        ) : (
          <p>L’assistance rédactionnelle nécessite un CV enregistré dans votre espace.</p>
        )}
      </div>
      <CreditAlert action={request} wallet="ia" />
      {isReplyEmpty && (
        <p role="status">Le CV ne contient pas encore assez d’informations fiables pour cette section.</p>
      )}
      {hasProposals && (
        <div className="flex flex-wrap gap-2">
          {proposals.map((text) => (
            <Proposal key={text} text={text} isUsed={presentKeys.includes(suggestionKey(text))} onTake={take} />
          ))}
        </div>
      )}
    </section>
  );
};

type ProposalProps = { text: string; isUsed: boolean; onTake: (text: string) => void };

const proposalLook =
  "wrap-anywhere border border-line bg-surface text-left transition-colors hover:border-accent disabled:border-accent";

const usedMark = <Check size={16} strokeWidth={1.75} className="shrink-0" aria-hidden />;

/**
 * Disabled once its text is in the CV, so the same profile can't be taken twice. Line breaks in
 * the proposal are kept on screen.
 */
const ProfileProposal = ({ text, isUsed, onTake }: ProposalProps) => (
  <button
    type="button"
    disabled={isUsed}
    className={`${proposalLook} grid w-full gap-2 rounded-control p-3`}
    onClick={() => onTake(text)}
  >
    <span className="whitespace-pre-line">{text}</span>
    <span className="flex items-center gap-1 font-semibold text-accent text-sm">
      {isUsed && usedMark}
      {isUsed ? "Profil utilisé" : "Utiliser ce profil"}
    </span>
  </button>
);

/**
 * The short form for list sections. It is disabled while its text is in the list, and can be
 * chosen again once that item is removed.
 */
const ChipProposal = ({ text, isUsed, onTake }: ProposalProps) => (
  <button
    type="button"
    disabled={isUsed}
    className={`${proposalLook} flex min-h-10 items-center gap-1 rounded-full px-3 py-1 disabled:text-accent pointer-coarse:min-h-11`}
    onClick={() => onTake(text)}
  >
    {text}
    {isUsed && usedMark}
  </button>
);
