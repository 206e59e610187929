/*
 * Shows the texts of a letter that the autosave has kept, next to the letter as it is now. The
 * component passes the autosave, its names and the current document to KeptTexts, along with
 * listLetterParts, which breaks a letter into labelled parts. Words are listed as a person would
 * read them; the signature image and the layout are listed as values.
 */
import { dateInWords, readSignerName } from "@/documents/letters/buildLetterAtoms";
import type { TasmioDocumentDraft } from "@/documents/records/tasmioDocument";
import { KeptTexts } from "@/ui/form/autosave/KeptTexts";
import type { DocumentPart } from "@/ui/form/autosave/keptParts";
import { useWithReturnTo } from "../editing/editorNavigation";
import { readableText } from "../editing/listCvParts";
import { documentAssistantPath, parseLetterId } from "./letterAddress";
import { letterFieldLabels, letterFields, readLetterField } from "./letterFields";
import type { EditedLetter } from "./useTasmioDocumentAutosave";

export const KeptLetterTexts = ({ letter: { type, document, loading, autosave } }: { letter: EditedLetter }) => {
  const withReturnTo = useWithReturnTo();
  // An id that can't be read as a letter's id leads to the general page instead of a broken editor
  // address.
  const hrefOf = (id: number | string) => {
    const letterId = parseLetterId(String(id));
    return withReturnTo(letterId ? documentAssistantPath(type, "document", letterId) : "/espace/tasmio");
  };
  // Must stay below the hook, which has to run on each render.
  if (loading) return null;
  return (
    <KeptTexts
      names={autosave.names()}
      content={document}
      listParts={listLetterParts}
      autosave={autosave}
      hrefOf={hrefOf}
      className="mb-3"
    />
  );
};

/** What a letter says, as a person reads it. */
const listLetterParts = (letter: TasmioDocumentDraft): DocumentPart[] => {
  const { modele, apparence, contenu } = letter;
  const texts = letterFields.map((field) => {
    const text = readLetterField(letter, field);
    // The signer's name shares its string with the signature options, so only the name is taken
    // out of it.
    const readable = field === "date" ? dateInWords : field === "signatureNom" ? readSignerName : readableText;
    return { key: field, label: letterFieldLabels[field], text: readable(text) };
  });
  // Empty texts are left out, and so is a missing signature image. The layout is listed for each
  // letter. Parts without words have a null text and carry their value instead.
  return [
    ...texts.filter(({ text }) => text),
    ...(contenu.signatureImage
      ? [{ key: "signatureImage", label: "Signature", text: null, value: contenu.signatureImage }]
      : []),
    { key: "look", label: "Mise en page", text: null, value: { modele, apparence } },
  ];
};
