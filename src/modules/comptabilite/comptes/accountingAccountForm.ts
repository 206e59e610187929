import { accountingApi } from "../accountingApi";
import {
  type AccountingAccount,
  type AccountingAccountPayload,
  type AccountNature,
  accountNatures,
  type NormalBalance,
} from "../records/account";

const natureOf = (text: string) => {
  const nature = accountNatures.find(({ value }) => value === text);
  if (!nature) throw new Error("Type de compte invalide.");
  return nature;
};

export const parseAccountNature = (text: string): AccountNature => natureOf(text).value;
export const accountNatureLabel = (nature: AccountNature) => natureOf(nature).label;

/** The side on which an account of this nature usually stands. */
export const usualBalanceOf = (nature: AccountNature): NormalBalance =>
  /^(liability|equity|income)/.test(nature) ? "credit" : "debit";

export const emptyAccountPayload: AccountingAccountPayload = {
  chartModelId: null,
  parentAccountId: null,
  code: "",
  name: "",
  accountClass: "",
  accountNature: "expense",
  normalBalance: "debit",
  reconciliationEnabled: false,
  partnerRequired: false,
  taxRequired: false,
  currencyMode: "base",
  active: true,
  locked: false,
  metadata: {},
};

/** An update always sends every field. The form’s schema leaves out whatever else the server has added. */
export const toAccountPayload = ({ accountId, balance, ...payload }: AccountingAccount): AccountingAccountPayload =>
  payload;

export const loadAccountPayload = async (accountId: number) => toAccountPayload(await accountingApi.account(accountId));
