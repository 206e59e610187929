import type { Own } from "@platform/core/own";
import { type ContactDraft, marketingContacts, type StoredContact } from "./contactRecords";

/** Adds each contact, or completes the one that has its address. Consent can be withdrawn here, never given back. */
export const saveContacts = (own: Own, drafts: readonly ContactDraft[]) => {
  const contacts = own(marketingContacts);
  const byEmail = new Map(contacts.all().map((contact) => [contact.email, contact]));
  return drafts.map((draft) => {
    const email = draft.email.toLowerCase();
    const known = byEmail.get(email);
    const contact = known
      ? contacts.change(known.contactId, changesOf(known, draft))
      : contacts.add({ ...draft, email });
    byEmail.set(email, contact);
    return contact;
  });
};

/** Somebody who was no contact becomes one, so that a later import finds the refusal. */
export const unsubscribe = (own: Own, person: Omit<ContactDraft, "consentStatus" | "consentSource">) => {
  const known = own(marketingContacts).find({ email: person.email });
  const partenaireId = known?.partenaireId ?? person.partenaireId;
  const refusal = { partenaireId, consentStatus: "unsubscribed", consentSource: "unsubscribe" } as const;
  if (known) own(marketingContacts).change(known.contactId, refusal);
  else own(marketingContacts).add({ ...person, ...refusal });
};

const changesOf = (known: StoredContact, draft: ContactDraft): Partial<StoredContact> => ({
  firstName: draft.firstName || known.firstName,
  lastName: draft.lastName || known.lastName,
  societe: draft.societe || known.societe,
  telephone: draft.telephone || known.telephone,
  partenaireId: known.partenaireId ?? draft.partenaireId,
  consentStatus: draft.consentStatus === "unsubscribed" ? "unsubscribed" : known.consentStatus,
});
