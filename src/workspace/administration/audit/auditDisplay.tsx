import type { AuditEntry } from "@/core/records/espace";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { espaceRoleLabel } from "../espaceLabels";
import { Person } from "../Person";

/** Who did it. */
export const AuditActor = ({ entry, size }: { entry: AuditEntry; size: number }) => {
  const { utilisateurId, actorDisplayName, actorAvatarUrl, actorVerified, actorEmail, actorRole } = entry;
  const avatar = { name: actorDisplayName, photoProfil: actorAvatarUrl, utilisateurId };
  return (
    <Person avatar={avatar} verified={actorVerified} size={size}>
      <p>{[actorEmail, actorRole && espaceRoleLabel(actorRole)].filter(Boolean).join(" · ")}</p>
    </Person>
  );
};

/** What an operation was about. A key, such as a module's, is no number. */
export const entityOf = ({ entityType, entityId }: Pick<AuditEntry, "entityType" | "entityId">) =>
  /^\d+$/.test(entityId) ? `${entityType} n°${entityId}` : entityType;

/** Names the module of an operation; null is the workspace itself. */
export const useModuleName = () => {
  const { modules } = useEntitlements();
  return (code: ModuleKey | null) =>
    code === null ? "Espace" : (modules.find(({ codeModule }) => codeModule === code)?.nomModule ?? code);
};
