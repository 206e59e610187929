import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import type { JsonObject } from "@/core/records/json";
import { accountingApi as api } from "@/modules/comptabilite/accountingApi";
import { toSettingsPayload, withCapability } from "@/modules/comptabilite/parametres/settingsPayload";
import { emptyEntryLine } from "@/modules/comptabilite/records/entry";
import { emptyTaxForm } from "@/modules/comptabilite/records/tax";
import { taxes } from "../../business/fiscal/taxRecords";
import { partners } from "../../business/partenaires/partnerRecords";
import { accounts, configurationVersions, entries, journals, periods } from "../books/collections";
import { addEntry } from "../books/entries";
import { addDays } from "../books/periods";

const found = <Value>(value: Value | undefined) => value ?? expect.fail("Not found");

const start = async () => {
  const platform = await startTestPlatform();
  const hanta = platform.become("hanta");
  const own = platform.own();
  return { own, hanta, today: todayOf(own), payload: toSettingsPayload(await api.settings()) };
};

const history = async () =>
  (await api.configurationVersions()).map((row) => `${row.version} ${row.accountingStandard} ${row.status}`);

test("settings are saved in place, or migrated at once or on their date", async () => {
  const { own, today, payload } = await start();
  await api.updateSettings({ ...payload, accountingStandard: "GAAP", defaultSalesTaxId: null });
  const { defaultSalesTaxId } = payload;
  expect(await api.settings()).toMatchObject({ configurationVersion: 1, defaultSalesTaxId });

  const migration = { ...payload, migrationReason: "Fusion" };
  await api.migrateSettings({ ...migration, accountingStandard: "OHADA", effectiveFrom: today }, crypto.randomUUID());
  await api.migrateSettings(
    { ...migration, accountingStandard: "GAAP", effectiveFrom: addDays(today, 900) },
    crypto.randomUUID(),
  );
  await api.migrateSettings(
    { ...migration, accountingStandard: "IFRS", effectiveFrom: addDays(today, 9) },
    crypto.randomUUID(),
  );
  expect(await api.settings()).toMatchObject({ ...payload, accountingStandard: "OHADA", configurationVersion: 2 });
  expect(await history()).toEqual(["4 IFRS scheduled", "3 GAAP cancelled", "2 OHADA active", "1 GAAP superseded"]);

  // A tax that became the default since the version was planned stays the default.
  await api.createTax({ ...emptyTaxForm(today), code: "TVA25", name: "Taux majoré", rate: 25 }, crypto.randomUUID());
  const { configurationVersionId } = found(own(configurationVersions).find({ status: "scheduled" }));
  own(configurationVersions).change(configurationVersionId, { effectiveFrom: today });
  expect(await api.settings()).toMatchObject({
    accountingStandard: "IFRS",
    configurationVersion: 4,
    defaultSalesTaxId: found(own(taxes).find({ code: "TVA25" })).taxId,
  });

  for (const [changes, message] of [
    [{ fiscalYearStartMonth: 0 }, "de 1 à 12"],
    [{ defaultChartModelId: 999 }, "modèle comptable actif"],
    [{ defaultSalesTaxId: 999 }, "taxe active"],
    [{ enabledCapabilities: [] }, "Activez la fonctionnalité"],
    [{ effectiveFrom: addDays(today, -1) }, "celle de la version active"],
    [{ effectiveFrom: found(own(periods).find({ status: "closed" })).endDate }, "période clôturée"],
  ] satisfies [object, string][])
    await expect(
      api.migrateSettings({ ...migration, effectiveFrom: today, ...changes }, crypto.randomUUID()),
    ).rejects.toThrow(message);
});

test("the years follow their first month, around what is booked", async () => {
  const { become, own: ownOf } = await startTestPlatform();
  const hanta = become("hanta", demo.cafe);
  const own = ownOf(demo.cafe);
  await hanta.call("PATCH /espaces/integrations/wifiToAccounting", { active: false });
  await hanta.call("PATCH /espaces/modules/comptabilite", { active: true });
  const payload = toSettingsPayload(await api.settings());
  const yearsFrom = async (fiscalYearStartMonth: number) => {
    await api.updateSettings({ ...payload, fiscalYearStartMonth });
    return (await api.fiscalYears()).map(({ startDate, endDate }) => `${startDate} ${endDate}`);
  };

  const today = todayOf(own);
  const year = Number(today.slice(0, 4)) - (today.slice(5, 7) < "07" ? 1 : 0);
  const [firstDay, lastDay] = [`${year}-07-01`, `${year + 1}-06-30`];
  expect(await yearsFrom(7)).toEqual([`${firstDay} ${lastDay}`]);
  expect(await api.periods()).toHaveLength(12);

  const { accountId } = found(own(accounts).find({ code: "471" }));
  const { journalId } = found(own(journals).find({ code: "OD" }));
  const line = { ...emptyEntryLine("MGA"), accountId };
  const lines = [
    { ...line, debit: 1 },
    { ...line, credit: 1 },
  ];
  for (const accountingDate of [firstDay, lastDay])
    addEntry(own, {
      journalId,
      accountingDate,
      entryDate: accountingDate,
      lines,
      description: "Essai",
      reference: null,
      partnerId: null,
      metadata: {},
    });
  const booked = own(entries).all();
  expect(await yearsFrom(1)).toEqual([`${year}-01-01 ${year}-12-31`, `${year + 1}-01-01 ${year + 1}-12-31`]);
  expect(own(entries).all()).toEqual(booked);
  const months = await api.periods();
  expect(months).toHaveLength(24);
  const yearIds = (await api.fiscalYears()).map(({ fiscalYearId }) => fiscalYearId);
  expect(booked.map(({ periodId }) => months.find((month) => month.periodId === periodId)?.fiscalYearId)).toEqual(
    yearIds,
  );

  // With a date from which it counts, the new month leaves the years that ended before.
  const lastYear = { startDate: `${year - 1}-01-01`, endDate: `${year - 1}-12-31` };
  await api.createFiscalYear({ name: "Exercice précédent", ...lastYear }, crypto.randomUUID());
  const migration = { ...payload, fiscalYearStartMonth: 7, effectiveFrom: firstDay, migrationReason: "Fusion" };
  await api.migrateSettings(migration, crypto.randomUUID());
  expect(await api.fiscalYears()).toMatchObject([lastYear, { startDate: firstDay, endDate: lastDay }]);

  // So do those that have ended, when the month is changed without a date.
  await api.updateSettings({ ...payload, fiscalYearStartMonth: 10 });
  expect((await api.fiscalYears())[0]).toMatchObject(lastYear);
});

test("the default sales tax of the accounting is that of the invoices", async () => {
  const { hanta, payload } = await start();
  const readDefault = async () => {
    const configuration = await hanta.call("GET /business-references/facturation/fiscal-configuration");
    return configuration.defaultSalesTaxId;
  };
  expect(await readDefault()).toBe(payload.defaultSalesTaxId ?? expect.fail("The demo has no default tax"));
  await api.createTax(
    { ...emptyTaxForm("2026-03-02"), code: "TVA9", name: "Taux réduit", rate: 9 },
    crypto.randomUUID(),
  );
  const reduced = (await api.taxes()).find(({ code }) => code === "TVA9") ?? expect.fail("No tax");
  await api.updateSettings({ ...payload, defaultSalesTaxId: reduced.taxId });
  expect(await readDefault()).toBe(reduced.taxId);
  const withoutTaxes = withCapability(payload, "taxes", false);
  await api.updateSettings(withoutTaxes);
  expect(await readDefault()).toBeNull();
  await api.updateSettings(withCapability(withoutTaxes, "taxes", true));
  expect(await readDefault()).toBe(payload.defaultSalesTaxId);
});

const account = (code: string, parentCode: string | null = null) => ({
  code,
  name: `Compte ${code}`,
  parentCode,
  accountClass: "6",
  accountNature: "expense",
  normalBalance: "debit",
});
const model = { code: "RESTO", name: "Restauration", standard: "CUSTOM", version: "1" };

test("applying a chart model adds its missing accounts under their parents, and changes no other", async () => {
  const { own } = await start();
  const before = own(accounts).all();
  const modelAccounts = [account("60791", "6079"), account("6079", "607"), account("607")];
  const { chartModelId } = await api.createChartModel({ ...model, accounts: modelAccounts }, crypto.randomUUID());
  await api.applyChartModel(chartModelId);
  await api.applyChartModel(chartModelId);
  const idOf = (code: string) => found(own(accounts).find({ code })).accountId;
  expect(own(accounts).all()).toMatchObject([
    ...before,
    { code: "6079", parentAccountId: idOf("607") },
    { code: "60791", parentAccountId: idOf("6079") },
  ]);

  const copy = await api.copyChartModel(
    chartModelId,
    { code: "", name: "", version: "", description: "" },
    crypto.randomUUID(),
  );
  const next = await api.versionChartModel(copy.chartModelId, { version: " 2 ", description: "" }, crypto.randomUUID());
  expect(await api.chartModelExport(next.chartModelId)).toMatchObject({
    code: "RESTO-COPIE",
    version: "2",
    accounts: modelAccounts,
  });
  await api.updateChartModel(chartModelId, { ...model, accounts: [] });
  await api.archiveChartModel(chartModelId);
  await expect(api.applyChartModel(chartModelId)).rejects.toThrow("archivé");
});

test("a faulty chart model is refused with the place of its fault, and the system’s is read-only", async () => {
  const { payload } = await start();
  for (const [changes, message] of [
    [
      { accounts: [{ ...account("1"), accountNature: "x" }] },
      "accounts[0].accountNature : Choisissez un type de compte.",
    ],
    [{ accounts: [account("1"), account("1")] }, "accounts[1].code"],
    [{ accounts: [account("1", "9")] }, "accounts[0].parentCode"],
    [{ accounts: [account("1"), account("2", "3"), account("3", "2")] }, "accounts[1].parentCode"],
    [{ code: "PCG", accounts: [] }, "existe déjà"],
  ] satisfies [JsonObject, string][])
    await expect(api.createChartModel({ ...model, ...changes }, crypto.randomUUID())).rejects.toThrow(message);

  const systemId = found(payload.defaultChartModelId ?? undefined);
  await expect(api.updateChartModel(systemId, { ...model, accounts: [] })).rejects.toThrow("modèle système");
  await expect(api.archiveChartModel(systemId)).rejects.toThrow("modèle système");
});

const line = (accountCode: string, side: string, amount: string) => ({ accountCode, side, amount });

const startWithRule = async () => {
  const platform = await start();
  const rule = {
    code: "DIVERS",
    name: "Produits divers",
    eventCode: "invoice.issued",
    journalId: found(platform.own(journals).find({ code: "OD" })).journalId,
    conditions: [{ field: "total", operator: ">=", value: 120 }],
    lines: [line("411", "debit", "total"), line("758", "credit", "net"), line("4457", "credit", "tax")],
    effectiveFrom: addDays(platform.today, -30),
  };
  await api.createPostingRule(rule, crypto.randomUUID());
  const { postingRuleId } = found((await api.postingRules()).at(-1));
  const simulate = (date = platform.today) =>
    api.simulatePostingRule({
      event: { eventCode: "invoice.issued", date, values: { total: 120, net: 100, tax: 20 } },
    });
  return { ...platform, rule, postingRuleId, simulate };
};

test("an active rule shapes the entry of an invoice as its simulation said", async () => {
  const { own, hanta, today, postingRuleId, simulate } = await startWithRule();
  const issue = async (unitPrice: number) => {
    const { taxId } = found(own(taxes).find({ code: "TVA20" }));
    const { id } = await hanta.call("POST /api/facturation/invoices", {
      partnerId: found(own(partners).find({ type: "client" })).id,
      lines: [{ articleId: null, description: "Riz", quantity: 1, unitPrice, discountRate: 0, taxId }],
      notes: "",
      currency: "MGA",
      autoSave: false,
      issueDate: today,
      dueDate: addDays(today, 30),
    });
    const { accountingEntryId } = await hanta.call(`POST /api/facturation/invoices/${id}/issue`);
    return own(entries).require(accountingEntryId);
  };
  const journalOf = async (unitPrice: number) => own(journals).require((await issue(unitPrice)).journalId).code;

  const entryCount = own(entries).all().length;
  const lines = [
    { account: "411 Clients", debit: 120, credit: 0 },
    { account: "758 Produits divers", debit: 0, credit: 100 },
    { account: "4457 TVA collectée", debit: 0, credit: 20 },
  ];
  expect(await simulate()).toMatchObject({ journal: "OD", lines, balanced: true });
  expect(own(entries).all()).toHaveLength(entryCount);

  const entry = await issue(100);
  const booked = entry.lines.map(({ accountId, debit, credit }) => {
    const { code, name } = own(accounts).require(accountId);
    return { account: `${code} ${name}`, debit, credit };
  });
  expect(booked).toEqual(lines);
  expect(entry.lines[0]).toMatchObject({ dueDate: addDays(today, 30), reconciliationReference: entry.reference });
  expect([await journalOf(100), await journalOf(99)]).toEqual(["OD", "VT"]);

  own(accounts).change(found(own(accounts).find({ code: "758" })).accountId, { code: "7580", locked: true });
  await expect(simulate()).rejects.toThrow("DIVERS utilise le compte 7580");
  await api.archivePostingRule(postingRuleId);
  expect(await journalOf(100)).toBe("VT");
});

test("versions, dates and priorities decide which rule applies", async () => {
  const { today, rule, postingRuleId, simulate } = await startWithRule();
  expect(await simulate(addDays(today, -31))).toMatchObject({ rule: null });
  await api.versionPostingRule(postingRuleId, { ...rule, status: "draft" }, crypto.randomUUID());
  await api.versionPostingRule(postingRuleId, { ...rule, effectiveFrom: addDays(today, 10) }, crypto.randomUUID());
  expect(await simulate(addDays(today, 9))).toMatchObject({ rule: { version: 1 } });
  expect(await simulate(addDays(today, 10))).toMatchObject({ rule: { version: 3 } });

  await api.versionPostingRule(postingRuleId, { ...rule, priority: 5 }, crypto.randomUUID());
  await api.createPostingRule({ ...rule, code: "SECONDE", priority: 4 }, crypto.randomUUID());
  expect(await simulate()).toMatchObject({ rule: { code: "DIVERS", version: 4 } });
  const versions = (await api.postingRules()).filter(({ code }) => code === "DIVERS");
  expect(versions.map(({ status }) => status)).toEqual(["archived", "draft", "archived", "active"]);
});

test("a rule that couldn’t post is refused, and so is the deletion of a rule’s account", async () => {
  const { own, rule } = await startWithRule();
  const { accountId } = found(own(accounts).find({ code: "758" }));
  await expect(api.deleteAccount(accountId)).rejects.toThrow("règle de comptabilisation");
  for (const [changes, message] of [
    [{ code: "DIVERS" }, "existe déjà"],
    [{ eventCode: "invoice" }, "eventCode : Valeurs possibles : invoice.issued"],
    [{ journalId: 999 }, "(OD)"],
    [{ effectiveTo: "2000-01-01" }, "effectiveTo"],
    [{ conditions: [{ field: "method", operator: "=", value: "cash" }] }, "conditions[0].field"],
    [{ conditions: [{ field: "total", operator: "=", value: "120" }] }, "Indiquez un nombre."],
    [{ lines: rule.lines.slice(0, 2) }, "net + tax au débit, net au crédit"],
    [{ lines: [line("411", "debit", "net"), line("707", "credit", "toString")] }, "lines[1].amount"],
    [{ lines: [line("411", "debit", "net"), line("999", "credit", "net")] }, "lines[1].accountCode"],
  ] satisfies [JsonObject, string][])
    await expect(api.createPostingRule({ ...rule, code: "AUTRE", ...changes }, crypto.randomUUID())).rejects.toThrow(
      message,
    );
});

test("the exchange rates are those of the posted lines, each once", async () => {
  await start();
  expect(await api.exchangeRates()).toMatchObject([{ baseCurrency: "EUR", quoteCurrency: "MGA", rate: 5000 }]);
});
