import { roundMoney } from "@/business/commercial/records/totals";
import { sumAmounts } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import { formatFigure } from "../../frame/formatFigure";
import type { AccountingAccount } from "../../records/account";
import { lineAmount } from "../../records/entry";
import type { AccountingTax } from "../../records/tax";
import type { DraftLine } from "./entryDraft";

type Choices = {
  taxes: readonly AccountingTax[] | null;
  accounts: readonly Pick<AccountingAccount, "accountId" | "code">[] | undefined;
};

/** A tax adds nothing by itself. What to add stands under the last line that names it, by that line’s `uid`. */
export const missingTaxes = (lines: readonly DraftLine[], { taxes, accounts }: Choices) => {
  const taxed = lines.flatMap((line) => {
    const tax = line.taxId === null ? undefined : taxes?.find(({ taxId }) => taxId === line.taxId);
    const account = accounts?.find(({ accountId }) => accountId === (tax && taxAccountId(tax)));
    if (!tax || !account || account.accountId === line.accountId) return [];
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
        `La taxe n’est pas calculée : ajoutez une ligne de ${formatFigure(amount)} au compte ${account.code}.`,
      );
  }
  return hints;
};

const taxAccountId = ({ taxType, collectedAccountId, deductibleAccountId, payableAccountId }: AccountingTax) => {
  if (taxType === "purchase") return deductibleAccountId;
  return taxType === "withholding" ? payableAccountId : collectedAccountId;
};
