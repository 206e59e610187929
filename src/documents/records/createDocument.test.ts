/*
 * Checks what a new letter contains with and without a CV: sender fields, closing formula, an
 * appearance of its own, and the message for each refused input.
 */
import { expect, test } from "vitest";
import { createDocumentFromModel, createDocumentWithoutCv } from "./createDocument";

test("a new letter takes its sender from the CV, without the empty parts", () => {
  // `adresse` and `email` are missing, `nom` is empty and one telephone is blank: none of them may
  // leave a stray separator in the joined texts.
  const content = { prenom: " Soa ", nom: "", postal: "101", ville: "Antananarivo", telephones: ["034", " ", "032"] };
  const { titre, contenu } = createDocumentFromModel("lettre", "moderne", " Candidature ", { content });

  expect(titre).toBe("Candidature");
  expect(contenu).toMatchObject({
    expediteurNom: "Soa",
    expediteurAdresse: "101, Antananarivo",
    expediteurTelephone: "034 · 032",
    expediteurEmail: "",
    ville: "Antananarivo",
    signatureNom: "Soa",
  });
});

test.each([
  ["lettre", /^Je vous prie d’agréer/],
  ["demande", /^Dans l’attente d’une réponse favorable/],
] as const)("a %s starts with its own closing formula", (type, formula) => {
  expect(createDocumentWithoutCv(type, "classique", "").contenu.formulePolitesse).toMatch(formula);
});

test("changing a letter’s appearance leaves its model as it was", () => {
  // The first draft is changed, then a second is built from the same model. A shared appearance
  // object would make the second read "Lato".
  createDocumentWithoutCv("lettre", "moderne", "").apparence.police = "Lato";
  expect(createDocumentWithoutCv("lettre", "moderne", "").apparence.police).toBe("Inter");
});

// The CV is written as JSON text, so one string both names the case and is parsed for the call.
test.each([
  ["moderne", "  ", "{}", "Le titre du document est obligatoire."],
  ["corail", "Titre", "{}", "Le modèle de document corail est introuvable."],
  ["moderne", "Titre", '{"email":5}', "Le champ email du CV doit être un texte."],
])("model %s, title %j and CV %s are refused", (modelId, titre, content, message) => {
  expect(() => createDocumentFromModel("lettre", modelId, titre, { content: JSON.parse(content) })).toThrow(message);
});
