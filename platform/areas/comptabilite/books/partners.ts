import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { totalsOf } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import {
  type AccountingPartner,
  type AccountingPartnerPayload,
  type AccountingPartnerType,
  emptyAccountingPartnerPayload,
} from "@/modules/comptabilite/records/partner";
import { partners } from "../../business/partenaires/partnerRecords";
import { overdueAmount, partnerTypeOn, postedLines } from "./balances";
import { accountingPartners, accounts, type StoredAccountingPartner, type StoredEntry } from "./collections";
import { baseCurrencyOf } from "./settings";

export const addAccountingPartner = (own: Own, input: AccountingPartnerPayload) => {
  const { partenaireId, partnerType } = input;
  if (!own(partners).get(partenaireId)) throw invalidField("partenaireId", "Choisissez un partenaire de votre espace.");
  if (own(accountingPartners).find({ partenaireId, partnerType }))
    throw invalidField("partenaireId", "Ce partenaire figure déjà parmi vos tiers comptables.");
  for (const field of ["receivableAccountId", "payableAccountId"] as const)
    if (input[field] !== null && !own(accounts).get(input[field]))
      throw invalidField(field, "Choisissez un compte de votre plan comptable.");
  return own(accountingPartners).add(input);
};

/** The accounting side of a business partner, added at its first operation. */
export const accountingPartnerFor = (own: Own, partenaireId: number, partnerType: AccountingPartnerType) =>
  own(accountingPartners).find({ partenaireId, partnerType }) ??
  addAccountingPartner(own, { ...emptyAccountingPartnerPayload(partnerType), partenaireId });

/** A customer whose bill is booked is a supplier from then on. What a prospect owes is listed with the customers’ debts. */
export const addMissingSides = (own: Own, { lines }: StoredEntry) => {
  for (const { accountId, partnerId } of lines) {
    const partner = own(accountingPartners).get(partnerId);
    const type = partnerTypeOn(own(accounts).require(accountId));
    if (partner && type && !(type === "customer" && partner.partnerType === "other"))
      accountingPartnerFor(own, partner.partenaireId, type);
  }
};

/** Adds the balances. Only what is owed counts: a line of income or expense may name the partner too. */
export const toAccountingPartners = (own: Own, stored: StoredAccountingPartner[]) => {
  const owed = postedLines(own).filter(({ account }) => partnerTypeOn(account));
  const linesByPartner = groupBy(owed, (line) => line.partnerId);
  const currency = baseCurrencyOf(own);
  return stored.map(({ espaceId, ...partner }): AccountingPartner => {
    const lines = linesByPartner.get(partner.partnerId) ?? [];
    const side = partner.partnerType === "supplier" ? "credit" : "debit";
    const { balance } = totalsOf(lines);
    return {
      ...partner,
      name: own(partners).get(partner.partenaireId)?.name ?? "Partenaire supprimé",
      balance: side === "debit" ? balance : 0 - balance,
      overdueBalance: overdueAmount(lines, side, todayOf(own)),
      currency,
    };
  });
};
