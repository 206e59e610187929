/*
 * Exercises the routes for asset types, categories and custom fields on a test platform, through
 * the same assetsApi that the client uses. One test takes a type out of use and back, and watches
 * what the lists answer at each step. The other runs a table of writes that must be refused, then
 * a few that must pass. Both begin with start, which signs in before it looks up the demo rows by
 * their codes.
 */
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { assetsApi } from "@/modules/assets/assetsApi";
import { assetTypeDefaults } from "@/modules/assets/records/assetType";
import { assetCategoryDefaults } from "@/modules/assets/records/category";
import { assetCustomFieldDefaults } from "@/modules/assets/records/customField";

const start = async () => {
  (await startTestPlatform()).become("hanta");
  const [types, categories] = await Promise.all([assetsApi.types(), assetsApi.categories()]);
  // Stops with the missing code in its message, so that a change in the demo data doesn’t surface
  // later as an undefined id.
  const withCode = <Row extends { code: string }>(rows: Row[], code: string) =>
    rows.find((row) => row.code === code) ?? expect.fail(`No ${code} in the demo data`);
  return {
    systemType: withCode(types, "GENERAL"),
    cold: withCode(types, "FROID"),
    systemCategory: withCode(categories, "MANUT"),
    freezers: withCode(categories, "CONGEL"),
  };
};

test("a deactivated type keeps its assets, and takes its categories out of the choices", async () => {
  const { cold, freezers } = await start();
  await assetsApi.deactivateType(cold.id);

  // On an array toMatchObject also compares the length: FROID has to be the sole inactive type.
  expect(await assetsApi.types({ active: false })).toMatchObject([{ id: cold.id, categoryCount: 2, assetCount: 5 }]);
  // The category itself was not written to. It leaves the active list because its type did, and
  // comes back with it below.
  expect(await assetsApi.categories({ active: true })).not.toContainEqual(freezers);
  // The code is emptied so that the refusal can’t come from the duplicate CONGEL.
  await expect(assetsApi.createCategory({ ...freezers, code: "" }, crypto.randomUUID())).rejects.toThrow(
    "Choisissez un type actif",
  );
  // A category can’t be created under an inactive type, but one that is already there can still be
  // renamed.
  await assetsApi.updateCategory(freezers.id, { ...freezers, name: "Surgelés" });

  await assetsApi.reactivateType(cold.id);
  expect(await assetsApi.categories({ active: true })).toContainEqual({ ...freezers, name: "Surgelés" });
});

test("what would break the classification is refused with its reason", async () => {
  const { systemType, cold, systemCategory, freezers } = await start();
  const field = { ...assetCustomFieldDefaults, nom: "Puissance", cle: "puissance" };
  // Each case holds a function rather than a promise, so that the writes run one at a time and
  // none rejects before it is awaited. The first one also shows that "froid" collides with FROID:
  // codes are compared without regard to case.
  const cases: [() => Promise<unknown>, string][] = [
    [
      () => assetsApi.createType({ ...assetTypeDefaults, name: "Frigos", code: "froid" }, crypto.randomUUID()),
      "Un autre type porte déjà",
    ],
    [() => assetsApi.updateType(systemType.id, systemType), "Un type système"],
    [() => assetsApi.deactivateType(systemType.id), "Un type système"],
    [() => assetsApi.deactivateCategory(systemCategory.id), "Une catégorie système"],
    [() => assetsApi.updateCategory(freezers.id, { ...freezers, code: "VITRINE" }), "Une autre catégorie porte déjà"],
    [() => assetsApi.updateCategory(freezers.id, { ...freezers, typeId: systemType.id }), "contient des assets"],
    [
      () => assetsApi.createCustomField({ ...field, cle: "puissance kW" }, crypto.randomUUID()),
      "sans espace ni accent",
    ],
    [() => assetsApi.createCustomField({ ...field, cle: "Echeance_Assurance" }, crypto.randomUUID()), "déjà cette clé"],
    [
      () => assetsApi.createCustomField({ ...field, categoryId: 999 }, crypto.randomUUID()),
      "Cette catégorie n’existe pas",
    ],
  ];
  for (const [write, reason] of cases) await expect(write()).rejects.toThrow(reason);

  // A record keeps its own code, and any number of them have none.
  await assetsApi.updateType(cold.id, cold);
  for (const name of ["Caves", "Machines à glaçons"])
    await assetsApi.createCategory({ ...assetCategoryDefaults, typeId: cold.id, name }, crypto.randomUUID());
});
