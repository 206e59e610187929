/*
 * Answers the audit route: a workspace's entries are filtered by module, searched, cut into a
 * page, and only then completed with their actor's details.
 */
import { membres, personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { auditEntries, type StoredAuditEntry } from "@platform/core/audit";
import { pageOf } from "@platform/core/http/paging";
import type { Own } from "@platform/core/own";
import { espaceScopeWith } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import type { AuditEntry } from "@/core/records/espace";
import { searchRows } from "@/core/values/searchRows";

/** The history of a workspace, newest first. */
export const espaceAudit: Area = ({ get }) =>
  get("/espaces/audit", espaceScopeWith("espace.audit.read"), ({ store, own, query }) => {
    // An entry without a module is filed under "espace", so that filter finds it.
    const entries = own(auditEntries)
      .where(({ codeModule }) => !query.module || (codeModule ?? "espace") === query.module)
      .reverse();
    // The actor's name isn't stored in the entry, so it is looked up here to be searchable.
    const found = searchRows(entries, query.search, (entry) => [
      entry.action,
      entry.entityType,
      actorName(store, entry),
    ]);
    return pageOf(found, query, 100).items.map((entry) => withActor(store, own, entry));
  });

const actorName = (store: Store, { utilisateurId }: StoredAuditEntry) => {
  const actor = store(utilisateurs).get(utilisateurId);
  return actor ? personName(actor) : "Brevantil";
};

const withActor = (store: Store, own: Own, entry: StoredAuditEntry): AuditEntry => {
  const actor = store(utilisateurs).get(entry.utilisateurId);
  // Name, photo and role are those of today, not of the time of the action. The role is null for
  // someone without a membership here.
  return {
    ...entry,
    actorDisplayName: actorName(store, entry),
    actorEmail: actor?.email ?? null,
    actorAvatarUrl: actor?.photo ?? null,
    actorVerified: actor?.verified ?? false,
    actorRole: (actor && own(membres).find({ utilisateurId: actor.utilisateurId })?.role) ?? null,
  };
};
