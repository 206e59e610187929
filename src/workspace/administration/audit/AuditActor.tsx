import type { AuditEntry } from "@/core/records/espace";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { espaceRoleLabel } from "../espaceLabels";

/** Who did it. */
export const AuditActor = ({ entry, size }: { entry: AuditEntry; size: number }) => {
  const { utilisateurId, actorDisplayName, actorAvatarUrl, actorVerified, actorEmail, actorRole } = entry;
  return (
    <div className="flex items-center gap-3">
      <AvatarWithStatus
        name={actorDisplayName}
        photoProfil={actorAvatarUrl}
        utilisateurId={utilisateurId}
        size={size}
        showStatus
      />
      <div className="min-w-0">
        <VerifiedIdentityName name={actorDisplayName} verified={actorVerified} identityType="utilisateur" />
        <p className="wrap-anywhere font-normal text-muted text-sm">{actorEmail}</p>
        <p className="font-normal text-muted text-sm">{actorRole && espaceRoleLabel(actorRole)}</p>
      </div>
    </div>
  );
};
