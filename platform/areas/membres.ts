import { type EspaceMember, espaceMemberStatuses, invitableEspaceRoles } from "@/core/records/espace";
import { type Membre, membres as membreRecords, utilisateurs } from "../core/accounts";
import type { Area } from "../core/area";
import { recordAudit } from "../core/audit";
import { choice } from "../core/form";
import { orRefuse, Refusal } from "../core/refusal";
import { espaceScopeWith } from "../core/scopes";
import type { Store } from "../core/store";
import { now } from "../core/time";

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
    if (before.role === "proprietaire" || before.status === "removed")
      throw new Refusal(409, "invalidState", "Le rôle et l’accès de cette personne ne peuvent pas être modifiés ici.");
    const changes =
      "role" in body
        ? { role: choice(body, "role", invitableEspaceRoles) }
        : { status: choice(body, "status", espaceMemberStatuses) };
    const membre = store(membreRecords).change(before.espaceMembreId, { ...changes, dateModification: now() });

    if (membre.status !== "active") realtime.leaveEspace(membre.utilisateurId, espace.espaceId);
    realtime.toUser(membre.utilisateurId, "session:update", { utilisateurId: membre.utilisateurId });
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
