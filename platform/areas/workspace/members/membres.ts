import { type Membre, membres as membreRecords, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { choice } from "@platform/core/form";
import type { Realtime } from "@platform/core/realtime";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { espaceScopeWith } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import { type EspaceMember, espaceMemberStatuses, invitableEspaceRoles } from "@/core/records/espace";

/** Who works in a workspace, and as what. */
export const membres: Area = ({ get, patch }) => {
  get("/espaces/membres", espaceScopeWith("espace.members.read"), ({ store, espace: { espaceId } }) =>
    store(membreRecords)
      .where({ espaceId })
      .map((membre) => toEspaceMember(store, membre)),
  );

  patch("/espaces/membres/:id", espaceScopeWith("espace.members.manage"), (context) => {
    const { store, espace, realtime, params, body } = context;
    const before = orRefuse(
      store(membreRecords).find({ espaceMembreId: Number(params.id), espaceId: espace.espaceId }),
      "Cette personne n’est pas membre de l’espace.",
      "memberNotFound",
    );
    if (before.role === "proprietaire")
      throw new Refusal(409, "invalidState", "Un propriétaire garde son accès. Transférez d’abord la propriété.");
    if (before.status === "removed")
      throw new Refusal(409, "invalidState", "Cette personne a quitté l’espace. Invitez-la pour qu’elle revienne.");
    const changes =
      "role" in body
        ? { role: choice(body, "role", invitableEspaceRoles) }
        : { status: choice(body, "status", espaceMemberStatuses) };
    const membre = store(membreRecords).change(before.espaceMembreId, { ...changes, dateModification: now() });

    if (membre.status !== "active") realtime.leaveEspace(membre.utilisateurId, espace.espaceId);
    announceMembre(realtime, membre);
    recordAudit(context, {
      action: "Membre modifié",
      entityType: "membre",
      entityId: membre.espaceMembreId,
      oldValues: { role: before.role, status: before.status },
      newValues: { role: membre.role, status: membre.status },
    });
    return toEspaceMember(store, membre);
  });
};

/** The person's rights follow on all their screens, and the workspace's lists on everybody's. */
export const announceMembre = (realtime: Realtime, { espaceId, utilisateurId }: Membre) => {
  realtime.toUser(utilisateurId, "session:update", { utilisateurId });
  realtime.toEspace(espaceId, "espace:updated", { espaceId });
};

export const toEspaceMember = (store: Store, membre: Membre): EspaceMember => {
  const { verified, email, nom, prenom, photo } = orRefuse(
    store(utilisateurs).get(membre.utilisateurId),
    "Ce compte n’existe plus.",
  );
  return { ...membre, verified, email, nom, prenom, photo };
};

/** A person joins a workspace; somebody who left it comes back to the same place. */
export const joinEspace = (
  store: Store,
  { espaceId, utilisateurId, role }: Pick<Membre, "espaceId" | "utilisateurId" | "role">,
  at = now(),
) => {
  const former = store(membreRecords).find({ espaceId, utilisateurId });
  const changes = { role, status: "active" as const, joinedAt: at, dateModification: at };
  return former
    ? store(membreRecords).change(former.espaceMembreId, changes)
    : store(membreRecords).add({ ...changes, espaceId, utilisateurId, dateCreation: at });
};
