import * as v from "valibot";
import { emailFormat, requiredText, trimmedText } from "@/core/records/inputs";
import { parseId } from "@/core/records/parseId";
import { formatPrimitiveValue } from "@/core/values/valueFormatting";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import {
  type BusinessPartner,
  mapPartnerTexts,
  partnerNatureSchema,
  partnerTypeSchema,
} from "../references/records/partner";
import { type CrmPartnerInput, type CrmPartnerStatus, crmPartnerStatuses } from "./records/crmPartner";

const emailOrEmpty = v.pipe(
  trimmedText(180),
  v.check((text) => !text || emailFormat.requirement.test(text), emailFormat.message),
);

/** An empty text means no value. */
export const partnerFormSchema = v.object({
  type: partnerTypeSchema,
  naturePartenaire: partnerNatureSchema,
  status: v.picklist(crmPartnerStatuses),
  actif: v.boolean(),
  name: requiredText(180),
  ...mapPartnerTexts((_, longest) => trimmedText(longest)),
  email: emailOrEmpty,
  emailFacturation: emailOrEmpty,
  /** The user id of the member in charge. */
  assignedTo: v.pipe(
    v.string(),
    v.trim(),
    v.check((text) => !text || parseId(text) !== null, "Saisissez un nombre entier supérieur à 0."),
  ),
  notes: trimmedText(20_000),
  /** A photo that was just cropped and isn't uploaded yet. */
  photoFile: v.nullable(v.file()),
});
export type PartnerFormValues = v.InferInput<typeof partnerFormSchema>;
export type PartnerSchemaForm = SchemaForm<PartnerFormValues, PartnerFormValues>;

export const defaultPartnerFormValues: PartnerFormValues = {
  type: "client",
  naturePartenaire: "societe",
  status: "active",
  actif: true,
  name: "",
  ...mapPartnerTexts(() => ""),
  pays: "Madagascar",
  assignedTo: "",
  notes: "",
  photoFile: null,
};

export const isActiveStatus = (status: CrmPartnerStatus) => status !== "inactive" && status !== "archived";

type StoredPartner = BusinessPartner & CrmPartnerInput;

const requireText = (value: unknown, field: string) => {
  if (typeof value !== "string" || !value.trim()) throw new Error(`invalid_partner_${field}`);
};

const toText = (value: unknown) => formatPrimitiveValue(value, "partenaire");

export const toPartnerFormValues = (partner?: StoredPartner | null): PartnerFormValues => {
  if (!partner) return defaultPartnerFormValues;
  const { type, naturePartenaire, status, actif } = partner;
  requireText(status, "status");
  if (typeof actif !== "boolean") throw new Error("invalid_partner_active_state");
  requireText(type, "type");
  requireText(naturePartenaire, "nature_partenaire");
  return {
    type,
    naturePartenaire,
    status,
    actif,
    name: toText(partner.name),
    ...mapPartnerTexts((key) => toText(partner[key])),
    assignedTo: toText(partner.assigneA),
    notes: toText(partner.notes),
    photoFile: null,
  };
};
