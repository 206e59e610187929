import * as v from "valibot";
import { emailFormat, optionalText, recordId, requiredText, trimmedText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { typedText } from "./template";

export const consentWords = { opt_in: ["Opt-in", "good"], unsubscribed: "Désabonné" } satisfies Words;

export type MarketingContact = {
  contactId: number;
  email: string;
  fullName: string;
  societe: string | null;
  consentStatus: string;
  sentCount: number;
  openCount: number;
  clickCount: number;
};

/** Strict, since `<a@b.mg>` or `a@b.mg;` would reach the mailbox of `a@b.mg` past its refusal. */
export const contactEmail = v.pipe(
  requiredText(254, "Saisissez une adresse e-mail."),
  emailFormat,
  v.rfcEmail(emailFormat.message),
);

/** Who a contact is: the fields of the form, and the columns of a CSV import. */
export const contactDetailsSchema = v.object({
  email: contactEmail,
  firstName: trimmedText(120),
  lastName: trimmedText(120),
  societe: trimmedText(180),
  telephone: trimmedText(40),
});
export type ContactDetails = v.InferOutput<typeof contactDetailsSchema>;

export const contactCsvColumns = ["email", "firstName", "lastName", "societe", "telephone"] as const;

/** What an import did with a CSV text. */
export type ContactImportResult = { importedRows: number; unknownColumns: string[] };

const consent = { consentStatus: v.literal("opt_in"), consentSource: requiredText(40) };

export const contactInputSchema = v.object({
  ...contactDetailsSchema.entries,
  ...consent,
  partenaireId: v.nullable(recordId()),
  status: v.literal("active"),
  source: requiredText(40),
  customFields: v.record(v.string(), trimmedText(500)),
  tagIds: v.array(recordId()),
});
export type ContactInput = v.InferOutput<typeof contactInputSchema>;

export const contactImportSchema = v.object({
  ...consent,
  csv: typedText(2_000_000, "Collez les lignes à importer, en-tête compris."),
  filename: optionalText(255),
  tagIds: v.array(recordId()),
});
export type ContactImport = v.InferOutput<typeof contactImportSchema>;

export const synchronizedPartnerTypes = ["client", "prospect", "fournisseur", "partenaire"] as const;

export const partnerSyncSchema = v.object({
  audienceName: requiredText(180),
  partnerTypes: v.pipe(v.array(v.picklist(synchronizedPartnerTypes)), v.nonEmpty()),
});
export type PartnerSync = v.InferOutput<typeof partnerSyncSchema>;
