/*
 * Lists, creates and changes the people one speaks to at a contact. Every route first requires the
 * contact in its path, then works on the interlocutors tied to it by partnerId. Adding or changing
 * a main interlocutor first takes that place from the present one, so a contact never ends up with
 * two.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import { parseInput } from "@/core/records/inputs";
import {
  type CrmInterlocutor,
  type CrmInterlocutorInput,
  crmInterlocutorInputSchema,
} from "@/modules/crm/records/contact";
import { byName } from "../../business/partenaires/partnerRecords";
import { createOnce } from "../createOnce";
import { firstRevision, nextRevision, revisionAfter } from "../revisions";
import { mayChange, mayCreate, mayRead } from "../scopes";
import { requireContact } from "./contactRecords";

export const interlocutors = collection<CrmInterlocutor & { espaceId: number }>()("crmInterlocutors", "id");

export const interlocutorRoutes: Area = ({ get, post, patch }) => {
  // The main interlocutor comes first, as true counts for 1 and the difference is taken in
  // reverse; the others follow by name.
  get("/api/crm/partners/:id/contacts", mayRead, ({ own, params }): CrmInterlocutor[] =>
    own(interlocutors)
      .where({ partnerId: requireContact(own, params.id).id })
      .sort((one, other) => Number(other.isPrimary) - Number(one.isPrimary) || byName(one, other))
      .map(({ espaceId, ...interlocutor }) => interlocutor),
  );

  post("/api/crm/partners/:id/contacts", mayCreate, (context) => {
    const { own, params, body } = context;
    const { id } = requireContact(own, params.id);
    const input = parseInput(crmInterlocutorInputSchema, body);
    // The contact and the input are checked on every attempt, but a repeated request gets the
    // first answer without adding anyone.
    return createOnce(context, () => addInterlocutor(own, id, input));
  });

  patch("/api/crm/partners/:id/contacts/:contactId", mayChange, ({ own, params, body }) => {
    const partnerId = requireContact(own, params.id).id;
    const found = own(interlocutors).get(params.contactId);
    // An interlocutor of another contact gets the same answer as one that doesn't exist.
    const before = orRefuse(found?.partnerId === partnerId ? found : null, "Cet interlocuteur n’existe pas.");
    const input = parseInput(crmInterlocutorInputSchema, body);
    // The revision is checked before anyone is demoted, so a refused change leaves the main place
    // alone. If this person already holds it, they are demoted and then restored by the change
    // below, which writes the revision computed here.
    const revision = nextRevision(before, body);
    if (input.isPrimary) demotePrimary(own, partnerId);
    own(interlocutors).change(before.id, { ...input, revision });
    return { saved: true };
  });
};

export const addInterlocutor = (own: Own, partnerId: number, input: CrmInterlocutorInput) => {
  if (input.isPrimary) demotePrimary(own, partnerId);
  return own(interlocutors).add({ ...input, partnerId, revision: firstRevision });
};

/** A contact has one main interlocutor at most. */
const demotePrimary = (own: Own, partnerId: number) => {
  const primary = own(interlocutors).find({ partnerId, isPrimary: true });
  // The new revision matters: a form opened while this person was the main one would otherwise
  // still be accepted, and could make them main again.
  if (primary) own(interlocutors).change(primary.id, { isPrimary: false, revision: revisionAfter(primary) });
};
