import { codeAndName } from "../frame/codeAndName";
import type { AccountingAccount } from "../records/account";

type ChartAccount = Pick<AccountingAccount, "accountId" | "parentAccountId" | "code">;

export type AccountRow = AccountingAccount & { depth: number };

const codeOrder = new Intl.Collator("fr", { numeric: true });

/** Codes compare as numbers: 2, 10, 101. */
const sortByCode = <Account extends ChartAccount>(accounts: readonly Account[]) =>
  [...accounts].sort((one, other) => codeOrder.compare(one.code, other.code));

/** The options of a select, in the order of the chart. */
export const accountOptions = (accounts: readonly AccountingAccount[]) =>
  sortByCode(accounts).map((account) => ({ value: account.accountId, label: codeAndName(account) }));

/** The number of its ancestors. */
const accountDepth = (account: ChartAccount, accountsById: ReadonlyMap<number, ChartAccount>) => {
  const met = new Set([account.accountId]);
  for (let parentId = account.parentAccountId; parentId !== null; ) {
    if (met.has(parentId)) throw new Error("Le plan comptable contient une hiérarchie cyclique.");
    const parent = accountsById.get(parentId);
    if (!parent) throw new Error(`Le compte parent ${parentId} est introuvable.`);
    met.add(parentId);
    parentId = parent.parentAccountId;
  }
  return met.size - 1;
};

/** The whole chart in the order of its codes. Search it afterwards, so that a row keeps its depth. */
export const accountRows = <Account extends ChartAccount>(accounts: readonly Account[]) => {
  const accountsById = new Map(accounts.map((account) => [account.accountId, account]));
  return sortByCode(accounts).map((account) => ({ ...account, depth: accountDepth(account, accountsById) }));
};

/** The ids of an account and of all those below it. */
export const accountBranch = (accounts: readonly ChartAccount[], accountId: number): ReadonlySet<number> => {
  const branch = new Set([accountId]);
  // The loop also visits what it adds.
  for (const parentId of branch)
    for (const account of accounts) if (account.parentAccountId === parentId) branch.add(account.accountId);
  return branch;
};
