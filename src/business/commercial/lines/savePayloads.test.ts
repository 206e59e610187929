import { expect, test } from "vitest";
import { addScannedArticle, type CommercialDocumentLine, createEmptyLine } from "./formLines";
import { buildAutosavePayload, buildExplicitPayload, type FormDocument } from "./savePayloads";

const line = (changes: Partial<CommercialDocumentLine>) => ({ ...createEmptyLine(), ...changes });
const [named, priced, empty, counted] = [
  line({ description: " Pose ", unitPrice: "100" }),
  line({ unitPrice: "50" }),
  line({}),
  line({ quantity: "2" }),
];
const form = { partnerId: 1, validUntil: "", notes: "", lines: [named, priced, empty, counted] };

test("an automatic save keeps every line that holds something; an explicit one those with a description", () => {
  expect(buildAutosavePayload(form, "MGA", "ventes", "2026-03-01")).toMatchObject({
    validUntil: null,
    lines: [{ description: "Pose" }, { unitPrice: 50 }, { quantity: 2 }],
  });
  expect(
    buildExplicitPayload({ ...form, lines: [named, empty] }, "MGA", "facturation", "2026-03-01", null),
  ).toMatchObject({
    dueDate: null,
    autoSave: false,
    lines: [{ description: "Pose" }],
  });
});

test.for([
  [{ partnerId: null }, null, "Sélectionnez un partenaire pour le devis."],
  [{}, 1, "Sélectionnez une taxe configurée pour chaque ligne."],
  [{ lines: [line({ description: "Pose", discountRate: "150" })] }, null, "La remise"],
  [{ lines: [empty] }, null, "Ajoutez au moins une ligne de devis."],
  [{ lines: [priced] }, null, "Saisissez une description"],
  [{ lines: [named, priced] }, null, "Saisissez une description"],
  [{ lines: [named, counted] }, null, "Saisissez une description"],
] satisfies [Partial<FormDocument>, number | null, string][])(
  "an explicit save is stopped: %$",
  ([changes, defaultTaxId, sentence]) => {
    expect(() => buildExplicitPayload({ ...form, ...changes }, "MGA", "ventes", "2026-03-01", defaultTaxId)).toThrow(
      sentence,
    );
  },
);

test("a scanned article fills the first empty line, then counts up", () => {
  const scan = (lines: CommercialDocumentLine[]) =>
    addScannedArticle(lines, { id: 7, name: "Riz", salePrice: 2.5 }, [], null);
  expect(scan(scan(form.lines))).toEqual([
    named,
    priced,
    { ...empty, articleId: 7, description: "Riz", unitPrice: "2.5", quantity: "2" },
    counted,
  ]);
  expect(scan([named])).toMatchObject([named, { articleId: 7, quantity: "1" }]);
});
