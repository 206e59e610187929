/*
 * Renders the questions that steer an AI draft of a letter, and the button that asks for it. It
 * holds no state: the parent passes the current brief in, an edited input hands back a whole new
 * brief with one value changed, and the button only calls onDraft. A parent starts from
 * emptyDraftBrief, where the two choices are already made and the texts are empty.
 */
import { Sparkles } from "lucide-react";
import { getDocumentTypeLabel } from "@/documents/records/createDocument";
import type { TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { Button } from "@/ui/buttons/Button";
import { Input } from "@/ui/inputs/Input";
import { TextArea } from "@/ui/inputs/TextArea";
import { PlainSelect } from "../forms/sections/PlainSelect";
import { type DocumentGenerationRequest, longestDetail, longestTarget } from "../records/documentAssistance";

/** What the AI is told about the application, beside the CV. */
export type DraftBrief = DocumentGenerationRequest["contexteCandidature"] & { emploiRecherche: string };

export const emptyDraftBrief: DraftBrief = {
  emploiRecherche: "",
  objectif: "emploi",
  ton: "naturel",
  entrepriseCible: "",
  secteurCible: "",
  motivation: "",
  elementsAValoriser: "",
};

/**
 * The type checker takes these values as plain strings, so nothing but this list keeps objectif
 * and ton within what the request type allows. The values of emptyDraftBrief must also be listed
 * here, or the selects would start on an option they don't have.
 */
const choices = {
  objectif: [
    { value: "emploi", label: "Emploi" },
    { value: "stage", label: "Stage" },
    { value: "alternance", label: "Alternance" },
  ],
  ton: [
    { value: "naturel", label: "Naturel et professionnel" },
    { value: "formel", label: "Formel" },
    { value: "direct", label: "Direct et concis" },
  ],
};

type AiDraftFieldsProps = {
  type: TasmioDocumentType;
  brief: DraftBrief;
  onChange: (brief: DraftBrief) => void;
  isGenerating: boolean;
  onDraft: () => void;
};

export const AiDraftFields = ({ type, brief, onChange, isGenerating, onDraft }: AiDraftFieldsProps) => {
  // Ties an input to one key of the brief. The spread comes first so that the new value wins:
  // typing "Bazar" under entrepriseCible sends the old brief with only that key replaced.
  const bind = (name: keyof DraftBrief, label: string) => ({
    label,
    value: brief[name],
    onChange: (value: string) => onChange({ ...brief, [name]: value }),
  });
  // The literal type of mode survives because of "as const"; without it, mode would widen to
  // string.
  const detail = { mode: "label", rows: 3, maxLength: longestDetail } as const;

  return (
    <div className="@container flex flex-col gap-3">
      <LineInput {...bind("emploiRecherche", "Poste, stage ou alternance recherché")} maxLength={longestDetail} />
      <div className="grid @lg:grid-cols-2 grid-cols-1 gap-3">
        <PlainSelect {...bind("objectif", "Type de candidature")} options={choices.objectif} />
        <PlainSelect {...bind("ton", "Style de rédaction")} options={choices.ton} />
        <LineInput {...bind("entrepriseCible", "Entreprise ou organisation ciblée (facultatif)")} />
        <LineInput {...bind("secteurCible", "Secteur visé (facultatif)")} />
      </div>
      <TextArea {...bind("motivation", "Pourquoi ce poste ou cette organisation ? (facultatif)")} {...detail} />
      <TextArea {...bind("elementsAValoriser", "Projets ou réalisations à valoriser (facultatif)")} {...detail} />
      <p className="text-muted text-sm">
        Rédaction par IA à partir de votre CV, du poste recherché et des précisions fournies. Vérifiez le texte obtenu
        avant de l’utiliser et adaptez-le au destinataire.
      </p>
      <Button icon={Sparkles} className="@lg:self-start" busy={isGenerating} onClick={onDraft}>
        {isGenerating
          ? "Rédaction par l’IA en cours"
          : `Rédiger la ${getDocumentTypeLabel(type).toLocaleLowerCase("fr")} avec l’IA`}
      </Button>
    </div>
  );
};

type LineInputProps = { label: string; value: string; maxLength?: number; onChange: (value: string) => void };

/**
 * Unwraps the change event, so that bind can serve this input, the selects and the text areas with
 * the same string callback. The shorter limit is the default; the job sought passes longestDetail
 * instead.
 */
const LineInput = ({ onChange, maxLength = longestTarget, ...input }: LineInputProps) => (
  <Input {...input} mode="label" maxLength={maxLength} onChange={({ target }) => onChange(target.value)} />
);
