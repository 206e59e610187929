/*
 * Drives the import preview, the commit and the export of assetsApi against a test platform, then
 * compares the stored records or the bytes of the workbook with what was typed. A shared start
 * signs in an account and finds the freezers category, and a shared builder makes a workbook in
 * which a row states just the cells that differ from a valid asset. Previews must leave the store
 * untouched, and a commit must store the whole file or nothing. The last two tests go the other
 * way as well: they export what was committed, and either import it again or look inside the file.
 */
import { demo } from "@platform/core/demo";
import { type TestCell, workbookOf } from "@tests/helpers/files/spreadsheets";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { strFromU8, unzipSync } from "fflate";
import { expect, test, vi } from "vitest";
import { importHeaderOf } from "@/business/spreadsheets/records/importPreview";
import { assetsApi } from "@/modules/assets/assetsApi";
import { assetImportFields } from "@/modules/assets/records/assetImportFields";
import { assetCategories, assetEvents, assets, assetTypes } from "../collections";

type Cells = Record<string, TestCell>;

/**
 * A missing category fails here with its own message, instead of later as an undefined id. The
 * returned own is the accessor already made for this platform, so a test calls own(collection)
 * directly.
 */
const start = async () => {
  const platform = await startTestPlatform();
  platform.become("hanta");
  const own = platform.own();
  return { ...platform, own, freezers: own(assetCategories).find({ code: "CONGEL" }) ?? expect.fail("No freezers") };
};

/** A valid asset for each entry, with its cells changed by field key. */
const fileOf = (rows: Cells[]) => {
  // No type is given, so a row without one shows what the import falls back on. The date is a
  // day-first text, which the import has to turn into 2026-01-15.
  const valid: Cells = { name: "Importé", purchaseDate: "15/01/2026", purchasePrice: 1200 };
  // Cells are laid out in the order of assetImportFields, the same order as the heading row, so
  // each value sits under its heading. A field that neither valid nor the row sets stays
  // undefined.
  const lines = rows.map((cells) => assetImportFields.map(({ key }) => ({ ...valid, ...cells })[key]));
  return new File([workbookOf([assetImportFields.map(importHeaderOf), ...lines])], "assets.xlsx");
};

test("rows become assets, with the defaults of their type and references that don’t collide", async () => {
  // The clock is fixed because the expected references hold the year 2040. The purchases are of
  // 2026, so the test also shows that an import numbers by its own day and not by the purchase
  // date.
  vi.setSystemTime("2040-06-15T12:00Z");
  const { own, freezers } = await start();
  // Done before the import, because the reference is built from the type as it stands when the
  // asset is numbered.
  own(assetTypes).change(freezers.typeId, { codePrefix: "F" });
  // The first row has no code and the second types F-2040-001, the number the first would
  // otherwise get, so the first must become F-2040-002. The first also names its type and place in
  // another letter case and writes its price as a text with a space. The last row relies on
  // defaults alone.
  const file = fileOf([
    { typeName: "froid", locationName: "boutique d'analakely", purchasePrice: "1 250", residualValueRate: 41.67 },
    { categoryId: freezers.id, code: "F-2040-001", status: "En panne", conditionStatus: "bon", ownerId: demo.tiana },
    {},
  ]);

  const { mapping } = await assetsApi.previewExcelImport(file, {});
  expect(own(assets).find({ name: "Importé" })).toBeUndefined();
  // One id serves both commits below. It is what marks the second as a repeat: three assets are
  // expected afterwards, not six.
  const importId = crypto.randomUUID();
  // Sent again after a lost answer, the file is imported once.
  for (let press = 1; press <= 2; press++) await assetsApi.commitExcelImport(file, mapping, importId);
  // Matching against an array also checks its length. In the second asset, 84 months come from the
  // type, since the freezers category sets no duration, and the warranty ends 12 months after 15
  // January 2026 because the category says so.
  expect(own(assets).where({ name: "Importé" })).toMatchObject([
    { code: "F-2040-002", locationId: demo.boutique, purchasePrice: 1250, residualValueRate: 41.67 },
    {
      code: "F-2040-001",
      typeId: freezers.typeId,
      usefulLifeMonths: 84,
      warrantyEndDate: "2027-01-15",
      status: "broken",
      conditionStatus: "good",
    },
    { typeId: own(assetTypes).find({ isDefault: true })?.id, purchaseDate: "2026-01-15", status: "active" },
  ]);
});

// The first text of each case just completes the test’s title. The headings mix straight and curly
// apostrophes, and both kinds must be recognised.
test.for([
  ["the asset’s own form", "Nom", "Emplacement"],
  ["a shop’s inventory", "Désignation", "Salle"],
])("a list under the headings of %s is understood", async ([, name, place]) => {
  await start();
  const rows = [
    [name, "Type", place, "N° de série", "Date d'achat", "Prix d’achat"],
    ["Projecteur", "Mobilier", "Boutique d’Analakely", "PJ-1", "15/01/2026", 900_000],
  ];
  // The mapping is empty, so the columns have to be found from their headings alone.
  const {
    rows: [row],
  } = await assetsApi.previewExcelImport(new File([workbookOf(rows)], "liste.xlsx"), {});
  expect(row).toMatchObject({
    valid: true,
    item: {
      typeName: "Mobilier",
      locationName: "Boutique d’Analakely",
      serialNumber: "PJ-1",
      purchaseDate: "2026-01-15",
      purchasePrice: 900_000,
    },
  });
});

test("each broken row is named with its reason, and keeps the whole file out", async () => {
  const { own, freezers } = await start();
  // Each case is one row with one fault and a part of the message it must give. Some clash with
  // the valid first line of the file, one with an asset already stored, and others are wrong in
  // themselves. CP-1 against cp-1 shows that serial numbers are compared without regard to case.
  const cases: [Cells, string][] = [
    [{ name: " " }, "« Nom asset » est obligatoire."],
    [{ purchaseDate: "30/02/2026" }, "« Date achat » doit être une date"],
    [{ purchasePrice: -1 }, "« Prix achat » : Le montant saisi doit être positif."],
    [{ purchasePrice: 1250.5 }, "« Prix achat » : écrivez un montant sans décimales."],
    [{ residualValueAmount: "0,5" }, "« Valeur résiduelle » : écrivez un montant sans décimales."],
    [{ usefulLifeMonths: 0 }, "« Durée utile mois » : Saisissez un nombre entier de 1"],
    [{ status: "neuf" }, "« Statut » doit valoir : Actif, Stock"],
    [{ code: "IMP-1" }, "« Code » : Une autre ligne du fichier"],
    [{ code: own(assets).all()[0]?.code }, "« Code » : Un autre asset"],
    [{ serialNumber: "CP-1" }, "« Numéro série » : Un bien du même type porte déjà ce numéro"],
    [
      { typeName: "Bateaux" },
      "« Nom type » : « Bateaux » n’existe pas dans votre espace, ou n’est plus actif. Créez-le dans Natures.",
    ],
    [{ typeName: "Mobilier", typeId: freezers.typeId }, "ne correspond pas à l’ID"],
    [{ typeName: "Mobilier", categoryId: freezers.id }, "« ID catégorie » : Choisissez une catégorie active"],
    [{ locationId: demo.salle }, "« ID emplacement » : Choisissez un lieu actif de votre espace."],
    [{ warrantyStartDate: "2026-02-01", warrantyEndDate: "2026-01-01" }, "« Fin garantie » : La fin de garantie"],
  ];
  // The valid line comes first, so the duplicates after it are the ones reported and it has no
  // error of its own.
  const file = fileOf([{ code: "IMP-1", serialNumber: "cp-1" }, ...cases.map(([cells]) => cells)]);

  const { errors } = await assetsApi.previewExcelImport(file, {});
  // Row 1 holds the headings and row 2 the valid line, so case 0 is row 3 and case 14 is row 17.
  // The strict comparison also fails if a row gives a second error.
  expect(errors).toEqual(
    cases.map(([, reason], index) => ({ row: index + 3, errors: [expect.stringContaining(reason)] })),
  );
  // There are 15 broken rows: the message names the first, row 3, and counts the other 14.
  await expect(assetsApi.commitExcelImport(file, {}, crypto.randomUUID())).rejects.toThrow(
    "Rien n’a été importé : la ligne 3 et 14 autre",
  );
  // The valid line is kept out too, although nothing is wrong with it.
  expect(own(assets).find({ code: "IMP-1" })).toBeUndefined();
});

test("an exported asset is imported again without a loss", async () => {
  const { own } = await start();
  // These values are written as they are stored, so the same object serves as input and as
  // expectation. stockTracking stays apart because the file says Oui where the record says true.
  const cells = {
    warrantyStartDate: "2026-01-15",
    warrantyEndDate: "2028-01-15",
    warrantyTerms: "Pièces et main-d’œuvre",
    nextMaintenanceDate: "2026-07-01",
    maintenanceFrequencyDays: 180,
    stockQuantity: 12,
    stockMinimum: 3,
    depreciationMethod: "declining",
    usefulLifeMonths: 50,
    decliningRate: 41.67,
    residualValueAmount: 100,
    residualValueRate: 5,
  };
  await assetsApi.commitExcelImport(fileOf([{ ...cells, stockTracking: "Oui" }]), {}, crypto.randomUUID());
  // The id and the uid are set aside, since the second import makes a new record; everything else
  // is compared at the end.
  const { id, uid, ...imported } = own(assets).find({ name: "Importé" }) ?? expect.fail("Not imported");
  expect(imported).toMatchObject({ ...cells, stockTracking: true });

  // With a limit of 1, the single asset in the file has to be the one just imported, or the final
  // lookup by name finds nothing.
  const exported = new File([await assetsApi.exportExcelBlob({ limit: 1 })], "assets.xlsx");
  // The exported code would be refused as a duplicate while the first asset still holds it.
  own(assets).remove(id);
  await assetsApi.commitExcelImport(exported, {}, crypto.randomUUID());
  // The two timestamps come after the spread, so they replace the first import’s values and may be
  // any text.
  expect(own(assets).find({ name: "Importé" })).toMatchObject({
    ...imported,
    updatedAt: expect.any(String),
    lastFinancialCalculationAt: expect.any(String),
  });
});

test("the export holds what was imported, with licence keys only for those who may change them", async () => {
  const { become, own } = await start();
  const imported = {
    macAddress: "00:1B:44",
    licenseKey: "KEY-1",
    vehiclePlate: "4821 TBE",
    nextMaintenanceDate: "2026-02-01",
    maintenanceFrequencyDays: 365,
  };
  await assetsApi.commitExcelImport(
    fileOf([{ name: "=1+1", purchasePrice: 1250, ...imported }]),
    {},
    crypto.randomUUID(),
  );
  const { id: assetId } = own(assets).find({ name: "=1+1" }) ?? expect.fail("Not imported");
  // A maintenance done on 20 January 2026 and repeated every 365 days is next due on 20 January
  // 2027. The export must show that day, 46037 + 5 + 365 = 46407, and not the imported 1 February
  // 2026.
  const done = { eventType: "maintenance", eventDate: "2026-01-20", title: "Révision", description: null, cost: null };
  own(assetEvents).add({ ...done, assetId, isAutomatic: false });
  const readExport = async () => {
    // An xlsx file is a zip archive. Numbers stand in the sheet’s own part, while texts stand in
    // the shared strings and the sheet refers to them by index, so both parts are read. A part
    // that is absent reads as an empty text.
    const parts = unzipSync(new Uint8Array(await (await assetsApi.exportExcelBlob({ limit: 2 })).arrayBuffer()));
    const [sheet = "", texts = ""] = ["worksheets/sheet1", "sharedStrings"].map((part) =>
      strFromU8(parts[`xl/${part}.xml`] ?? new Uint8Array()),
    );
    return { rows: sheet.match(/<row .*?<\/row>/g) ?? [], texts };
  };

  const { rows, texts } = await readExport();
  // One heading row and the two assets that the limit allows.
  expect(rows).toHaveLength(3);
  // 46037 is 15 January 2026, and 46407 a year after the maintenance. The formula is a text.
  expect(rows[1]).toMatch(/<c r="B2" t="s">.*<v>46037<\/v>.*<v>46407<\/v>.*<v>1250<\/v>/);
  for (const text of ["=1+1", "00:1B:44", "KEY-1", "4821 TBE"]) expect(texts).toContain(`<t>${text}</t>`);

  become("tiana");
  // Neither the key nor its heading may appear, so the whole column has to be absent, not just
  // emptied.
  expect((await readExport()).texts).not.toMatch(/KEY-1|Clé licence/);
});
