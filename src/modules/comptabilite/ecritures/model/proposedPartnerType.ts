import type { AccountingAccount } from "../../records/account";
import type { JournalCategory } from "../../records/journal";
import type { EntryDraft } from "./entryDraft";

type Accounts = readonly Pick<AccountingAccount, "accountId" | "accountNature">[];

/** The type for a partner who is created from an entry: a line’s account tells it, or else the journal. Null if none does. */
export const proposedPartnerType = (
  { lines }: Pick<EntryDraft, "lines">,
  category: JournalCategory | null,
  accounts: Accounts = [],
) => {
  const natures = new Map(accounts.map(({ accountId, accountNature }) => [accountId, accountNature]));
  const owed = lines
    .map(({ accountId }) => natures.get(accountId))
    .find((nature) => nature === "asset_receivable" || nature === "liability_payable");
  if (owed === "liability_payable" || (!owed && category === "purchase")) return "fournisseur";
  return owed || category === "sales" ? "client" : null;
};
