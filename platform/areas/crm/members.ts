import { membres, personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import type { CrmAssignment, CrmMember } from "@/modules/crm/records/member";
import { mayRead } from "./scopes";

export const memberRoutes: Area = ({ get }) => {
  get("/api/crm/members", mayRead, ({ own, store }) =>
    own(membres)
      .where({ status: "active" })
      .map(({ utilisateurId, status }): CrmMember => {
        const { prenom, nom, email, photo } = store(utilisateurs).require(utilisateurId);
        return { utilisateurId, prenom, nom, email, photo, status };
      }),
  );
};

/** A record may stay with a member who has left since, but not go to one. */
export const checkAssignee = (own: Own, utilisateurId: number | null, before?: number | null, field = "assigneA") => {
  if (utilisateurId && utilisateurId !== before && !own(membres).find({ utilisateurId, status: "active" }))
    throw invalidField(field, "Choisissez un membre actif de votre espace.");
};

export const toAssignment = (store: Store, assigneA: number | null): CrmAssignment => {
  const person = store(utilisateurs).get(assigneA);
  return { assigneA, assigneeName: person ? personName(person) : null };
};
