import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import type { AudienceInput } from "@/modules/marketing/records/audience";
import type { ContactDetails } from "@/modules/marketing/records/contact";
import { announceNewContacts } from "../envois/triggers";

/** One for each address, which is stored in lower case. Never removed: the record is what remembers a refusal. */
export type StoredContact = ContactDetails & {
  contactId: number;
  espaceId: number;
  partenaireId: number | null;
  consentStatus: "opt_in" | "unsubscribed";
  consentSource: string;
};
export const marketingContacts = collection<StoredContact>()("marketingContacts", "contactId");

export type StoredAudience = Omit<AudienceInput, "filters"> & {
  audienceId: number;
  espaceId: number;
  /** Filled by the partners’ synchronisation, which rewrites no other audience. */
  isSynchronized?: boolean;
};
export const audiences = collection<StoredAudience>()("marketingAudiences", "audienceId");

export type ContactDraft = Omit<StoredContact, "contactId" | "espaceId">;

/** Adds each contact, or completes the one that has its address. Consent can be withdrawn here, never given back. */
export const saveContacts = (own: Own, drafts: readonly ContactDraft[]) => {
  const contacts = own(marketingContacts);
  const byEmail = new Map(contacts.all().map((contact) => [contact.email, contact]));
  const added: StoredContact[] = [];
  const saved = drafts.map((draft) => {
    const email = draft.email.toLowerCase();
    const known = byEmail.get(email);
    const contact = known
      ? contacts.change(known.contactId, changesOf(known, draft))
      : contacts.add({ ...draft, email });
    byEmail.set(email, contact);
    if (!known) added.push(contact);
    return contact;
  });
  announceNewContacts(own, added);
  return saved;
};

const changesOf = (known: StoredContact, draft: ContactDraft): Partial<StoredContact> => ({
  firstName: draft.firstName || known.firstName,
  lastName: draft.lastName || known.lastName,
  societe: draft.societe || known.societe,
  telephone: draft.telephone || known.telephone,
  partenaireId: known.partenaireId ?? draft.partenaireId,
  consentStatus: draft.consentStatus === "unsubscribed" ? "unsubscribed" : known.consentStatus,
});

export const unsubscribeContact = (own: Own, contactId: number) =>
  own(marketingContacts).change(contactId, { consentStatus: "unsubscribed" });

/** The opted-in members of an audience. A dynamic audience, like none at all, is every contact. */
export const recipientsOf = (own: Own, audienceId: number | null) => {
  const optedIn = own(marketingContacts).where({ consentStatus: "opt_in" });
  const audience = audienceId === null ? null : own(audiences).require(audienceId, "Cette audience n’existe pas.");
  if (audience?.audienceType !== "static") return optedIn;
  const members = new Set(audience.contactIds);
  return optedIn.filter(({ contactId }) => members.has(contactId));
};
