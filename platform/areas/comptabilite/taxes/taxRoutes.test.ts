import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { accountingApi as api } from "@/modules/comptabilite/accountingApi";
import { emptyTaxForm } from "@/modules/comptabilite/records/tax";
import { changeSettings } from "../books/settings";

const reduced = { ...emptyTaxForm("2026-03-02"), code: " TVA19 ", name: "Taux réduit", rate: 19.25 };

test("a new tax is offered to the sales too, and leaves their default as it was", async () => {
  const hanta = (await startTestPlatform()).become("hanta");
  const { defaultSalesTaxId } = await api.settings();
  await api.createTax(reduced, crypto.randomUUID());

  expect(await hanta.call("GET /business-references/ventes/fiscal-configuration")).toEqual({
    taxes: expect.arrayContaining([expect.objectContaining({ code: "TVA19", rate: 19.25 })]),
    defaultSalesTaxId,
  });
});

test("the highest sales tax is the default, so that no invoice leaves without tax", async () => {
  const { become, own } = await startTestPlatform();
  become("hanta");
  changeSettings(own(), { defaultSalesTaxId: null });
  const readDefaultAfter = async (changes: Partial<typeof reduced>) => {
    await api.createTax({ ...reduced, ...changes }, crypto.randomUUID());
    const { defaultSalesTaxId } = await api.settings();
    return (await api.taxes()).find(({ taxId }) => taxId === defaultSalesTaxId)?.code;
  };
  expect(await readDefaultAfter({ code: "ACHAT", taxType: "purchase" })).toBe(undefined);
  expect(await readDefaultAfter({ code: "TVA0", rate: 0 })).toBe("TVA0");
  expect(await readDefaultAfter({ code: "TVA19" })).toBe("TVA19");
  expect(await readDefaultAfter({ code: "TVA5", rate: 5 })).toBe("TVA19");
});

test("a faulty tax is refused", async () => {
  (await startTestPlatform()).become("hanta");
  for (const [fault, sentence] of [
    [{ code: "  " }, "Le code et le nom sont obligatoires."],
    [{ code: "tva20 " }, "Une autre taxe porte déjà ce code."],
    [{ rate: -1 }, "Le taux ne peut pas être négatif."],
    [{ rate: 0.00005 }, "Un taux a quatre décimales au plus."],
    [{ effectiveTo: "2000-01-01" }, "La fin ne peut pas précéder le début."],
    [{ payableAccountId: 9999 }, "Choisissez un compte de votre plan comptable."],
  ] as const)
    await expect(api.createTax({ ...reduced, ...fault }, crypto.randomUUID())).rejects.toThrow(sentence);
});
