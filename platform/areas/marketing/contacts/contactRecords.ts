import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import type { AudienceInput } from "@/modules/marketing/records/audience";
import type { ContactDetails } from "@/modules/marketing/records/contact";
import { foldText } from "../../business/import/checkSheet";
import { partners, type StoredPartner } from "../../business/partenaires/partnerRecords";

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

/** Tells whether somebody unsubscribed: under this address or, for a partner, under another one. */
export const refusalsOf = (own: Own) => {
  const refusing = own(marketingContacts).where({ consentStatus: "unsubscribed" });
  const addresses = new Set(refusing.map(({ email }) => email));
  const partnerIds = new Set(refusing.map(({ partenaireId }) => partenaireId));
  return ({ email, partenaireId }: Pick<StoredContact, "email" | "partenaireId">) =>
    addresses.has(email) || (partenaireId !== null && partnerIds.has(partenaireId));
};

/** Tells who gets no e-mail: those who unsubscribed, and archived customers. */
export const exclusionsOf = (own: Own) => {
  const hasRefused = refusalsOf(own);
  const archived = own(partners).where({ actif: false });
  const archivedIds = new Set<number | null>(archived.map(({ id }) => id));
  const archivedAddresses = new Map(archived.map((partner) => [addressOf(partner), partner.archivedAt]));
  // Those of a customer who was entered twice, and archived once, are still good. One who was archived and then entered
  // again stays out until the archived record is active again: they may have refused e-mails.
  const isEnteredAgain = (partner: StoredPartner) => {
    const archivedAt = archivedAddresses.get(addressOf(partner));
    return Boolean(archivedAt && partner.dateCreation > archivedAt);
  };
  const active = own(partners).where((partner) => partner.actif && !isEnteredAgain(partner));
  const activeAddresses = new Set(active.map(addressOf));
  return (contact: Pick<StoredContact, "email" | "partenaireId">) =>
    hasRefused(contact) ||
    (!activeAddresses.has(contact.email) &&
      (archivedAddresses.has(contact.email) || archivedIds.has(contact.partenaireId)));
};

/** A partner’s e-mail, as a contact has it. */
const addressOf = ({ email }: StoredPartner) => email?.trim().toLowerCase() ?? "";

/** The members of an audience who accept e-mails. A dynamic audience, like none at all, is every contact. */
export const recipientsOf = (own: Own, audienceId: number | null) => {
  const audience = audienceId === null ? null : own(audiences).require(audienceId, "Cette audience n’existe pas.");
  const members = audience?.audienceType === "static" ? new Set(audience.contactIds) : null;
  const isExcluded = exclusionsOf(own);
  const contacts = own(marketingContacts).where(({ contactId }) => !members || members.has(contactId));
  return oneForEachPartner(own, contacts).filter((contact) => !isExcluded(contact));
};

/** A partner has a contact for each address that they have had: keeps the current one, or else the newest. */
const oneForEachPartner = (own: Own, contacts: StoredContact[]) => {
  const kept = new Map<number, StoredContact>();
  for (const contact of contacts) {
    if (contact.partenaireId === null) continue;
    const other = kept.get(contact.partenaireId);
    if (!other || other.email !== addressOf(own(partners).require(contact.partenaireId)))
      kept.set(contact.partenaireId, contact);
  }
  return contacts.filter((contact) => contact.partenaireId === null || kept.get(contact.partenaireId) === contact);
};

/** A partner has one name: a person’s is split at its first space, a company’s is the contact’s company. */
export const toContactDraft = (partner: StoredPartner): ContactDraft => {
  const { id, name, naturePartenaire, societe, telephone } = partner;
  const isPerson = naturePartenaire === "particulier" || Boolean(societe && !isSameName(name, societe));
  const [firstName = "", ...lastNames] = isPerson ? name.split(" ") : [];
  return {
    email: addressOf(partner),
    firstName,
    lastName: lastNames.join(" "),
    societe: isPerson ? (societe ?? "") : name,
    telephone: telephone ?? "",
    partenaireId: id,
    consentStatus: "opt_in",
    consentSource: "partners",
  };
};

/** "Épicerie Ny Havana" and "Ny Havana" are one company, not somebody who works there. */
const isSameName = (name: string, company: string) => {
  const [one, other] = [` ${foldText(name)} `, ` ${foldText(company)} `];
  return one.includes(other) || other.includes(one);
};
