/*
 * Fills the demonstration grocery's books with about a year of activity. It prepares taxes,
 * settings and analytic sites, builds the entries in memory, sorts them, and books those dated up
 * to today. The monthly amounts are worked out from what the books hold already, so the invoices
 * must be posted before and the new entries only after. Work still in progress is then added, and
 * the oldest period is closed last.
 */
import type { DemoData } from "@platform/core/area";
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { type Own, ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { daysAgo } from "@platform/core/time";
import { subtractAmounts, totalsOf } from "@/core/values/amounts";
import { splitAnalyticAllocation } from "@/modules/comptabilite/records/analyticSplit";
import { type AccountingEntryLine, emptyEntryLine } from "@/modules/comptabilite/records/entry";
import { accountingCapabilities } from "@/modules/comptabilite/records/settings";
import { taxes } from "../../business/fiscal/taxRecords";
import { partners } from "../../business/partenaires/partnerRecords";
import { accountFor } from "./accounts";
import { postedLines } from "./balances";
import { accounts, analyticDimensions, analyticValues, fiscalYears, journals, periods } from "./collections";
import { addEntry, book, decideEntry, submitEntry } from "./entries";
import { initializeBooks } from "./initialization";
import { accountingPartnerFor } from "./partners";
import { addDays, ensurePeriod, monthsFrom } from "./periods";
import { changeSettings } from "./settings";

/** An account’s code and an amount: a debit, or a credit when it is negative. */
type DemoLine = [code: string, amount: number, details?: Partial<AccountingEntryLine>];
/**
 * One `date` serves as both entry date and accounting date. `partnerId` is the accounting
 * partner's id and is copied to each line; the amounts of `lines` must add up to 0.
 */
type DemoEntry = {
  journal: string;
  date: string;
  description: string;
  reference?: string;
  partnerId?: number;
  lines: DemoLine[];
};

/**
 * Stops the seeding as soon as an expected record is missing, instead of letting an undefined id
 * reach the books.
 */
const known = <Value>(value: Value | undefined) => orRefuse(value, "Une donnée de démonstration est absente.");

/** The grocery’s year. Its invoices and their payments are in the books already: the invoicing has posted them. */
export const booksDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  initializeBooks(own);
  const purchaseTaxId = known(own(taxes).find({ code: "TVA20_ACHAT" })).taxId;
  const payableAccountId = accountFor(own, "payableTax").accountId;
  own(taxes).change(purchaseTaxId, {
    deductibleAccountId: accountFor(own, "deductibleTax").accountId,
    payableAccountId,
  });
  for (const { taxId } of own(taxes).where({ taxType: "sales" }))
    own(taxes).change(taxId, { collectedAccountId: accountFor(own, "collectedTax").accountId, payableAccountId });
  // Takes every capability of the catalogue, so one that is added there is enabled in the
  // demonstration too.
  changeSettings(own, {
    validationEnabled: true,
    defaultPurchaseTaxId: purchaseTaxId,
    enabledCapabilities: accountingCapabilities.map(({ value }) => value),
  });

  const axis = { name: "Site", active: true, allowMultipleValues: true, required: false };
  const { dimensionId } = own(analyticDimensions).add(axis);
  const siteIds = Object.entries({ BOUT: "Boutique", ENTR: "Entrepôt" }).map(
    ([code, name]) => own(analyticValues).add({ dimensionId, code, name, active: true }).analyticValueId,
  );

  const today = todayOf(own);
  // The monthly entries start 11 months back; this takes the fiscal year of the month before. Its
  // first day, which may lie earlier still, dates the opening capital and finds the period closed
  // at the end.
  const { fiscalYearId } = ensurePeriod(own, monthsFrom(today, -12, 1).startDate);
  const firstDay = own(fiscalYears).require(fiscalYearId).startDate;
  const story = [
    opening(firstDay),
    paidInEuros(addDays(today, -40)),
    ...monthlyEntries(own, today, purchaseTaxId, siteIds),
  ];
  // Numbers follow the dates.
  story.sort((one, other) => one.date.localeCompare(other.date));
  // Entries still to come are left out, which leaves recent debts open. For a month starting on 1
  // March, the purchase is dated 22 March and its payment 21 April: on 10 April only the purchase
  // is in the books.
  for (const entry of story.filter(({ date }) => date <= today)) bookDemoEntry(own, entry);
  addWorkInProgress(own);

  // No route closes a period.
  const oldest = ensurePeriod(own, firstDay);
  // The opening entry lies in this period, so the closing waits until the entries are booked.
  own(periods).change(oldest.periodId, { status: "closed", closedAt: `${addDays(oldest.endDate, 10)}T09:00:00.000Z` });
};

/**
 * Writes the entry and books it at once, without the submission and approval that
 * `addWorkInProgress` goes through.
 */
export const bookDemoEntry = (own: Own, entry: DemoEntry) => book(own, write(own, entry));

/**
 * Adds the entry without booking it. The sign picks the side: 60,000 gives a debit of 60,000 and a
 * credit of 0, and -60,000 the reverse. `details` is spread last, so it can replace any default of
 * the line, its currency included.
 */
const write = (own: Own, { journal, date, description, reference, partnerId, lines }: DemoEntry) =>
  addEntry(own, {
    journalId: known(own(journals).find({ code: journal })).journalId,
    entryDate: date,
    accountingDate: date,
    reference: reference ?? null,
    description,
    partnerId: partnerId ?? null,
    lines: lines.map(([code, amount, details]) => ({
      ...emptyEntryLine("MGA"),
      accountId: known(own(accounts).find({ code })).accountId,
      partnerId: partnerId ?? null,
      label: description,
      debit: Math.max(0, amount),
      credit: Math.max(0, -amount),
      ...details,
    })),
    metadata: {},
  });

const opening = (date: string): DemoEntry => ({
  journal: "OD",
  date,
  description: "Apport en capital",
  lines: [
    ["512", 7_500_000],
    ["531", 500_000],
    ["101", -8_000_000],
  ],
});

/**
 * The lines carry the amount in ariary, 12 × 5,000 = 60,000, while `inEuros` keeps the original
 * amount and its rate on both sides.
 */
const paidInEuros = (date: string): DemoEntry => {
  const inEuros = {
    documentCurrency: "EUR",
    amountCurrency: 12,
    exchangeRate: 5000,
    exchangeRateDate: date,
    exchangeRateSource: "Relevé bancaire",
  };
  const lines: DemoLine[] = [
    ["626", 60_000, inEuros],
    ["512", -60_000, inEuros],
  ];
  return { journal: "BQ", date, description: "Nom de domaine de la boutique", lines };
};

const rent = 120_000;
/** Without tax. */
const weeklyTakings = 4_900_000;

/**
 * A modest profit: purchases follow each month’s sales, most of which are made at the counter, and most of the cash that
 * came in is taken to the bank. What is earned comes first in each month, so that no new year opens with a loss.
 */
const monthlyEntries = (own: Own, today: string, taxId: number, siteIds: number[]) => {
  // At most four suppliers, taken in turn by month: the fifth month returns to the first one when
  // there are four. With none, `known` refuses.
  const suppliers = own(partners).where({ type: "fournisseur", actif: true }).slice(0, 4);
  // Read before any entry of this story is booked, so the figures below cover only what was posted
  // earlier, such as invoices.
  const invoiced = postedLines(own);
  // Index 0 is the month 11 months back and index 11 the current one. The salaries below depend on
  // it: months 0 to 7 post to 641 and 645, months 8 to 10 only clear 421 and 431, and month 11 has
  // none.
  return Array.from({ length: 12 }, (_, index) => monthsFrom(today, index - 11, 1)).flatMap(
    ({ startDate, endDate }, index) => {
      const ofMonth = invoiced.filter(
        ({ entry }) => entry.accountingDate >= startDate && entry.accountingDate <= endDate,
      );
      const balanceOf = (role: string) => totalsOf(ofMonth.filter(({ account }) => account.role === role)).balance;
      // Nine tenths of the month's cash, rounded down to 10,000: a balance of 1,234,567 gives
      // 1,110,000. A small or negative balance gives no positive deposit, and then no entry is
      // made.
      const deposit = Math.floor((balanceOf("cash") * 0.9) / 10_000) * 10_000;
      // Sales have a credit balance, which is negative, so subtracting it adds the invoices to the
      // counter sales. With 1,000,000 invoiced: 20,600,000 × 0.66 = 13,596,000. Rounding to 1,000
      // keeps the tax, a fifth of it, a whole number.
      const net = Math.round(((4 * weeklyTakings - balanceOf("sales")) * 0.66) / 1000) * 1000;
      const [tax, total] = [net / 5, net + net / 5];
      // A fifth of the counter sales, 3,920,000, plus the tax on invoices, again a negative
      // balance: 200,000 of it makes 4,120,000. The tax payment debits this sum to empty what the
      // month collected.
      const collectedTax = subtractAmounts((4 * weeklyTakings) / 5, balanceOf("collectedTax"));
      const supplier = known(suppliers[index % suppliers.length]);
      const { partnerId } = accountingPartnerFor(own, supplier.id, "supplier");
      // At index 2, a month starting on 2031-03-01 gives "F3103-20". The purchase and its payment
      // both carry it as reconciliation reference on account 401, so `overdueAmount` sets them
      // against each other and finds nothing due once both are booked.
      const reference = `F${startDate.slice(2, 7).replace("-", "")}-${14 + index * 3}`;
      const [date, dueDate] = [addDays(startDate, 21), addDays(startDate, 51)];
      // Counter sales and purchases go to the first site alone; the rent is spread over both.
      const split = (ids: number[], amount: number) => ({ analyticAllocations: splitAnalyticAllocation(ids, amount) });

      // Each entry balances: a week brings 5,880,000 to the bank, against 4,900,000 of sales and
      // 980,000 of tax. The last offset, 27, is the 28th day, which even the shortest month has.
      const month: DemoEntry[] = [
        ...[6, 13, 20, 27].map(
          (day): DemoEntry => ({
            journal: "BQ",
            date: addDays(startDate, day),
            description: "Ventes au comptoir de la semaine, versées à la banque",
            lines: [
              ["512", weeklyTakings * 1.2],
              ["707", -weeklyTakings, split(siteIds.slice(0, 1), weeklyTakings)],
              ["4457", -weeklyTakings / 5],
            ],
          }),
        ),
        {
          journal: "AC",
          date,
          description: `Achat de marchandises, ${supplier.name}`,
          reference,
          partnerId,
          lines: [
            ["607", net, { taxId, ...split(siteIds.slice(0, 1), net) }],
            ["4456", tax, { taxId }],
            ["401", -total, { dueDate, reconciliationReference: reference }],
          ],
        },
        {
          journal: "BQ",
          date: dueDate,
          description: `Règlement à ${supplier.name}`,
          reference,
          partnerId,
          lines: [
            ["401", total, { reconciliationReference: reference }],
            ["512", -total],
          ],
        },
        {
          journal: "BQ",
          date: addDays(startDate, 9),
          description: "Loyer du mois",
          lines: [
            ["613", rent, split(siteIds, rent)],
            ["512", -rent],
          ],
        },
        {
          journal: "BQ",
          date: addDays(endDate, 15),
          description: "TVA du mois dernier",
          lines: [
            ["4457", collectedTax],
            ["4456", -tax],
            ["512", subtractAmounts(tax, collectedTax)],
          ],
        },
      ];
      // The payroll books the last three months itself, and this one is still to come.
      if (index < 11)
        month.push({
          journal: "BQ",
          date: endDate,
          description: "Salaires et cotisations du mois",
          lines:
            index < 8
              ? [
                  ["641", 3_700_000],
                  ["645", 666_000],
                  ["512", -4_366_000],
                ]
              : [
                  ["421", 3_743_600],
                  ["431", 764_000],
                  ["512", -4_507_600],
                ],
        });
      if (deposit > 0)
        month.push({
          journal: "BQ",
          date: endDate,
          description: "Versement d’espèces à la banque",
          lines: [
            ["512", deposit],
            ["531", -deposit],
          ],
        });
      return month;
    },
  );
};

/** One entry at each step before the books: approved, waiting, and still a draft. */
const addWorkInProgress = (own: Own) => {
  // Leaves an unbooked expense paid from the bank, dated `days` ago, and returns it so that it can
  // be submitted.
  const expense = (days: number, description: string, code: string, amount: number) =>
    write(own, {
      journal: "BQ",
      date: daysAgo(days).slice(0, 10),
      description,
      lines: [
        [code, amount],
        ["512", -amount],
      ],
    });
  const by = (utilisateurId: number, days: number) => ({ own, utilisateurId, date: daysAgo(days) });

  // One person submits and another decides a day later. None of the three entries is handed to
  // `book`, so approval alone is where the first one stops.
  const approved = submitEntry(by(demo.tiana, 6), expense(6, "Abonnement téléphone et Internet", "626", 45_000));
  decideEntry(by(demo.hanta, 5), approved, "approved", null);
  submitEntry(by(demo.tiana, 3), expense(3, "Réparation de la vitrine réfrigérée", "615", 85_000));
  expense(1, "Facture d’électricité", "606", 62_400);
};
