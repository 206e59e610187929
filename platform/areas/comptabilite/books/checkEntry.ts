import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { exactSum } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import { isExpense, isIncome } from "@/modules/comptabilite/records/account";
import {
  type AccountingEntryLine,
  type EntryInput,
  entryTexts,
  lineAmount,
} from "@/modules/comptabilite/records/entry";
import { articles } from "../../business/articles/articleRecords";
import { taxes } from "../../business/fiscal/taxRecords";
import { accountingPartners, accounts, analyticDimensions, analyticValues, journals } from "./collections";
import { requireOpenPeriod } from "./periods";
import { baseCurrencyOf, storedSettings } from "./settings";

/**
 * Refuses an entry that can’t go into the books, and returns its period. A required tax or analytic split is only asked
 * of an entry that a person has `typed`: another module couldn't supply it.
 */
export const checkEntry = (own: Own, entry: EntryInput, { typed }: { typed: boolean }) => {
  if (!own(journals).get(entry.journalId)?.active)
    throw invalidField("journalId", "Choisissez un journal actif de votre espace.");
  if (entry.partnerId !== null && !own(accountingPartners).get(entry.partnerId))
    throw invalidField("partnerId", "Choisissez un tiers de votre espace.");

  const isPartnerMissing = entry.lines.some(
    ({ accountId, partnerId }) => partnerId === null && own(accounts).get(accountId)?.partnerRequired,
  );
  if (typed && isPartnerMissing)
    throw invalidField(
      "partnerId",
      "Choisissez un partenaire. Une écriture n’en a qu’un : faites-en une par client ou fournisseur.",
    );

  for (const [index, line] of entry.lines.entries()) {
    const fault =
      lineFault(own, line) ??
      conversionFault(line, entry) ??
      allocationFault(own, line) ??
      (typed ? missingDetail(own, line) : null);
    // Whoever issues an invoice would look for the line in the invoice.
    if (fault) throw invalidField("lines", `Ligne ${index + 1}${typed ? "" : " de l’écriture comptable"} : ${fault}`);
  }
  if (!exactSum(entry.lines.flatMap(({ debit, credit }) => [debit, -credit])).eq(0))
    throw invalidField("lines", entryTexts.unbalanced);
  return requireOpenPeriod(own, entry.accountingDate);
};

const lineFault = (own: Own, line: AccountingEntryLine) => {
  const account = own(accounts).get(line.accountId);
  if (!account) return "choisissez un compte de votre plan comptable.";
  if (!account.active) return `le compte ${account.code} est désactivé.`;
  if (account.locked) return `le compte ${account.code} est verrouillé.`;
  if (line.debit > 0 === line.credit > 0) return "saisissez un montant, soit au débit, soit au crédit.";
  if (line.baseCurrency !== baseCurrencyOf(own)) return `la devise comptable de l’espace est ${baseCurrencyOf(own)}.`;
  if (account.partnerRequired && line.partnerId === null) return `le compte ${account.code} exige un tiers.`;
  if (line.partnerId !== null && !own(accountingPartners).get(line.partnerId))
    return "choisissez un tiers de votre espace.";
  // Typed as 27, the year is that of the date 0027-01-31: the debt would be overdue at once.
  if (line.dueDate !== null && line.dueDate < "1900")
    return "saisissez l’année de l’échéance avec ses quatre chiffres.";
  if (line.taxId !== null && !own(taxes).get(line.taxId)) return "choisissez une taxe de votre espace.";
  if (line.productId !== null && !own(articles).get(line.productId)) return "choisissez un produit de votre espace.";
  return null;
};

const isConverted = ({ amountCurrency, exchangeRate }: AccountingEntryLine) => Boolean(amountCurrency || exchangeRate);

/**
 * Catches an amount typed in the document’s currency. A rounded rate or a rounded result may be 1 % or one unit off. Beside
 * lines with a rate, one without is in the books’ own currency: an exchange loss, say.
 */
const conversionFault = (line: AccountingEntryLine, { lines }: EntryInput) => {
  const { amountCurrency, exchangeRate, documentCurrency, baseCurrency } = line;
  if (documentCurrency === baseCurrency || (!isConverted(line) && lines.some(isConverted))) return null;
  if (!amountCurrency || !exchangeRate) return `indiquez le montant en ${documentCurrency} et son taux de change.`;
  const converted = Math.abs(amountCurrency) * exchangeRate;
  if (Math.abs(converted - lineAmount(line)) <= Math.max(1, converted / 100)) return null;
  const expected = formatAccountingAmount(converted, baseCurrency);
  return `à ce taux, le montant en ${documentCurrency} vaut ${expected}. Corrigez le débit, le crédit ou le taux.`;
};

const allocationsByDimension = (own: Own, line: AccountingEntryLine) =>
  groupBy(line.analyticAllocations, ({ analyticValueId }) => own(analyticValues).get(analyticValueId)?.dimensionId);

const allocationFault = (own: Own, line: AccountingEntryLine) => {
  for (const [dimensionId, shares] of allocationsByDimension(own, line)) {
    const dimension = own(analyticDimensions).get(dimensionId);
    if (!dimension) return "choisissez une valeur analytique de votre espace.";
    if (shares.length > 1 && !dimension.allowMultipleValues)
      return `l’axe « ${dimension.name} » n’accepte qu’une valeur.`;
    const isWhole =
      exactSum(shares.map(({ amount }) => amount)).eq(lineAmount(line)) &&
      exactSum(shares.map(({ percentage }) => percentage)).eq(100);
    if (!isWhole) return `la ventilation sur l’axe « ${dimension.name} » doit couvrir tout le montant.`;
  }
  return null;
};

/** Nothing is asked for a feature that is switched off, since the editor hides its column. */
const missingDetail = (own: Own, line: AccountingEntryLine) => {
  const { code, taxRequired, accountNature } = own(accounts).require(line.accountId);
  const { enabledCapabilities } = storedSettings(own);
  if (taxRequired && line.taxId === null && enabledCapabilities.includes("taxes"))
    return `le compte ${code} exige une taxe.`;
  if (!enabledCapabilities.includes("analytics") || !(isIncome(accountNature) || isExpense(accountNature))) return null;
  const split = allocationsByDimension(own, line);
  const missing = own(analyticDimensions).find(
    ({ active, required, dimensionId }) => active && required && !split.has(dimensionId),
  );
  return missing ? `choisissez une valeur sur l’axe « ${missing.name} ».` : null;
};
