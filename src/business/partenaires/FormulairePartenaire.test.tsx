import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { FormulairePartenaire } from "./FormulairePartenaire";

const button = (name: string) => page.getByRole("button", { name, exact: true });
const save = button("Enregistrer le contact");
const choose = async (label: string, name: string) => {
  await page.getByRole("combobox", { name: label }).click();
  await page.getByRole("option", { name, exact: true }).click();
};
const tabNames = () => [...document.querySelectorAll(".menu-header-tabs button")].map((tab) => tab.textContent);

test.each([
  ["comptabilite", "prospect", ["Contact"]],
  ["crm", "prospect", ["Contact", "Qualification"]],
  ["crm", "client", ["Contact", "Ventes", "Facturation"]],
  ["crm", "fournisseur", ["Contact", "Règlement"]],
] as const)("for %s a %s has the tabs %j", async (module, type, tabs) => {
  await renderInEspace(<FormulairePartenaire consumerModule={module} initialValues={{ type }} onSubmit={vi.fn()} />);
  await expect.poll(tabNames).toEqual(tabs);
});

test("who types on past the tabs has the email in its field", async () => {
  await renderInEspace(<FormulairePartenaire consumerModule="ventes" onSubmit={vi.fn()} />);
  await page.getByLabelText("Société").click();
  await userEvent.keyboard("Rakoto{Tab}soa@rakoto.test");
  await expect.element(page.getByLabelText("Email", { exact: true })).toHaveValue("soa@rakoto.test");
});

test("an error opens the tab that hides it, and a type without that tab leaves it", async () => {
  const onSubmit = vi.fn();
  const initialValues = { name: "Dupont", emailFacturation: "compta" };
  await renderInEspace(<FormulairePartenaire consumerModule="ventes" {...{ initialValues, onSubmit }} />);
  await save.click();
  await expect.element(page.getByLabelText("Email de facturation")).toHaveFocus();
  expect(onSubmit).not.toHaveBeenCalled();
  await choose("Type", "Partenaire");
  await expect.element(page.getByLabelText("Téléphone partenaire")).toBeVisible();
});

test("the status decides whether the contact is active, and new initial values reset the form", async () => {
  const onSubmit = vi.fn();
  const formOf = (name: string, loading = false) => (
    <FormulairePartenaire consumerModule="crm" formId="contact" {...{ initialValues: { name }, loading, onSubmit }} />
  );
  const { rerender } = await renderInEspace(formOf("Dupont"));
  for (const [status, actif] of [
    ["Archivé", false],
    ["Qualifié", true],
  ] as const) {
    await choose("Statut CRM", status);
    await save.click();
    await expect.poll(() => onSubmit.mock.lastCall?.[0]).toMatchObject({ name: "Dupont", actif });
  }

  await rerender(formOf("Rabe", true));
  document.forms.namedItem("contact")?.requestSubmit();
  await expect.element(page.getByLabelText("Nom / Raison sociale")).toHaveValue("Rabe");
  await expect.element(page.getByRole("combobox", { name: "Statut CRM" })).toHaveTextContent("Actif");
  expect(onSubmit).toHaveBeenCalledTimes(2);
});

test("a photo is cropped before it is kept, also when it is picked a second time", async () => {
  const onSubmit = vi.fn();
  await renderInEspace(
    <FormulairePartenaire consumerModule="ventes" initialValues={{ name: "Dupont" }} onSubmit={onSubmit} />,
  );
  const canvas = new OffscreenCanvas(40, 30);
  canvas.getContext("2d");
  const photo = new File([await canvas.convertToBlob()], "photo.png", { type: "image/png" });
  const dialog = page.getByRole("dialog", { name: "Modifier la photo du partenaire" });

  await page.getByLabelText("Photo client").upload(photo);
  await dialog.getByRole("button", { name: "Fermer" }).click();
  await page.getByLabelText("Photo client").upload(photo);
  await dialog.getByRole("button", { name: "Valider l’image" }).click();
  await expect.element(page.getByRole("img", { name: "Photo client" })).toBeVisible();
  expect(onSubmit).not.toHaveBeenCalled();
  await save.click();
  await expect.poll(() => onSubmit.mock.lastCall?.[0].photoFile.name).toBe("partner-photo.jpg");
  expect(await createImageBitmap(onSubmit.mock.lastCall?.[0].photoFile)).toMatchObject({ width: 800, height: 800 });
});
