import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { inventaireApi } from "@/business/inventaire/inventaireApi";

const cave = { name: "Cave", code: "CAVE", lieuId: demo.boutique, active: true };

test("a warehouse stands at its place's address, and once archived is listed only on demand", async () => {
  (await startTestPlatform()).become("hanta");
  const { depotId, ...created } = await inventaireApi.createWarehouse(cave, crypto.randomUUID());
  expect(created).toEqual({ ...cave, address: "Lot II M 45, Analakely", productCount: 0 });

  await inventaireApi.updateWarehouse(depotId, { ...cave, lieuId: demo.entrepot });
  await inventaireApi.archiveWarehouse(depotId);
  expect(await inventaireApi.warehouses()).not.toContainEqual(expect.objectContaining({ depotId }));
  expect(await inventaireApi.configurationWarehouses()).toContainEqual(
    expect.objectContaining({ depotId, lieuId: demo.entrepot, active: false }),
  );
});

test("a warehouse that holds stock can't be archived, nor switched off in its form", async () => {
  (await startTestPlatform()).become("hanta");
  const full = (await inventaireApi.warehouses()).find(({ productCount }) => productCount > 0) ?? expect.fail();
  const refusal = "transférez-le d’abord";
  await expect(inventaireApi.archiveWarehouse(full.depotId)).rejects.toThrow(refusal);
  await expect(inventaireApi.updateWarehouse(full.depotId, { ...full, active: false })).rejects.toThrow(refusal);
});

test.each([
  [{ name: " " }, "Ce champ est obligatoire."],
  [{ lieuId: demo.salle }, "Choisissez un lieu actif de votre espace."],
  [{ code: "MAIN" }, "Un autre dépôt porte déjà ce code."],
])("a warehouse with %j is refused", async (fault, sentence) => {
  (await startTestPlatform()).become("hanta");
  await expect(inventaireApi.createWarehouse({ ...cave, ...fault }, crypto.randomUUID())).rejects.toThrow(sentence);
});
