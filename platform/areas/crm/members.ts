import { membres, personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { isGranted } from "@platform/core/auth/rolePermissions";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import type { CrmAssignment, CrmMember } from "@/modules/crm/records/member";
import { mayRead } from "./scopes";

export const memberRoutes: Area = ({ get }) => {
  get("/api/crm/members", mayRead, ({ own, store }) =>
    listAssignees(own).map(({ utilisateurId, status }): CrmMember => {
      const { prenom, nom, email, photo } = store(utilisateurs).require(utilisateurId);
      return { utilisateurId, prenom, nom, email, photo, status };
    }),
  );
};

/** The members who can be in charge of a record. One who may only read the CRM, or not open it, could do nothing with it. */
export const listAssignees = (own: Own) =>
  own(membres)
    .where({ status: "active" })
    .filter(({ role }) => isGranted(role, "crm.update"));

/** A record may stay with a member who has lost the CRM since, but not go to one. */
export const checkAssignee = (own: Own, utilisateurId: number | null, before?: number | null, field = "assigneA") => {
  if (
    utilisateurId &&
    utilisateurId !== before &&
    !listAssignees(own).some((one) => one.utilisateurId === utilisateurId)
  )
    throw invalidField(field, "Choisissez un membre actif qui peut modifier le CRM.");
};

export const toAssignment = (store: Store, assigneA: number | null): CrmAssignment => {
  const person = store(utilisateurs).get(assigneA);
  return { assigneA, assigneeName: person ? personName(person) : null };
};
