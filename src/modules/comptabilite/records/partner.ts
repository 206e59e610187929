import * as v from "valibot";
import type { BusinessPartner } from "@/business/references/records/partner";
import { optionalId, requiredId } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { amountField, metadataField } from "./fields";

export const accountingPartnerTypes = ["customer", "supplier", "other"] as const;
export type AccountingPartnerType = (typeof accountingPartnerTypes)[number];
export const accountingPartnerTypeWords = {
  customer: "Client",
  supplier: "Fournisseur",
  other: "Autre",
} satisfies Words<AccountingPartnerType>;

export const accountingPartnerPayloadSchema = v.object({
  partenaireId: requiredId("Sélectionnez un partenaire."),
  partnerType: v.picklist(accountingPartnerTypes),
  receivableAccountId: optionalId,
  payableAccountId: optionalId,
  paymentTermId: optionalId,
  creditLimit: v.nullable(amountField),
  active: v.boolean(),
  metadata: metadataField,
});
export type AccountingPartnerPayload = v.InferOutput<typeof accountingPartnerPayloadSchema>;

/** The accounting side of the business partner `partenaireId`. */
export type AccountingPartner = AccountingPartnerPayload & {
  partnerId: number;
  name: string;
  /** What is owed to a supplier; what anybody else owes. */
  balance: number;
  overdueBalance: number;
  currency: string;
};

export const emptyAccountingPartnerPayload = (partnerType: AccountingPartnerType): AccountingPartnerPayload => ({
  partenaireId: 0,
  partnerType,
  receivableAccountId: null,
  payableAccountId: null,
  paymentTermId: null,
  creditLimit: null,
  active: true,
  metadata: {},
});

export const accountingPartnerTypeOf = ({ type }: Pick<BusinessPartner, "type">): AccountingPartnerType => {
  if (type === "client") return "customer";
  return type === "fournisseur" ? "supplier" : "other";
};
