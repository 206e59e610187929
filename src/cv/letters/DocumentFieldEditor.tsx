/*
 * Edits the texts of a letter, either the fields of one step or a single field. Each field is read
 * from the document, shown in a widget that suits it, and written back through updateDocument. The
 * passages of the letter get a text area with an AI panel below it, and an applied proposal takes
 * the same path as typed text. The other fields get a one-line input, whose kind depends on the
 * field and on the value it starts with.
 */
import { useState } from "react";
import { readSignerName } from "@/documents/letters/buildLetterAtoms";
import type { TasmioDocument } from "@/documents/records/tasmioDocument";
import { DateInput } from "@/ui/inputs/DateInput";
import { Input } from "@/ui/inputs/Input";
import { TextArea } from "@/ui/inputs/TextArea";
import { CvPhoneInput } from "../forms/CvPhoneInput";
import { type LetterPassage, letterPassages } from "../records/documentAssistance";
import type { UpdateDocument } from "./createLetterEditor";
import { DocumentSuggestionPanel } from "./DocumentSuggestionPanel";
import {
  type DocumentStep,
  documentStepFields,
  type LetterField,
  letterFieldLabels,
  readLetterField,
  withContent,
} from "./letterFields";
import { writeSignerName } from "./letterSignature";

/**
 * Exactly one of step and field is given. The union lets the compiler know that step is set
 * wherever field is not.
 */
type DocumentFieldEditorProps = (
  | { step: DocumentStep; field?: undefined }
  | { step?: undefined; field: LetterField }
) & {
  document: TasmioDocument;
  updateDocument: UpdateDocument;
  /** Saves the document, since the server reads the saved text. */
  onBeforeSuggest: () => Promise<unknown>;
  /** False for a draft on the device. */
  suggestionsEnabled: boolean;
};

/** Where the label of a field differs from its heading. */
const inputLabels: Partial<Record<LetterField, string>> = {
  destinataireNom: "Nom",
  destinataireFonction: "Fonction",
  destinataireAdresse: "Adresse",
  signatureNom: "Nom de signature",
};

/**
 * A field without an example shows its label as the placeholder.
 */
const examples: Partial<Record<LetterField, string>> = {
  destinataireEntreprise: "Ex : Épicerie Hanta",
  introduction: "Ex : Votre annonce pour un poste à la caisse m’intéresse beaucoup.",
  corps: "Ex : Pendant mon stage, j’ai accueilli les clients, tenu la caisse et rangé les rayons.",
  conclusion: "Ex : Je peux vous rencontrer dès cette semaine.",
};

/**
 * Accepts a missing field, for which it answers false, so the caller that edits a whole step needs
 * no check of its own.
 */
const isPassage = (field?: LetterField): field is LetterPassage => letterPassages.some((passage) => passage === field);

/**
 * The title is stored on the document itself, not in its content. The signer's name shares its
 * string with the signature options, so it is written into the stored value: changing "Soa" to
 * "Soa Rabe" keeps a signature placed on the left.
 */
const withField = (document: TasmioDocument, field: LetterField, text: string) => {
  if (field === "document") return { ...document, titre: text };
  const stored = field === "signatureNom" ? writeSignerName(document.contenu.signatureNom, text) : text;
  return withContent(document, { [field]: stored });
};

/** The fields of one step of a letter, or one field alone. */
export const DocumentFieldEditor = (props: DocumentFieldEditorProps) => {
  const { document, step, field, updateDocument, onBeforeSuggest, suggestionsEnabled } = props;
  // When suggestions are enabled this is false, which React renders as nothing. It is shown once
  // for the whole step or the lone passage, rather than under each disabled panel.
  const note = !suggestionsEnabled && (
    <p className="col-span-full text-muted text-sm">
      L’assistance IA est disponible pour les documents enregistrés dans un espace Brevantil.
    </p>
  );

  // Typing and applying a proposal share input.onChange, so both go through withField.
  const renderField = (name: LetterField) => {
    const stored = readLetterField(document, name);
    const label = inputLabels[name] ?? letterFieldLabels[name];
    const input = {
      label,
      placeholder: examples[name] ?? label,
      value: name === "signatureNom" ? readSignerName(stored) : stored,
      // Starts from the latest document rather than the one rendered, so that a change made in
      // between isn't overwritten.
      onChange: (text: string) => updateDocument((latest) => withField(latest, name, text)),
    };
    if (!isPassage(name)) return <LineField key={name} field={name} {...input} />;
    return (
      <div key={name} className="col-span-full flex flex-col gap-2">
        <TextArea {...input} mode="label" rows={4} className="field-sizing-content max-h-[60dvh] min-h-26" />
        <DocumentSuggestionPanel
          document={document}
          section={name}
          enabled={suggestionsEnabled}
          onBeforeSuggest={onBeforeSuggest}
          onApply={input.onChange}
        />
      </div>
    );
  };

  // The grid lets a child that stands alone take the full width.
  return (
    <div className="@container">
      <div className="grid @lg:grid-cols-2 grid-cols-1 gap-3 *:only:col-span-full">
        {step === "redaction" && note}
        {field ? renderField(field) : documentStepFields[step].map(renderField)}
        {isPassage(field) && note}
      </div>
    </div>
  );
};

/** A date in words would show as empty in a date field, and a phone field would join two numbers into one. */
const inputTypeOf = (field: LetterField, value: string): "email" | "tel" | "phone" | "date" | "text" => {
  if (field === "expediteurEmail") return "email";
  // The separator "·" marks several numbers: "+261 34 12 345 67 · +261 32 00 111 22" gets a plain
  // "tel" input, a single number or an empty value the phone widget.
  if (field === "expediteurTelephone") return value.includes("·") ? "tel" : "phone";
  // The group is optional, so an empty date gets the date widget, as "2026-01-12" does, while "12
  // janvier 2026" stays in a text input.
  return field === "date" && /^(\d{4}-\d\d-\d\d)?$/.test(value) ? "date" : "text";
};

type LineFieldProps = {
  field: LetterField;
  label: string;
  placeholder: string;
  value: string;
  onChange: (text: string) => void;
};

/**
 * The kind is fixed for as long as the input is mounted, so a parent that swaps the document must
 * mount it again, as the page does with its key. Only the plain input uses the placeholder.
 */
const LineField = ({ field, label, placeholder, value, onChange }: LineFieldProps) => {
  // Chosen once: the field must not change while it is typed in.
  const [type] = useState(() => inputTypeOf(field, value));
  if (type === "phone") return <CvPhoneInput label={label} value={value} onChange={onChange} />;
  if (type === "date") return <DateInput label={label} value={value} onChange={onChange} />;
  return (
    <Input
      mode="label"
      type={type}
      label={label}
      placeholder={placeholder}
      value={value}
      onChange={({ target }) => onChange(target.value)}
    />
  );
};
