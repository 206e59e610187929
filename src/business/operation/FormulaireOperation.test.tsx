import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import type { ComponentProps } from "react";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { FormulaireOperation } from "./FormulaireOperation";

const showOperation = (props: Partial<ComponentProps<typeof FormulaireOperation>>) =>
  renderInEspace(
    <FormulaireOperation
      adapter={{ moduleId: "ventes" }}
      title="Nouvelle opération"
      description=""
      documentLabel="Réception"
      actions={<button type="submit">Confirmer</button>}
      header={null}
      linesHeader={null}
      lines={<input aria-label="Quantité" required />}
      loading={false}
      error={null}
      onSubmit={vi.fn()}
      {...props}
    />,
  );

test.each([
  ["comptabilite", ["Lignes d’écriture", "Écriture comptable Modifiable", "Autres informations"]],
  ["ventes", ["Lignes de vente", "Autres informations"]],
  ["inventaire", ["Lignes de réception", "Autres informations"]],
] as const)("the tabs of %s are %j", async (moduleId, labels) => {
  await showOperation({ adapter: { moduleId } });
  expect(
    page
      .getByRole("tab")
      .elements()
      .map((tab) => tab.textContent),
  ).toEqual(labels);
});

test("a closed tab keeps its fields, and opens when one of them holds the form back", async () => {
  const onSubmit = vi.fn();
  await showOperation({ aside: "Historique", onSubmit });
  const quantity = page.getByLabelText("Quantité");
  const confirmFromOtherTab = async () => {
    await page.getByRole("tab", { name: "Autres informations" }).click();
    await expect.element(page.getByRole("tabpanel", { name: "Autres informations" })).toHaveTextContent("Historique");
    await page.getByRole("button", { name: "Confirmer" }).click();
  };

  await confirmFromOtherTab();
  await expect.element(quantity).toHaveFocus();
  expect(onSubmit).not.toHaveBeenCalled();

  await quantity.fill("3");
  await confirmFromOtherTab();
  expect(onSubmit).toHaveBeenCalledOnce();
  await expect.element(quantity).toHaveValue("3");
});
