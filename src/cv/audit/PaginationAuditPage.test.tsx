/*
 * Drives the audit page in a real browser as a user would, and reads the result from the text of
 * the preview. One test covers the whole sequence, because each step relies on the state that the
 * previous one left.
 */
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import PaginationAuditPage from "./PaginationAuditPage";

const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
const shownText = () => document.querySelector("[data-cv-auditPagination-root] .document-preview-pages")?.textContent;

test("repaginating and choosing sections keep each other, a scenario starts again, and nothing is stored", async () => {
  // Not what is stored: other tests store drafts at the same moment.
  const store = vi.spyOn(Storage.prototype, "setItem");
  const { unmount } = await renderInEspace(<PaginationAuditPage />, { url: "/espace?model=ats&scenario=repagination" });

  await press("Repaginer");
  await press("Repaginer");
  await press("Toutes");
  await expect.element(page.getByText("Sections du CV — 19/19 actives")).toBeVisible();
  // Two presses give 3 + 3 × 2 = 9 experiences, and half of that, rounded down, gives 4 projects.
  // Seeing both proves that choosing the sections kept the count.
  await expect.poll(shownText).toMatch(/Expérience 9.*Projet 4/);

  await page.getByRole("combobox", { name: "Scénario" }).click();
  await page.getByRole("option", { name: "Court" }).click();
  await expect.poll(shownText).not.toContain("Expérience 2");
  // The projects are an optional section, so the selection outlived the change of scenario.
  expect(shownText()).toContain("Projet 1");
  expect(store.mock.calls.map(([key]) => key)).not.toContain("rorererad_drafts");

  expect(window.buildTasmioPaginationAuditPdfHtml).toBeDefined();
  await unmount();
  expect(window.buildTasmioPaginationAuditPdfHtml).toBeUndefined();
});
