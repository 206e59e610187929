/*
 * Lists, reads, creates and changes CRM contacts, and changes their qualification on its own. An
 * incoming contact is split into a partner and a CRM profile, which are stored separately, while
 * the contacts read back carry the fields of both. Both kinds of change put the new revision in
 * the profile, so either makes a form opened earlier out of date. Answers that carry a contact go
 * through toCrmPartner, which adds its assignee's name and the amount of its open opportunities.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { crmPartnerInputSchema } from "@/business/partenaires/records/crmPartner";
import { searchPartners } from "@/business/references/records/partner";
import { parseInput } from "@/core/records/inputs";
import { sumAmounts } from "@/core/values/amounts";
import { type CrmPartner, contactsPageSize, crmQualificationInputSchema } from "@/modules/crm/records/contact";
import { revision } from "@/modules/crm/records/fields";
import { isClosedStage } from "@/modules/crm/records/opportunity";
import { crmPartnerListQuerySchema } from "@/modules/crm/records/recordQuery";
import { updateDraftsOf } from "../../business/commercial/updateDraftsOf";
import { foldText } from "../../business/import/checkSheet";
import { byName, checkPartnerPhoto, partners } from "../../business/partenaires/partnerRecords";
import { toAssignment } from "../members";
import { nextRevision } from "../revisions";
import { mayChange, mayCreate, mayRead } from "../scopes";
import { opportunities } from "../suivi/suiviRecords";
import { addContact, allContacts, type Contact, changeProfile, requireContact, splitContact } from "./contactRecords";
import { interlocutors } from "./interlocutors";

/**
 * Being strict, it refuses a body with any key besides the fields of a creation and the revision.
 */
const updateSchema = v.strictObject({ ...crmPartnerInputSchema.entries, revision });

export const contactRoutes: Area = ({ get, post, patch }) => {
  get("/api/crm/partners", mayRead, ({ own, store, query }) => {
    const { search, type, tag, leadSource, ...page } = parseInput(crmPartnerListQuerySchema, query);
    // The page is cut after filtering and sorting, so the offset counts matches: with 500 of them,
    // an offset of 450 gives the last 50. toCrmPartner comes after the cut because it goes through
    // the opportunities again for each contact.
    const { offset = 0, limit = contactsPageSize } = page;
    return searchContacts(own, search)
      .filter((contact) => !type || contact.type === type)
      .filter((contact) => !tag || contact.tags.some((one) => foldText(one) === foldText(tag)))
      .filter((contact) => !leadSource || foldText(contact.leadSource ?? "").includes(foldText(leadSource)))
      .sort(byName)
      .slice(offset, offset + limit)
      .map((contact) => toCrmPartner(own, store, contact));
  });

  get("/api/crm/partners/:id", mayRead, ({ own, store, params }) =>
    toCrmPartner(own, store, requireContact(own, params.id)),
  );

  post("/api/crm/partners", mayCreate, ({ own, store, body }) => {
    const { partner, profile } = splitContact(parseInput(crmPartnerInputSchema, body));
    checkPartnerPhoto(store, partner.photoProfil);
    return toCrmPartner(own, store, addContact(own, partner, profile));
  });

  patch("/api/crm/partners/:id", mayChange, ({ own, store, params, body }) => {
    const before = requireContact(own, params.id);
    const { partner, profile } = splitContact(parseInput(updateSchema, body));
    // Computed before the first write: a stale revision throws here, while neither the partner nor
    // the profile has changed. The photo is checked ahead of the writes for the same reason.
    const changes = { ...profile, revision: nextRevision(before, body) };
    checkPartnerPhoto(store, partner.photoProfil);
    // Only the step from active to inactive sets the date, so saving an already inactive contact
    // again keeps the first one.
    const archivedAt = before.actif && !partner.actif ? now() : before.archivedAt;
    // The partner is written first, because its drafts are updated from the changed record.
    updateDraftsOf(own, own(partners).change(before.id, { ...partner, archivedAt }));
    return toCrmPartner(own, store, changeProfile(own, before.id, changes));
  });

  patch("/api/crm/partners/:id/qualification", mayChange, ({ own, params, body }) => {
    const before = requireContact(own, params.id);
    const { leadSource, tags } = parseInput(crmQualificationInputSchema, body);
    // A tag sent twice is kept once, at its first place. The comparison is exact here, so "VIP"
    // and "vip" would remain two tags.
    changeProfile(own, before.id, { leadSource, tags: [...new Set(tags)], revision: nextRevision(before, body) });
    return { saved: true };
  });
};

/** By the contact’s own details, or by those of its interlocutors. */
const searchContacts = (own: Own, search: string | undefined) => {
  const contacts = allContacts(own);
  // Each interlocutor becomes two entries shaped like partners, one for the telephone and one for
  // the mobile, since a partner has a single number to search. They keep the company's id but take
  // the person's name and address, with the company's name as societe, so a match on a person
  // leads back to the company.
  const people = own(interlocutors)
    .all()
    .flatMap(({ partnerId, name, email, telephone, mobile }) => {
      const company = own(partners).require(partnerId);
      return [telephone, mobile].map((number) => ({
        ...company,
        name,
        societe: company.name,
        email,
        telephone: number,
      }));
    });
  const byId = new Map(contacts.map((contact) => [contact.id, contact]));
  // A contact may match by itself and through several people or numbers; the set keeps its id
  // once. The ids then lead back to the real contacts, so that the entries made up for the search
  // never reach the answer.
  const found = new Set([...searchPartners(contacts, search), ...searchPartners(people, search)].map(({ id }) => id));
  return [...found].flatMap((id) => byId.get(id) ?? []);
};

const toCrmPartner = (own: Own, store: Store, contact: Contact): CrmPartner => {
  // Won or lost opportunities don't count here: the amount is what is still in play with this
  // contact.
  const open = own(opportunities).where(({ partnerId, stage }) => partnerId === contact.id && !isClosedStage(stage));
  return {
    ...contact,
    ...toAssignment(store, contact.assigneA),
    opportunityAmount: sumAmounts(open.map(({ expectedAmount }) => expectedAmount)),
  };
};
