/*
 * Lists audiences, the newest first, and creates them. A new one passes through addAudience, which
 * the demo data calls too, so the rules on members hold for both. Answers are built by toAudience,
 * whose count is of people who can be written to, not of stored ids.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { type AudienceInput, audienceInputSchema, type MarketingAudience } from "@/modules/marketing/records/audience";
import { mayCreate, mayRead } from "../scopes";
import { audiences, marketingContacts, recipientsOf, type StoredAudience } from "./contactRecords";

export const audienceRoutes: Area = ({ get, post }) => {
  get("/api/marketing/audiences", mayRead, ({ own }) =>
    own(audiences)
      .all()
      .reverse()
      .map((audience) => toAudience(own, audience)),
  );

  post("/api/marketing/audiences", mayCreate, ({ own, body }) => {
    // The filters must be valid but are then dropped, as a stored audience has no field for them.
    const { filters, ...input } = parseInput(audienceInputSchema, body);
    return toAudience(own, addAudience(own, input));
  });
};

export const addAudience = (own: Own, input: Omit<AudienceInput, "filters">) => {
  // Ids sent with a dynamic audience are discarded: recipientsOf starts from every contact for it.
  if (input.audienceType === "dynamic") return own(audiences).add({ ...input, contactIds: [] });
  // An id sent twice counts once: 4, 4, 7 becomes 4, 7.
  const contactIds = [...new Set(input.contactIds)];
  // Nothing adds members later.
  if (contactIds.length === 0)
    throw invalidField("audienceType", "Ajoutez d’abord des contacts, ou créez une audience dynamique.");
  // Each id is checked before the add, so an unknown one leaves no audience behind.
  for (const contactId of contactIds) own(marketingContacts).require(contactId, "Un de ces contacts n’existe pas.");
  return own(audiences).add({ ...input, contactIds });
};

const toAudience = (own: Own, { audienceId, name, description, audienceType }: StoredAudience): MarketingAudience => ({
  audienceId,
  name,
  description,
  audienceType,
  staticContacts: audienceType === "static" ? recipientsOf(own, audienceId).length : null,
  status: "active",
});
