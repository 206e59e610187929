import { expect, test } from "vitest";
import { readLetterAddress, redirectOf } from "./letterAddress";

const outcomeOf = (url: string) => {
  const [path = "", query] = url.split("?");
  const [type, step] = path.split("/");
  const address = readLetterAddress({ type, step }, new URLSearchParams(query));
  return "error" in address ? address.error : redirectOf(address);
};

test.each([
  ["facture/document", "Type de document TASMIO invalide."],
  ["lettre/fin", "Étape de document TASMIO invalide."],
  ["lettre/document?id=012", "Identifiant de document TASMIO invalide."],
  ["lettre/document?localId=local-document-xyz", "Identifiant de brouillon TASMIO invalide."],
  ["lettre/document?model=rubis", "Modèle de document TASMIO invalide."],
  ["lettre/document?intent=copy", "Intention de création TASMIO invalide."],
  ["lettre/document?cvId=../1", "Identifiant de CV TASMIO invalide."],
  ["demande/expediteur?cvId=3", "/espace/tasmio/assistant-document/demande/document?intent=create&cvId=3"],
  ["demande/document?intent=import", "/espace/tasmio/importation-cv?kind=demande"],
  ["demande/redaction?intent=import&id=5", null],
  ["lettre/document?model=moderne", null],
])("%s gives %s", (url, outcome) => {
  expect(outcomeOf(url)).toBe(outcome);
});
