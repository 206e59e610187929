import type { AuditEntry } from "@/core/records/espace";
import { espaceRoleLabel } from "../espaceLabels";
import { Person } from "../Person";

/** Who did it. */
export const AuditActor = ({ entry, size }: { entry: AuditEntry; size: number }) => {
  const { utilisateurId, actorDisplayName, actorAvatarUrl, actorVerified, actorEmail, actorRole } = entry;
  const avatar = { name: actorDisplayName, photoProfil: actorAvatarUrl, utilisateurId };
  return (
    <Person avatar={avatar} verified={actorVerified} size={size}>
      <p>{actorEmail}</p>
      <p>{actorRole && espaceRoleLabel(actorRole)}</p>
    </Person>
  );
};
