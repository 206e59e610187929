import { expect, test } from "vitest";
import { splitAnalyticAllocation } from "../../records/analyticSplit";
import { emptyEntryLine } from "../../records/entry";
import { emptyTaxForm } from "../../records/tax";
import { type DraftLine, entryBalance, entryDraftToSend, newEntryDraft, validateEntryDraft } from "./entryDraft";
import {
  addEntryLine,
  allocateAnalyticDimension,
  applyArticleToLine,
  balanceLastLine,
  duplicateEntryLine,
  removeEntryLine,
  setDocumentCurrency,
  setEntryDate,
  setEntryPartner,
  setLineAccount,
  setLineCredit,
  setLineDebit,
} from "./entryEdits";
import { entrySourceLabel, entrySourcePath } from "./entrySource";
import { missingTaxes } from "./missingTaxes";
import { proposedPartnerType } from "./proposedPartnerType";

const line = (fields: Partial<DraftLine> = {}) => ({ ...emptyEntryLine("MGA"), uid: "", accountId: 2, ...fields });
const draftOf = (...lines: DraftLine[]) => ({
  ...newEntryDraft(1, "2026-03-02"),
  description: "Essai",
  lines,
});
/** A credit is written as a negative amount. */
const linesOf = (amounts: number[]) =>
  amounts.map((amount) => line({ debit: Math.max(0, amount), credit: Math.max(0, -amount) }));

/** Values 1, 2 and the inactive 4 are on axis 1; value 3 is on axis 2. */
const values = [1, 2, 3, 4].map((id) => ({
  analyticValueId: id,
  dimensionId: id === 3 ? 2 : 1,
  code: `V${id}`,
  name: `Valeur ${id}`,
  active: id !== 4,
}));
const sharesOf = ({ analyticAllocations }: DraftLine) =>
  analyticAllocations.map(({ analyticValueId, amount, percentage }) => [analyticValueId, amount, percentage]);

test.each([
  [[0.1, 0.2, -0.3], true],
  [[100.00005, -100], true],
  [[100, -99.9999], false],
  [[0, 0], false],
])("%j is balanced: %s", (amounts, balanced) => {
  expect(entryBalance(linesOf(amounts)).balanced).toBe(balanced);
});

const amountsOf = ({ lines }: { lines: DraftLine[] }) => lines.map(({ debit, credit }) => debit - credit);

test.each([
  [
    [0.1, 0.2, 0],
    [0.1, 0.2, -0.3],
  ],
  [
    [100, 0, 20],
    [100, -120, 20],
  ],
  [
    [100, -40],
    [100, -40, -60],
  ],
  [
    [100, -100],
    [100, -100],
  ],
])("balancing %j gives %j: a typed amount never changes", (amounts, balanced) => {
  expect(amountsOf(balanceLastLine(draftOf(...linesOf(amounts)), "MGA", values))).toEqual(balanced);
});

test("a balancing line follows the others until somebody types in it", () => {
  const balance = (draft: ReturnType<typeof draftOf>) => balanceLastLine(draft, "MGA", values);
  const [bought, owed] = balance(draftOf(...linesOf([100, 0]))).lines as [DraftLine, DraftLine];
  expect(amountsOf(balance(draftOf(bought, owed, ...linesOf([20]))))).toEqual([100, -120, 20]);
  const typed = setLineCredit(owed, 100, values);
  expect(amountsOf(balance(draftOf(bought, typed, ...linesOf([20]))))).toEqual([100, -100, 20, -20]);
});

test("the accounting date follows the document’s until one is typed", () => {
  const datesOf = ({ entryDate, accountingDate }: ReturnType<typeof draftOf>) => [entryDate, accountingDate];
  const moved = setEntryDate(draftOf(), "2026-02-27", "");
  expect(datesOf(moved)).toEqual(["2026-02-27", "2026-02-27"]);
  const apart = { ...moved, accountingDate: "2026-03-01" };
  expect(datesOf(setEntryDate(apart, "2026-02-26", ""))).toEqual(["2026-02-26", "2026-03-01"]);
  const same = setEntryDate(apart, "2026-03-01", "2026-03-01");
  expect(datesOf(setEntryDate(same, "2026-02-26", "2026-03-01"))).toEqual(["2026-02-26", "2026-03-01"]);
});

test.each([
  ["purchase", undefined],
  ["sales", 6],
] as const)(
  "a %s tax without a line of its own says what to add, once for all that is bought",
  (taxType, accountId) => {
    const tax = {
      ...emptyTaxForm("2026-01-01"),
      taxId: 1,
      taxType,
      rate: 20,
      deductibleAccountId: 5,
    };
    const accounts = [
      { accountId: 5, code: "4456", accountNature: "liability_current" },
      { accountId: 6, code: "607", accountNature: "expense_direct_cost" },
    ] as const;
    const choices = { taxes: [tax], accounts };
    const taxed = [
      line({ uid: "a", accountId, debit: 1000, taxId: 1 }),
      line({ uid: "b", accountId, debit: 99, taxId: 1 }),
    ];
    const hint = "Pour un montant hors taxe, ajoutez une ligne de 219,80 au compte 4456.";
    expect([...missingTaxes(taxed, choices)]).toEqual([["b", hint]]);
    expect(missingTaxes([...taxed, line({ accountId: 5, debit: 219.8, taxId: 1 })], choices).size).toBe(0);
  },
);

test.each([
  [100, 6, [16.6666, 16.6666], [16.667, 16.667]],
  [0.05, 7, [0.0071, 14.2857], [0.0074, 14.2858]],
  [1_000_000_000.01, 3, [333_333_333.3366, 33.3333], [333_333_333.3368, 33.3334]],
])("%d over %i values leaves the remainder on the last", (total, count, share, last) => {
  const split = splitAnalyticAllocation([...Array(count).keys()], total);
  expect(split.map(({ amount, percentage }) => [amount, percentage])).toEqual([...Array(count - 1).fill(share), last]);
});

test("each dimension follows the line’s amount", () => {
  const split = line({ debit: 20, analyticAllocations: splitAnalyticAllocation([1, 3, 2], 20) });
  const onFifty = [
    [1, 25, 50],
    [2, 25, 50],
    [3, 50, 100],
  ];
  const credited = setLineCredit(split, 50, values);
  expect(credited.debit).toBe(0);
  expect(sharesOf(credited)).toEqual(onFifty);
  expect(setLineDebit(credited, 0, values)).toEqual(credited);
  expect(sharesOf(allocateAnalyticDimension(credited, 1, [2], values))).toEqual([
    [3, 50, 100],
    [2, 50, 100],
  ]);
});

test.each([
  [() => setLineDebit(line(), 5, undefined), "ne sont pas chargées"],
  [() => allocateAnalyticDimension(line(), 1, [1], values), "Saisissez le montant"],
  [() => allocateAnalyticDimension(line({ debit: 5 }), 1, [3], values), "ne correspond pas"],
  [() => allocateAnalyticDimension(line({ debit: 5 }), 1, [4], values), "ne correspond pas"],
  [() => setLineAccount(line(), 9, null, []), "introuvable"],
  [() => removeEntryLine(draftOf(line(), line()), 0), "au moins deux lignes"],
  [() => validateEntryDraft(newEntryDraft(null, "2026-03-02")), "Le journal"],
  [() => validateEntryDraft({ ...newEntryDraft(1, "2026-03-02"), description: " " }), "La description"],
  [() => validateEntryDraft(draftOf(line({ accountId: 0 }))), "Ligne 1 : choisissez"],
  [() => validateEntryDraft(draftOf(...linesOf([2, -1]))), "équilibrée"],
])("refusal %#", (edit, reason) => {
  expect(edit).toThrow(reason);
});

test("the entry’s partner follows the accounts that require one", () => {
  const accounts = [1, 2].map((accountId) => ({ accountId, partnerRequired: accountId === 1 }));
  const partnersOf = ({ lines }: { lines: DraftLine[] }) => lines.map(({ partnerId }) => partnerId);
  const chosen = setEntryPartner(draftOf(line({ accountId: 1 }), line()), 7, accounts);
  expect(partnersOf(chosen)).toEqual([7, null]);
  const moved = { ...chosen, lines: chosen.lines.map((each) => setLineAccount(each, 1, 7, accounts)) };
  expect(partnersOf(moved)).toEqual([7, 7]);
  const changed = setEntryPartner(moved, 9, accounts);
  expect(partnersOf(changed)).toEqual([9, 9]);
  expect(partnersOf(setEntryPartner(changed, null, accounts))).toEqual([null, null]);
});

test("a foreign document keeps its lines in the base currency, and coming back drops the conversion", () => {
  const inEuros = addEntryLine(setDocumentCurrency(draftOf(line({ exchangeRate: 5000 })), "EUR"), "MGA");
  expect(inEuros.lines).toMatchObject([{ exchangeRate: 5000 }, { documentCurrency: "EUR", baseCurrency: "MGA" }]);
  expect(setDocumentCurrency(inEuros, "MGA").lines[0]?.exchangeRate).toBeNull();
});

test("a copy stands after its line, and texts are trimmed only for sending", () => {
  const draft = { ...draftOf(line({ label: "A", exchangeRateSource: " " }), line({ label: "B" })), reference: " F 1 " };
  expect(entryDraftToSend(duplicateEntryLine(draft, 0))).toMatchObject({
    reference: "F 1",
    lines: [{ label: "A", exchangeRateSource: null }, { label: "A" }, { label: "B" }],
  });
});

test("an article’s label depends on the journal", () => {
  const article = { id: 5, name: "Riz", saleDescription: " Riz rouge", purchaseDescription: " " };
  const labels = (["sales", "purchase", "bank", null] as const).map(
    (kind) => applyArticleToLine(line(), article, kind).label,
  );
  expect(labels).toEqual([" Riz rouge", "Riz", "Riz", "Riz"]);
});

test.each([
  ["facturation", "invoice", 12, null, "/espace/facturation/factures/12", "Facturation · facture #12"],
  ["facturation", "invoice", 12, 3, "/espace/comptabilite/entries/3", "Contrepassation de l’écriture #3"],
  ["crm", "partner", "../x", null, "/espace/crm/..%2Fx", "CRM · partenaire #../x"],
  ["assets", "repair", 1, null, "/espace/assets", "Immobilisations · repair #1"],
  ["rh", "payroll", 1, null, null, "Ressources humaines · paie #1"],
  [null, null, null, null, null, "Saisie manuelle"],
])("the origin of %s %s %s", (sourceModule, sourceEntityType, sourceEntityId, reversedEntryId, path, label) => {
  const entry = { sourceModule, sourceEntityType, sourceEntityId, reversedEntryId };
  expect([entrySourcePath(entry), entrySourceLabel(entry)]).toEqual([path, label]);
});

test.for([
  ["general", [6, 401], "fournisseur"],
  ["general", [411, 7], "client"],
  ["general", [6, 0], null],
  ["sales", [7, 0], "client"],
  ["purchase", [6, 0], "fournisseur"],
] as const)("in a journal %s, a partner created for the accounts %j is a %s", ([category, accountIds, expected]) => {
  const accounts = [
    { accountId: 6, accountNature: "expense" },
    { accountId: 7, accountNature: "income" },
    { accountId: 401, accountNature: "liability_payable" },
    { accountId: 411, accountNature: "asset_receivable" },
  ] as const;
  const draft = draftOf(...accountIds.map((accountId) => line({ accountId })));
  expect(proposedPartnerType(draft, category, accounts)).toBe(expected);
});
