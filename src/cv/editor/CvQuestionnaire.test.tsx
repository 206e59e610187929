/*
 * Follows one mounted questionnaire through several renders, to check that its answers are kept in
 * its own state and aren't worked out again from the content.
 */
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { defaultCvContent } from "@/documents/records/cv";
import { CvQuestionnaire } from "./CvQuestionnaire";
import type { CvEditorNavigation } from "./useCvEditorNavigation";

// The real form needs the editor's context, so a single word stands in for it and shows when the
// form is open.
vi.mock("./CurrentStepForm", () => ({ CurrentStepForm: () => <p>Champs</p> }));

const navigation: CvEditorNavigation = {
  mode: "questionnaire",
  pathOfStep: () => "",
  isIdMissingFromAddress: false,
  // Lets every move through, as if nothing held the person back.
  goTo: async () => true,
  preview: {
    run: async () => true,
    isPending: false,
    isSending: false,
    isPendingFor: () => false,
    error: null,
    cause: null,
    clearError: () => {},
  },
};

test("a section that is filled opens without its question, until the answer is changed", async () => {
  const content = { ...defaultCvContent, profil: "<p>Vendeuse souriante</p>" };
  const show = (step: "profil" | "diplomes", shown = content) => (
    <CvQuestionnaire content={shown} step={step} navigation={navigation} onAddSections={() => {}} />
  );
  const form = page.getByText("Champs");
  const { rerender } = await render(show("profil"));
  await expect.element(form).toBeVisible();
  // The same section, now emptied: the form must stay open.
  await rerender(show("profil", defaultCvContent));
  await expect.element(form).toBeVisible();
  await page.getByRole("button", { name: "Modifier ma réponse" }).click();
  await expect.element(page.getByRole("button", { name: "Continuer sans profil" })).toBeVisible();
  // This section was empty at the first render, so it counts as unanswered and shows its question.
  await rerender(show("diplomes"));
  await expect.element(page.getByText("Avez-vous des diplômes à mentionner ?")).toBeVisible();
});
