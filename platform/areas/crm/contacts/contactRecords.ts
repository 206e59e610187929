import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import {
  type BusinessPartner,
  type PartnerCreatePayload,
  partnerCreateSchema,
} from "@/business/references/records/partner";
import type { CrmPartner } from "@/modules/crm/records/contact";
import { addPartner, type PartnerDraft, partners, type StoredPartner } from "../../business/partenaires/partnerRecords";
import { runAutomationRules } from "../capture/automationRules";
import { checkAssignee } from "../members";
import { firstRevision } from "../revisions";

/** What the CRM adds to a shared partner. */
type Profile = Omit<CrmPartner, keyof BusinessPartner | "assigneeName" | "opportunityAmount">;

/** Under the partner’s id. A partner that another module created has none until the CRM changes it. */
const profiles = collection<Profile & { id: number; espaceId: number }>()("crmProfiles", "id");

export type Contact = StoredPartner & Profile;

const defaultProfile = ({ type, actif }: StoredPartner): Profile => {
  const activeStatus = type === "prospect" ? "new" : "active";
  return {
    status: actif ? activeStatus : "inactive",
    assigneA: null,
    notes: null,
    leadSource: null,
    tags: [],
    customFields: {},
    revision: firstRevision,
  };
};

const withProfile = (own: Own, partner: StoredPartner): Contact => ({
  ...partner,
  ...(own(profiles).get(partner.id) ?? defaultProfile(partner)),
});

/** Tells the fields of the shared partner from those that the CRM adds. An imported row has only some of them. */
export const splitContact = <Input extends object>(input: Input) => {
  const fieldsOf = (isShared: boolean) =>
    Object.fromEntries(
      Object.entries(input).filter(([key]) => Object.hasOwn(partnerCreateSchema.entries, key) === isShared),
    );
  return {
    partner: fieldsOf(true) as Pick<Input, keyof Input & keyof PartnerCreatePayload>,
    profile: fieldsOf(false) as Omit<Input, keyof PartnerCreatePayload>,
  };
};

export const allContacts = (own: Own) =>
  own(partners)
    .all()
    .map((partner) => withProfile(own, partner));

export const requireContact = (own: Own, id: number | string | undefined) =>
  withProfile(own, own(partners).require(id, "Ce contact n’existe pas."));

export const changeProfile = (own: Own, id: number, changes: Partial<Profile>) => {
  const before = own(profiles).get(id) ?? own(profiles).add({ id, ...defaultProfile(own(partners).require(id)) });
  checkAssignee(own, changes.assigneA ?? null, before.assigneA);
  own(profiles).change(id, changes);
  return requireContact(own, id);
};

/** For people who have long been known: it sets no automatic follow-up off. */
export const importContact = (own: Own, partner: PartnerDraft, profile: Partial<Profile> = {}) =>
  changeProfile(own, addPartner(own, partner).id, profile);

export const addContact = (own: Own, partner: PartnerDraft, profile: Partial<Profile> = {}) => {
  const contact = importContact(own, partner, profile);
  if (contact.type === "prospect")
    runAutomationRules(own, "lead_created", { partnerId: contact.id, opportunityId: null, assigneA: contact.assigneA });
  return contact;
};
