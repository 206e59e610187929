import type { Membre } from "@platform/core/accounts";
import { isGranted } from "@platform/core/auth/rolePermissions";
import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { EspaceInvitation } from "@/core/records/espace";

/** What is kept of an invitation; the rest belongs to the workspace and to the invited person. */
export type StoredInvitation = Omit<EspaceInvitation, "verified" | "nomEspace" | "logoUrl" | "accountExists">;
export const invitationRecords = collection<StoredInvitation>()("invitations", "espaceInvitationId");

/** For a member who was changed: one who was removed could come back through an invitation of their own. */
export const revokeUnlessMayInvite = (own: Own, { utilisateurId, status, role }: Membre) => {
  if (status === "active" && isGranted(role, "espace.invitations.manage")) return;
  const open = own(invitationRecords).where({ inviteParUtilisateurId: utilisateurId, status: "pending" });
  for (const { espaceInvitationId } of open)
    own(invitationRecords).change(espaceInvitationId, { status: "revoked", dateModification: now() });
};
