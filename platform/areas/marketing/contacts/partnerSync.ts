/*
 * Copies partners into contacts on request and gathers them in one static audience. The route
 * validates the input, checks that the integration is on, and only then writes. The number that it
 * answers with is of people who can receive e-mails, so it can be lower than the number of
 * members.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { contactEmail, type PartnerSync, partnerSyncSchema } from "@/modules/marketing/records/contact";
import { partners } from "../../business/partenaires/partnerRecords";
import { isIntegrationActive } from "../../workspace/modules/espaceModules";
import { mayCreate } from "../scopes";
import { audiences, marketingContacts, recipientsOf, toContactDraft } from "./contactRecords";
import { saveContacts } from "./saveContacts";

export const partnerSyncRoutes: Area = ({ post }) => {
  post("/api/marketing/integrations/partners/synchronize", mayCreate, ({ own, body }) => {
    const input = parseInput(partnerSyncSchema, body);
    if (!isIntegrationActive(own, "partnersToMarketing"))
      throw new Refusal(409, "invalidState", "Activez l’intégration Partenaires pour synchroniser vos partenaires.");
    const { audienceId } = synchronizePartners(own, input);
    return { synchronizedContacts: recipientsOf(own, audienceId).length };
  });
};

/** Copies the active partners that have an address, and makes them the members of one audience. */
const synchronizePartners = (own: Own, { audienceName, partnerTypes }: PartnerSync) => {
  // A partner who unsubscribed stays out under a new address too.
  const refusing = own(marketingContacts).where({ consentStatus: "unsubscribed" });
  // Contacts without a partner put null in this set, which matches no partner’s id.
  const refusingIds = new Set(refusing.map(({ partenaireId }) => partenaireId));
  const drafts = own(partners)
    .where(({ id, actif, type }) => actif && partnerTypes.includes(type) && !refusingIds.has(id))
    .map(toContactDraft)
    .filter(({ email }) => v.is(contactEmail, email));
  // The drafts all say opt_in, but saving returns the stored contact, which may have refused under
  // that address without being linked to this partner.
  const members = saveContacts(own, drafts).filter(({ consentStatus }) => consentStatus === "opt_in");
  // Two partners with one address give the same contact twice.
  const contactIds = [...new Set(members.map(({ contactId }) => contactId))];

  // The flag is part of the search, so an audience made by hand under the same name is left alone.
  const identity = { name: audienceName, isSynchronized: true };
  const audience = own(audiences).find(identity);
  // Replaces the whole list: a partner archived since the last run is no longer a member, unless
  // an active one shares the address.
  if (audience) return own(audiences).change(audience.audienceId, { contactIds });
  return own(audiences).add({ ...identity, description: null, audienceType: "static", contactIds });
};
