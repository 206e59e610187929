/*
 * Lists, adds, imports and exports contacts. Both ways in end in saveContacts, which keeps one
 * record for an address, but they treat a known address differently: adding by hand refuses it,
 * while an import completes its record. The list shows whether a campaign would write to somebody
 * and the export shows the stored consent, so the two can differ.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import {
  type ContactImportResult,
  contactImportSchema,
  contactInputSchema,
  type MarketingContact,
} from "@/modules/marketing/records/contact";
import { partners } from "../../business/partenaires/partnerRecords";
import { countryOf } from "../../workspace/lieux";
import { marketingEmails } from "../envois/envoiRecords";
import { announceNewContacts } from "../envois/triggers";
import { mayCreate, mayRead } from "../scopes";
import { exclusionsOf, marketingContacts } from "./contactRecords";
import { readContactsCsv, writeContactsCsv } from "./contactsCsv";
import { saveContacts } from "./saveContacts";

export const contactRoutes: Area = ({ get, post }) => {
  get("/api/marketing/contacts", mayRead, ({ own, query }) =>
    searchRows(listContacts(own), query.search, ({ fullName, email, societe }) => [fullName, email, societe]),
  );

  post("/api/marketing/contacts", mayCreate, ({ own, body }) => {
    // These four are validated with the rest but do not reach the stored contact.
    const { status, source, customFields, tagIds, ...draft } = parseInput(contactInputSchema, body);
    // Addresses are stored in lower case, so one typed with capitals would otherwise be missed.
    const known = own(marketingContacts).find({ email: draft.email.toLowerCase() });
    // Comes before the general case, so that the answer gives the refusal as the reason.
    if (known?.consentStatus === "unsubscribed")
      throw invalidField("email", "Cette personne s’est désabonnée : elle ne peut pas être ajoutée de nouveau.");
    if (known) throw invalidField("email", "Un contact utilise déjà cette adresse.");
    // Must come before the save: an unknown partner then leaves no contact behind.
    if (draft.partenaireId !== null) own(partners).require(draft.partenaireId, "Ce partenaire n’existe pas.");
    const contacts = saveContacts(own, [draft]);
    // Only here: an import or a synchronisation brings in people who have long been customers.
    announceNewContacts(own, contacts);
    return { contactId: contacts[0]?.contactId };
  });

  post("/api/marketing/contacts-import", mayCreate, ({ own, body }): ContactImportResult => {
    const { csv, consentSource } = parseInput(contactImportSchema, body);
    const { contacts, unknownColumns } = readContactsCsv(csv, consentSource, countryOf(own));
    // Counts rows, not people: two rows with one address make one contact and count as 2.
    return { importedRows: saveContacts(own, contacts).length, unknownColumns };
  });

  // An archived customer may be listed as unsubscribed and still be exported as opt_in, since the
  // stored value is written.
  get("/api/marketing/contacts-export", mayRead, ({ own, reply }) =>
    reply.type("text/csv; charset=utf-8").send(writeContactsCsv(own(marketingContacts).all())),
  );
};

/**
 * One object serves every contact without activity, so it must be copied and not changed.
 */
const noActivity = { sentCount: 0, openCount: 0, clickCount: 0 };

/** The newest first, each with what the log says of it. */
const listContacts = (own: Own): MarketingContact[] => {
  const activity = new Map<number | null, typeof noActivity>();
  // One pass over the log, so that each contact then finds its figures by id. An e-mail counts as
  // opened once at most: two sent, of which one was opened, give 2, 1 and 0. Those whose recipient
  // has no contact gather under null, which no contact reads.
  for (const { recipient, openedAt, clickedAt } of own(marketingEmails).where({ status: "sent" })) {
    const { contactId } = recipient;
    const { sentCount, openCount, clickCount } = activity.get(contactId) ?? noActivity;
    activity.set(contactId, {
      sentCount: sentCount + 1,
      openCount: openCount + (openedAt ? 1 : 0),
      clickCount: clickCount + (clickedAt ? 1 : 0),
    });
  }
  // Made once for the whole list, as it reads the refusals and the partners each time it is built.
  const isExcluded = exclusionsOf(own);
  return own(marketingContacts)
    .all()
    .reverse()
    .map((contact) => {
      const { contactId, email, firstName, lastName, societe } = contact;
      return {
        contactId,
        email,
        fullName: `${firstName} ${lastName}`.trim() || societe || email,
        societe: societe || null,
        // What a campaign does, whatever the contact once accepted.
        consentStatus: isExcluded(contact) ? "unsubscribed" : "opt_in",
        ...(activity.get(contactId) ?? noActivity),
      };
    });
};
