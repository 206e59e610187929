/*
 * Works out the reminder shown for an asset's exit. Without an exit event it asks for one; with
 * one, it describes the accounting entry to type in, provided `usePurchaseNote` returns something.
 * An empty string means there is nothing to remind of.
 */
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { formatDate } from "@/ui/format";
import type { AssetBundle } from "../records/bundle";
import { isExitEvent } from "../records/event";
import { usePurchaseNote } from "../widgets/usePurchaseNote";
import { amountOrZero } from "./assetFigures";

/** What is still to be recorded of an asset that has left. */
export const useExitReminder = (bundle: AssetBundle | undefined) => {
  // The hook runs before the early return below, because React needs it called on each render.
  // Only whether there is a note matters here, not its text.
  const isInBooks = Boolean(usePurchaseNote());
  // A bundle that is still undefined, or that has no events, also gets this sentence.
  if (!bundle?.events?.some(isExitEvent)) return "Ajoutez sa sortie dans « Timeline », avec sa date et le prix reçu.";
  return isInBooks ? describeExitEntry(bundle) : "";
};

const describeExitEntry = ({ asset, financial, events = [] }: AssetBundle) => {
  const writtenOff = amountOrZero(financial?.accumulatedDepreciation);
  const gain = amountOrZero(financial?.profitLoss);
  const salePrice = amountOrZero(financial?.salePrice);
  // Lines of zero or less are dropped. This lets the caller pass a gain and its negative to
  // opposite sides: only one of them can be above zero.
  const list = (...lines: [account: string, amount: number][]) =>
    lines
      .filter(([, amount]) => amount > 0)
      .map(([account, amount]) => `${account} pour ${formatAccountingAmount(amount, asset.currency)}`)
      .join(", ");
  // With a calculated value of 400, 600 written off and a sale at 500, the gain is 100: the debit
  // is 600 + 500 and the credit 1000 + 100, so 1100 on each side. Sold at 250, the gain is -150:
  // the debit is 600 + 250 + 150 and the credit 1000. The two sides agree as long as `profitLoss`
  // is the sale price less the calculated value.
  const debit = list(["281", writtenOff], ["caisse ou banque", salePrice], ["658", -gain]);
  const credit = list(["218", amountOrZero(financial?.calculatedValue) + writtenOff], ["758", gain]);
  const exits = events.filter(isExitEvent);
  // A sale that was taken back, or corrected, may have its entry.
  const reversal = exits.length > 1 ? " Contrepassez d’abord celle d’une sortie précédente, s’il y en a une." : "";
  const saleNote = salePrice
    ? "\nSi la vente porte une taxe : ajoutez-la au crédit du 4457 et à la somme reçue.\nSi elle est facturée : débitez le compte de vente de la facture, en général le 707, au lieu de la caisse ou de la banque, et sans taxe."
    : "";
  // With no debit line, `debit` is an empty string and so is the result. The date is that of the
  // last exit in the order of `events`, which isn't sorted here.
  return (
    debit &&
    `Sa sortie ne s’inscrit pas d’elle-même en comptabilité. Si son achat y figure, et si ce n’est déjà fait, saisissez cette écriture au ${formatDate(exits.at(-1)?.eventDate)}.${reversal}\nAu débit : ${debit}\nAu crédit : ${credit}${saleNote}`
  );
};
