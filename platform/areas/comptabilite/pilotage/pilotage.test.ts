import { todayOf } from "@platform/core/calendar/todayOf";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { sumAmounts } from "@/core/values/amounts";
import { accountingApi as api } from "@/modules/comptabilite/accountingApi";
import { newEntryDraft } from "@/modules/comptabilite/ecritures/model/entryDraft";
import { splitAnalyticAllocation } from "@/modules/comptabilite/records/analyticSplit";
import { type AccountingEntryLine, emptyEntryLine } from "@/modules/comptabilite/records/entry";
import { fiscalYearOf } from "@/modules/comptabilite/records/period";
import { fiscalYearOn } from "../books/accounts";
import { postedLines } from "../books/balances";
import { accounts, analyticValues, journals, periods } from "../books/collections";
import { addEntry, book } from "../books/entries";
import { addDays, ensurePeriod } from "../books/periods";
import { debitBalance } from "./resultFigures";

const found = <Value>(value: Value | undefined) => value ?? expect.fail("Not found");

/** Far from the demo’s entries, whatever today’s date. */
const march = { startDate: "2090-03-01", endDate: "2090-03-31" };

const start = async () => {
  const platform = await startTestPlatform();
  const own = platform.own();
  platform.become("hanta");
  const idOf = (code: string) => found(own(accounts).find({ code })).accountId;
  const draft = (
    date: string,
    debited: string,
    credited: string,
    amount: number,
    details?: Partial<AccountingEntryLine>,
  ) => {
    ensurePeriod(own, date);
    return addEntry(own, {
      ...newEntryDraft(found(own(journals).find({ code: "OD" })).journalId, date),
      accountingDate: date,
      description: "Essai",
      lines: [
        { ...emptyEntryLine("MGA"), accountId: idOf(debited), debit: amount, ...details },
        { ...emptyEntryLine("MGA"), accountId: idOf(credited), credit: amount },
      ],
    });
  };
  const post = (...entry: Parameters<typeof draft>) => book(own, draft(...entry));
  return { own, idOf, draft, post, hanta: platform.signIn("hanta") };
};

const reportOfMarch = (code: string) => api.report(code, march.startDate, march.endDate);

test("a report counts the posted lines of its dates, both included, and carries the earlier ones", async () => {
  const { draft, post } = await start();
  post("2090-02-28", "623", "471", 5);
  post("2090-03-31", "623", "471", 0.2);
  post("2090-03-01", "623", "471", 0.1);
  post("2090-03-10", "471", "758", 7);
  post("2090-04-01", "623", "471", 100);
  draft("2090-03-15", "623", "471", 1000);

  const advertising = { code: "623", openingBalance: 5, debit: 0.3, credit: 0, closingBalance: 5.3 };
  expect(await reportOfMarch("trial_balance")).toMatchObject({
    accounts: expect.arrayContaining([expect.objectContaining(advertising)]),
    total: { openingBalance: 0, debit: 7.3, credit: 7.3, closingBalance: 0 },
  });
  expect(await reportOfMarch("income_statement")).toMatchObject({
    revenueLines: [{ code: "758", amount: 7 }],
    expenseLines: [{ code: "623", amount: 0.3 }],
    total: { revenue: 7, expenses: 0.3, result: 6.7 },
  });
  const { code } = await api.createReportDefinition(
    { name: "Pub", kind: "general_ledger", accountFilter: "623" },
    crypto.randomUUID(),
  );
  expect(await reportOfMarch(code)).toMatchObject({
    accounts: [{ ...advertising, lines: [{ label: "Essai", debit: 0.1, balance: 5.1 }, { balance: 5.3 }] }],
  });
});

test("a year starts without income and expenses, and carries the earlier result", async () => {
  const { own, post } = await start();
  const { result } = await api.dashboard();
  const lastYear = addDays(fiscalYearOn(own, todayOf(own)).startDate, -1);
  post(lastYear, "531", "707", 1000);
  post(lastYear, "623", "531", 400);
  const year = fiscalYearOn(own, todayOf(own));
  expect((await api.dashboard()).result).toBe(result);
  expect(await api.report("income_statement", year.startDate, year.endDate)).toMatchObject({ total: { result } });

  post("2089-12-31", "531", "707", 70);
  const report = await api.report("trial_balance", "2090-01-01", "2090-12-31");
  if (report.kind !== "trial_balance") throw new Error("Another report");
  const opening = new Map(report.accounts.map(({ code, openingBalance }) => [code, openingBalance]));
  const carried = postedLines(own).filter(({ account }) => /^(6|7|110$)/.test(account.code));
  expect([...opening.keys()].filter((code) => /^[67]/.test(code))).toEqual([]);
  expect(opening.get("110")).toBe(debitBalance(carried));
  expect(report.total.openingBalance).toBe(0);
});

test("an axis shares out the whole result, and a reversal takes its share back", async () => {
  const { own, post } = await start();
  const sites = own(analyticValues)
    .all()
    .map(({ analyticValueId }) => analyticValueId);
  const split = (amount: number) => ({ analyticAllocations: splitAnalyticAllocation(sites, amount) });
  post("2090-03-02", "623", "758", 100, split(100));
  const mistake = post("2090-03-03", "623", "471", 40, { ...split(40), label: "Affiches" });
  await api.reverseEntry(mistake.entryId, "2090-03-04", "Erreur");
  expect(await reportOfMarch("general_ledger")).toMatchObject({
    accounts: expect.arrayContaining([
      expect.objectContaining({
        code: "623",
        lines: ["Essai", "Affiches", "Erreur"].map((label) => expect.objectContaining({ label })),
      }),
    ]),
  });

  const rows = [
    { name: "Boutique", result: -50 },
    { name: "Entrepôt", result: -50 },
    { name: "Non ventilé", revenue: 100, expenses: 0 },
  ];
  expect(await reportOfMarch("analytic_result")).toMatchObject({ dimensions: [{ rows }], total: { result: 0 } });
});

test("the dashboard agrees with the accounts and the partners", async () => {
  await start();
  const chart = await api.accounts();
  const balanceOf = (codes: RegExp) => sumAmounts(chart.filter(({ code }) => codes.test(code)).map((a) => a.balance));
  const customers = await api.partners("customer");

  expect(await api.dashboard()).toEqual({
    baseCurrency: "MGA",
    revenue: balanceOf(/^7/),
    expenses: balanceOf(/^6/),
    result: balanceOf(/^7/) - balanceOf(/^6/),
    cash: balanceOf(/^5/),
    receivables: balanceOf(/^411$/),
    payables: balanceOf(/^401$/),
    overdueReceivables: sumAmounts(customers.map(({ overdueBalance }) => overdueBalance)),
    taxPayable: balanceOf(/^445$/),
    entriesPendingValidation: 1,
    exceededBudgets: (await api.budgets()).filter(({ exceeded }) => exceeded).length,
  });
});

test("a budget counts its dates and its sub-accounts; only expenses above it exceed it", async () => {
  const { own, idOf, post } = await start();
  own(accounts).change(idOf("624"), { parentAccountId: idOf("623") });
  await api.createBudget({ name: "Pub", accountId: idOf("623"), plannedAmount: 100, ...march }, crypto.randomUUID());
  await api.createBudget({ name: "Divers", accountId: idOf("758"), plannedAmount: 10, ...march }, crypto.randomUUID());
  post("2090-03-01", "623", "758", 60);
  post("2090-03-31", "624", "758", 40);
  post("2090-04-01", "623", "758", 500);
  const { exceededBudgets } = await api.dashboard();
  expect((await api.budgets()).slice(0, 2)).toMatchObject([
    { name: "Divers", actualAmount: 100, exceeded: false },
    { name: "Pub", actualAmount: 100, exceeded: false },
  ]);

  post("2090-03-15", "623", "471", 0.0001);
  expect((await api.dashboard()).exceededBudgets).toBe(exceededBudgets + 1);
});

test("a budget that was exceeded asks for nothing once it has ended", async () => {
  const { own, idOf, post } = await start();
  const { exceededBudgets } = await api.dashboard();
  for (const [days, count] of [
    [-1, exceededBudgets],
    [0, exceededBudgets + 1],
  ] as const) {
    const day = addDays(todayOf(own), days);
    const budget = { name: "Pub", accountId: idOf("623"), plannedAmount: 1, startDate: day, endDate: day };
    await api.createBudget(budget, crypto.randomUUID());
    post(day, "623", "471", 2);
    expect((await api.dashboard()).exceededBudgets).toBe(count);
  }
});

test("the account of a budget can’t be deleted", async () => {
  const { idOf } = await start();
  await api.createBudget({ name: "Pub", accountId: idOf("623"), plannedAmount: 100, ...march }, crypto.randomUUID());
  await expect(api.deleteAccount(idOf("623"))).rejects.toThrow("un budget l’utilise");
});

test("a version replaces its report, once; a standard report is only copied", async () => {
  const { hanta } = await start();
  const standard = found((await api.reportDefinitions())[0]);
  const copy = await api.copyReportDefinition(
    standard.definitionId,
    { ...standard, name: "Tiers" },
    crypto.randomUUID(),
  );
  const second = await api.versionReportDefinition(
    copy.definitionId,
    { ...copy, accountFilter: "40 ;41" },
    crypto.randomUUID(),
  );
  expect(second).toMatchObject({ code: copy.code, version: 2, accountFilter: "40, 41", systemDefinition: false });

  await expect(api.versionReportDefinition(copy.definitionId, copy, crypto.randomUUID())).rejects.toThrow(
    "déjà été archivé ou remplacé",
  );
  await expect(api.archiveReportDefinition(standard.definitionId)).rejects.toThrow("faites-en une copie");
  await expect(api.versionReportDefinition(second.definitionId, standard, crypto.randomUUID())).rejects.toThrow(
    "porte déjà ce nom",
  );
  expect((await api.reportDefinitions()).filter(({ code }) => code === copy.code)).toEqual([second]);

  await api.archiveReportDefinition(second.definitionId);
  expect(await hanta.call(`GET /api/comptabilite/reports/${copy.code}?${new URLSearchParams(march)}`)).toBe(
    "404 invalidReference",
  );
});

test("bad input is refused under its field", async () => {
  const { own, idOf } = await start();
  const budget = { name: "Pub", accountId: idOf("623"), plannedAmount: 100, ...march };
  const { dimensionId } = found(own(analyticValues).find({ code: "BOUT" }));
  const refused = {
    accountId: () => api.createBudget({ ...budget, accountId: idOf("512") }, crypto.randomUUID()),
    plannedAmount: () => api.createBudget({ ...budget, plannedAmount: 0 }, crypto.randomUUID()),
    endDate: () => api.createBudget({ ...budget, endDate: "2090-02-28" }, crypto.randomUUID()),
    startDate: () => api.report("trial_balance", "2090-02-30", "2090-03-31"),
    accountFilter: () =>
      api.createReportDefinition({ name: "Vide", kind: "trial_balance", accountFilter: "6, 99" }, crypto.randomUUID()),
    name: () =>
      api.createAnalyticDimension({ name: "site", allowMultipleValues: false, required: false }, crypto.randomUUID()),
    code: () => api.createAnalyticValue({ dimensionId, code: "bout", name: "Autre" }, crypto.randomUUID()),
    dimensionId: () => api.createAnalyticValue({ dimensionId: 99, code: "A", name: "Autre" }, crypto.randomUUID()),
  };
  for (const [field, send] of Object.entries(refused))
    await expect.soft(send(), field).rejects.toMatchObject({ fieldErrors: { [field]: [expect.any(String)] } });
});

test("the latest closing comes first, with the figures of its period", async () => {
  const { own, post } = await start();
  const { periodId } = post("2090-03-01", "623", "471", 30);
  post("2090-03-31", "471", "758", 100);
  post("2090-04-01", "623", "471", 500);
  own(periods).change(periodId, { status: "closed" });

  const figures = { entryCount: 2, revenue: 100, expenses: 30, result: 70 };
  expect(await api.closingOperations()).toMatchObject([{ ...march, ...figures }, { closedAt: expect.any(String) }]);
});

test.for([
  ["2024-01-01", 1, "2024-01-01", "2024-12-31"],
  ["2024-02-29", 3, "2023-03-01", "2024-02-29"],
  ["2024-03-01", 3, "2024-03-01", "2025-02-28"],
] as const)("on %s, a year that starts in month %i runs from %s to %s", ([date, month, startDate, endDate]) => {
  expect(fiscalYearOf([], date, month)).toEqual({ startDate, endDate });
  const known = { startDate: date, endDate: date };
  expect(fiscalYearOf([known], date, month)).toEqual(known);
});
