/*
 * Lists a workspace's members and changes the role or status of one of them. It also holds the
 * steps shared with invitations and ownership transfer: joinEspace writes a membership,
 * announceMembre tells the screens concerned, and toEspaceMember completes the record with the
 * account's details. After a change, the order is to store it, revoke the invitations the person
 * may no longer stand behind, cut the live connection if they are not active, then announce and
 * audit.
 */
import { type Membre, membres as membreRecords, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { choice } from "@platform/core/http/inputs";
import type { Own } from "@platform/core/own";
import type { Realtime } from "@platform/core/realtime";
import { Refusal } from "@platform/core/refusal";
import { espaceScopeWith } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { type EspaceMember, espaceMemberStatuses, invitableEspaceRoles } from "@/core/records/espace";
import { parseInput } from "@/core/records/inputs";
import { conversations } from "../../messaging/messagesThreads";
import { revokeUnlessMayInvite } from "./invitationRecords";

const roleInput = v.object({ role: choice(invitableEspaceRoles) });
const statusInput = v.object({ status: choice(espaceMemberStatuses) });
/**
 * One request changes either the role or the status. A body holding both is read as a role change,
 * since the presence of role decides. Object() turns a null or missing body into an object, so
 * that the in test does not throw and the status schema refuses it.
 */
const changesInput = v.lazy((body) => ("role" in Object(body) ? roleInput : statusInput));

/** Who works in a workspace, and as what. */
export const membres: Area = ({ get, patch }) => {
  get("/espaces/membres", espaceScopeWith("espace.members.read"), ({ store, own }) =>
    own(membreRecords)
      .all()
      .map((membre) => toEspaceMember(store, membre)),
  );

  patch("/espaces/membres/:id", espaceScopeWith("espace.members.manage"), (context) => {
    const { store, own, realtime, params, body } = context;
    const before = own(membreRecords).require(
      params.id,
      "Cette personne n’est pas membre de l’espace.",
      "memberNotFound",
    );
    // Owners are out of reach of this route, which is why neither their role nor their status can
    // be changed here.
    if (before.role === "proprietaire")
      throw new Refusal(409, "invalidState", "Un propriétaire garde son accès. Transférez d’abord la propriété.");
    // Coming back goes through an invitation, so that the person agrees to it; setting the status
    // to active here would skip that step.
    if (before.status === "removed")
      throw new Refusal(409, "invalidState", "Cette personne a quitté l’espace. Invitez-la pour qu’elle revienne.");
    const changes = parseInput(changesInput, body);
    const membre = own(membreRecords).change(before.espaceMembreId, { ...changes, dateModification: now() });
    // Needs the record as changed, because it judges the new role and status.
    revokeUnlessMayInvite(own, membre);

    // Covers suspension as well as removal. Every conversation of the workspace is passed, whether
    // or not the person took part in it.
    if (membre.status !== "active") {
      const { espaceId } = own;
      const left = store(conversations).where({ espaceId });
      realtime.leaveEspace(
        membre.utilisateurId,
        espaceId,
        left.map(({ conversationId }) => conversationId),
      );
    }
    announceMembre(realtime, membre);
    const member = toEspaceMember(store, membre);
    recordAudit(context, {
      action: "Membre modifié",
      entityType: "membre",
      entityId: membre.espaceMembreId,
      oldValues: { role: before.role, status: before.status },
      newValues: { role: membre.role, status: membre.status },
      metadata: { email: member.email },
    });
    return member;
  });
};

/** The person's rights follow on all their screens, and the workspace's lists on everybody's. */
export const announceMembre = (realtime: Realtime, { espaceId, utilisateurId }: Membre) => {
  // Addressed to the person rather than to the workspace, so it also concerns somebody who has
  // just been removed from it.
  realtime.toUser(utilisateurId, "session:update", { utilisateurId });
  realtime.toEspace(espaceId, "espace:updated", { espaceId });
};

export const toEspaceMember = (store: Store, membre: Membre): EspaceMember => {
  const { verified, email, nom, prenom, photo } = store(utilisateurs).require(
    membre.utilisateurId,
    "Ce compte n’existe plus.",
  );
  return { ...membre, verified, email, nom, prenom, photo };
};

/** A person joins a workspace; somebody who left it comes back to the same place. */
export const joinEspace = (own: Own, { utilisateurId, role }: Pick<Membre, "utilisateurId" | "role">, at = now()) => {
  // Looks for a membership in any status and reuses it, which keeps its espaceMembreId and
  // dateCreation while role and joinedAt are replaced. An active member would have their role
  // overwritten too, so callers must first check for membership, as accept does.
  const former = own(membreRecords).find({ utilisateurId });
  const changes = { role, status: "active" as const, joinedAt: at, dateModification: at };
  return former
    ? own(membreRecords).change(former.espaceMembreId, changes)
    : own(membreRecords).add({ ...changes, utilisateurId, dateCreation: at });
};
