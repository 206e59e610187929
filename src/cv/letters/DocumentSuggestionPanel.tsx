/*
 * Asks the AI for a proposal for one passage and lets the user apply or dismiss it. The outer
 * panel keeps the instruction, meaning the mode and the prompt, while the inner form keeps the
 * proposal and the request. The form is keyed by document, passage and text, so a change of text
 * discards the proposal, the error and the running request but not the instruction. Applying a
 * proposal changes the text too, which closes it by the same path.
 */
import { RefreshCw, Sparkles } from "lucide-react";
import { useState } from "react";
import type { TasmioDocument } from "@/documents/records/tasmioDocument";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { TextArea } from "@/ui/inputs/TextArea";
import { CreditAlert } from "../pricing/CreditAlert";
import { type DocumentSuggestionRequest, type LetterPassage, longestPrompt } from "../records/documentAssistance";
import { ChoiceTile } from "../style/controls/ChoiceTile";
import { tasmioApi } from "../tasmioApi";
import { letterFieldLabels } from "./letterFields";

type DocumentSuggestionPanelProps = {
  document: TasmioDocument;
  section: LetterPassage;
  enabled: boolean;
  onBeforeSuggest: () => Promise<unknown>;
  onApply: (text: string) => void;
};

/**
 * The part of a request that outlives a change of the text.
 */
type Instruction = Pick<DocumentSuggestionRequest, "mode" | "prompt">;

/** AI help for one text of a letter. The text changes only when a proposal is applied. */
export const DocumentSuggestionPanel = ({ enabled, ...props }: DocumentSuggestionPanelProps) => {
  const { document, section } = props;
  const text = document.contenu[section];
  // A passage that is blank on mounting starts with a new version, as there is nothing to reword.
  // The mode isn't chosen again later: if the text is emptied while "reformuler" is active, the
  // button stays disabled until the other tile is picked.
  const [instruction, setInstruction] = useState<Instruction>({
    mode: text.trim() ? "reformuler" : "nouvelleVersion",
    prompt: "Rends ce passage naturel, précis et adapté à la candidature sans inventer de faits.",
  });
  // Comes after useState, so that switching enabled doesn't change the order of the hooks.
  if (!enabled) return null;

  return (
    <section
      aria-label={`Assistance IA : ${letterFieldLabels[section]}`}
      className="flex flex-col gap-3 rounded-card bg-accent-soft p-3"
    >
      <div>
        <h3 className="flex items-center gap-2 font-semibold">
          <Sparkles size={18} strokeWidth={1.75} className="text-accent" aria-hidden />
          Rédaction assistée par IA
        </h3>
        <p className="text-muted text-sm">
          Choisissez une reformulation ou une nouvelle version. Le texte original reste inchangé tant que vous
          n’appliquez pas la proposition.
        </p>
      </div>
      {/* A proposal, an error and a running request belong to the text that they were asked for. */}
      <SuggestionForm
        key={`${document.documentId} ${section} ${text}`}
        {...props}
        instruction={instruction}
        onInstructionChange={(changes) => setInstruction({ ...instruction, ...changes })}
      />
    </section>
  );
};

type SuggestionFormProps = Omit<DocumentSuggestionPanelProps, "enabled"> & {
  instruction: Instruction;
  onInstructionChange: (changes: Partial<Instruction>) => void;
};

/**
 * The literal types are needed for a mode from this list to pass as an instruction's mode.
 */
const modes = [
  { mode: "reformuler", label: "Reformuler" },
  { mode: "nouvelleVersion", label: "Nouvelle version" },
] as const;

const SuggestionForm = ({
  document,
  section,
  onBeforeSuggest,
  onApply,
  instruction,
  onInstructionChange,
}: SuggestionFormProps) => {
  // Trimmed, so that a passage of spaces counts as empty and spaces around a proposal don't make
  // it look new.
  const text = document.contenu[section].trim();
  const prompt = instruction.prompt.trim();
  // Rewording needs a text; a new version can start from nothing. This rule disables both the tile
  // and the request button.
  const isPossible = (mode: Instruction["mode"]) => mode !== "reformuler" || text !== "";
  // Null means that there is no proposal. An empty answer is still one, hence the comparisons with
  // null instead of a test for truth.
  const [suggestion, setSuggestion] = useState<string | null>(null);
  const request = useAction(
    async () => {
      // Must finish first, because the server works from the saved text. If saving fails, the
      // rejection ends the action here and no suggestion is requested.
      await onBeforeSuggest();
      // The first request sends null as the previous suggestion. The next one sends the proposal
      // on display, so "Autre proposition" tells the server what was already offered.
      const body = { section, mode: instruction.mode, prompt, previousSuggestion: suggestion };
      setSuggestion(await tasmioApi.documentSuggestion(document.documentId, body, text));
    },
    { inlineError: true, failure: "La génération de la suggestion a échoué." },
  );
  const busy = request.isPending;
  const idleLabel = suggestion === null ? "Proposer un texte" : "Autre proposition";

  // While another proposal is being written, the current one stays readable but can be neither
  // applied nor dismissed. It also can't be applied when it equals the text apart from outer
  // spaces. Dismissing sets it to null, so the next request starts again as a first one.
  return (
    <>
      <fieldset aria-label="Type de suggestion" className="flex gap-2">
        {modes.map(({ mode, label }) => (
          <ChoiceTile
            key={mode}
            isActive={mode === instruction.mode}
            disabled={busy || !isPossible(mode)}
            className="bg-surface px-3 disabled:opacity-50 @max-lg:flex-1"
            onClick={() => onInstructionChange({ mode })}
          >
            {label}
          </ChoiceTile>
        ))}
      </fieldset>
      <TextArea
        mode="label"
        label="Consigne pour l’IA"
        rows={2}
        maxLength={longestPrompt}
        className="field-sizing-content"
        value={instruction.prompt}
        onChange={(typed) => onInstructionChange({ prompt: typed })}
      />
      <Button
        icon={suggestion === null ? Sparkles : RefreshCw}
        className="@lg:self-start"
        busy={busy}
        disabled={!prompt || !isPossible(instruction.mode)}
        onClick={() => request.run()}
      >
        {busy ? "Rédaction en cours" : idleLabel}
      </Button>
      <CreditAlert action={request} wallet="ia" />
      {suggestion !== null && (
        <div role="status" className="flex flex-col gap-2 rounded-control border border-line bg-surface p-3">
          <h4 className="font-semibold text-sm">Proposition de l’IA</h4>
          <p className="wrap-anywhere whitespace-pre-line">{suggestion}</p>
          <div className="flex flex-wrap gap-2 @max-lg:*:grow">
            <Button look="main" disabled={busy || suggestion.trim() === text} onClick={() => onApply(suggestion)}>
              Appliquer cette proposition
            </Button>
            <Button look="quiet" disabled={busy} onClick={() => setSuggestion(null)}>
              Ignorer
            </Button>
          </div>
        </div>
      )}
    </>
  );
};
