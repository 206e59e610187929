import { roundMoney } from "@/business/commercial/records/totals";
import { sumAmounts } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import { formatFigure } from "../../frame/formatFigure";
import { type AccountingAccount, type AccountNature, isExpense, isIncome } from "../../records/account";
import { lineAmount } from "../../records/entry";
import type { AccountingTax } from "../../records/tax";
import type { DraftLine } from "./entryDraft";

type Choices = {
  taxes: readonly AccountingTax[] | null;
  accounts: readonly Pick<AccountingAccount, "accountId" | "code" | "accountNature">[] | undefined;
};

/** A tax adds nothing by itself. What to add stands under the last line that names it, by that line’s `uid`. */
export const missingTaxes = (lines: readonly DraftLine[], { taxes, accounts }: Choices) => {
  const taxed = lines.flatMap((line) => {
    const tax = line.taxId === null ? undefined : taxes?.find(({ taxId }) => taxId === line.taxId);
    const accountOf = (id: number | null) => accounts?.find(({ accountId }) => accountId === id);
    const account = tax && accountOf(taxAccountId(tax, accountOf(line.accountId)?.accountNature));
    if (!account || account.accountId === line.accountId) return [];
    return { uid: line.uid, account, amount: roundMoney(lineAmount(line) * (tax.rate / 100)) };
  });
  const hints = new Map<string, string>();
  for (const [account, ofAccount] of groupBy(taxed, (one) => one.account)) {
    const amount = sumAmounts(ofAccount.map((one) => one.amount));
    const isEntered = lines.some((line) => line.accountId === account.accountId && lineAmount(line) > 0);
    const last = ofAccount.at(-1);
    if (last && amount > 0 && !isEntered)
      hints.set(
        last.uid,
        `Pour un montant hors taxe, ajoutez une ligne de ${formatFigure(amount)} au compte ${account.code}.`,
      );
  }
  return hints;
};

/** The line tells a sale from a purchase, or else the tax: many have one alone, and name it on both. */
const taxAccountId = (tax: AccountingTax, lineNature: AccountNature = "off_balance") => {
  if (tax.taxType === "withholding") return tax.payableAccountId;
  const isBought = isExpense(lineNature) || lineNature === "asset_fixed";
  const isPurchase = isBought || (tax.taxType === "purchase" && !isIncome(lineNature));
  return isPurchase ? tax.deductibleAccountId : tax.collectedAccountId;
};
