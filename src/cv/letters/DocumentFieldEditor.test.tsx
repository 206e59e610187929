/*
 * Checks the letter's field editor in a real browser page, one field at a time. The edit helper
 * mounts it under a small parent that holds the document in state, and returns a function that
 * reads the content last rendered. The tests then type, click and compare that content with what
 * the inputs show; the first one also scripts the platform's answers.
 */
import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useState } from "react";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { readLetterSignatureOptions } from "@/documents/letters/buildLetterAtoms";
import { createDocumentWithoutCv } from "@/documents/records/createDocument";
import type { TasmioDocument, TasmioDocumentContent } from "@/documents/records/tasmioDocument";
import { createFieldTexts } from "@/ui/form/texts/createFieldTexts";
import { FieldTextsProvider } from "@/ui/form/texts/useFieldText";
import { DocumentFieldEditor } from "./DocumentFieldEditor";
import { type LetterField, withContent } from "./letterFields";
import { writeLetterSignatureOptions } from "./letterSignature";

/**
 * What a stored letter has beyond a newly created one.
 */
const stamp = { documentId: 5, espaceId: 1, dateCreation: "", dateModification: "" };
const blank: TasmioDocument = { ...createDocumentWithoutCv("lettre", "classique", "Lettre"), ...stamp };

/** Shows one field, and returns a reader of the letter's content. */
const edit = async (field: LetterField, content: Partial<TasmioDocumentContent>) => {
  // Written again on each render of Editor, so that a test can read the state from outside React.
  let latest = withContent(blank, content);
  const Editor = () => {
    const [document, setDocument] = useState(latest);
    latest = document;
    // The function itself is passed, so React calls it once on mounting and the fields keep the
    // same texts object across renders.
    const [texts] = useState(createFieldTexts);
    // A state setter can stand in for updateDocument, since the editor passes a function from the
    // latest document to the next one.
    const props = { document, field, updateDocument: setDocument, onBeforeSuggest: async () => {} };
    return (
      <FieldTextsProvider texts={texts}>
        <DocumentFieldEditor {...props} suggestionsEnabled />
      </FieldTextsProvider>
    );
  };
  await renderInEspace(<Editor />);
  return () => latest.contenu;
};

// The three answers are used in order: the first is held back until the text has changed, the
// second equals the text but for its spaces, and the third is really new.
test("typing drops the answer to a running request; the next proposal changes the text only when applied", async () => {
  const late = heldAnswer(success({ suggestion: "Trop tard." }));
  const answers = [late.answer, () => success({ suggestion: " Bonsoir " }), () => success({ suggestion: "Salut" })];
  const requests = stubPlatform(() => answers.shift()?.() ?? success(null));
  const content = await edit("introduction", { introduction: "Bonjour" });
  const apply = page.getByRole("button", { name: "Appliquer cette proposition" });

  await page.getByRole("button", { name: "Proposer un texte" }).click();
  await expect.element(page.getByRole("button", { name: "Rédaction en cours" })).toBeDisabled();
  // The new text changes the key of the suggestion form, which mounts again without its running
  // request. That is why the button below offers a first proposal once more.
  await page.getByRole("textbox", { name: "Introduction" }).fill("Bonsoir");
  await page.getByRole("button", { name: "Proposer un texte" }).click();
  // The proposal " Bonsoir " is trimmed before it is compared with "Bonsoir", so there is nothing
  // to apply.
  await expect.element(apply).toBeDisabled();
  late.release();

  await page.getByRole("button", { name: "Autre proposition" }).click();
  await expect.element(apply).toBeEnabled();
  // The earlier proposal is sent back with its spaces, and isn't "Trop tard.", which shows that
  // the late answer was dropped. The mode was chosen when the panel mounted on "Bonjour", a text
  // that could be reworded.
  expect(await requests.at(-1)?.json()).toMatchObject({ mode: "reformuler", previousSuggestion: " Bonsoir " });
  expect(content().introduction).toBe("Bonsoir");
  await apply.click();
  expect(content().introduction).toBe("Salut");
});

// Both live in the one string signatureNom. The input must show "Soa" without the options, and
// typing a longer name must leave the position at "left".
test("the signer's name and the signature options share a field without destroying each other", async () => {
  const content = await edit("signatureNom", {
    signatureNom: writeLetterSignatureOptions("Soa", { position: "left" }),
  });
  const name = page.getByLabelText("Nom de signature");
  await expect.element(name).toHaveValue("Soa");
  await name.fill("Soa Rabe");
  await expect.element(name).toHaveValue("Soa Rabe");
  expect(readLetterSignatureOptions(content().signatureNom).position).toBe("left");
});

// Neither value suits the usual widget: the date isn't written as 2026-01-12, and the phone field
// holds two numbers joined by "·". Showing them must not rewrite them either, hence the check on
// the content.
test.each([
  ["date", "Date", "12 janvier 2026"],
  ["expediteurTelephone", "Téléphone", "+261 34 12 345 67 · +261 32 00 111 22"],
] as const)("a stored %s that its usual widget can't hold is shown as it is", async (field, label, text) => {
  const content = await edit(field, { [field]: text });
  await expect.element(page.getByLabelText(label)).toHaveValue(text);
  expect(content()[field]).toBe(text);
});
