import { membres, personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { auditEntries, type StoredAuditEntry } from "@platform/core/audit";
import { espaceScopeWith } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import type { AuditEntry } from "@/core/records/espace";

/** The history of a workspace, newest first. */
export const espaceAudit: Area = ({ get }) =>
  get("/espaces/audit", espaceScopeWith("espace.audit.read"), ({ store, espace: { espaceId }, query }) => {
    const offset = Number(query.offset ?? 0);
    const wanted = (query.search ?? "").toLocaleLowerCase("fr");
    return store(auditEntries)
      .where({ espaceId })
      .filter(({ codeModule }) => !query.module || (codeModule ?? "espace") === query.module)
      .reverse()
      .map((entry) => withActor(store, entry))
      .filter(({ action, entityType, actorDisplayName }) =>
        `${action} ${entityType} ${actorDisplayName}`.toLocaleLowerCase("fr").includes(wanted),
      )
      .slice(offset, offset + Number(query.limit ?? 100));
  });

const withActor = (store: Store, entry: StoredAuditEntry): AuditEntry => {
  const { espaceId, utilisateurId } = entry;
  const actor = utilisateurId === null ? undefined : store(utilisateurs).get(utilisateurId);
  return {
    ...entry,
    actorDisplayName: actor ? personName(actor) : "Brevantil",
    actorEmail: actor?.email ?? null,
    actorAvatarUrl: actor?.photo ?? null,
    actorVerified: actor?.verified ?? false,
    actorRole: (actor && store(membres).find({ espaceId, utilisateurId: actor.utilisateurId })?.role) ?? null,
  };
};
