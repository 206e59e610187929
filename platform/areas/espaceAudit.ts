/*
 * Lists the audit entries of one workspace, filtered by module and by a search text, one page at a
 * time. Each entry is joined with its actor before the search, because the search also looks at
 * the actor's name. The page is cut last, so offset and limit count matching entries.
 */
import type { AuditEntry } from "@/core/records/espace";
import { membres, personName, utilisateurs } from "../core/accounts";
import type { Area } from "../core/area";
import { auditEntries, type StoredAuditEntry } from "../core/audit";
import { espaceScopeWith } from "../core/scopes";
import type { Store } from "../core/store";

/** The history of a workspace, newest first. */
export const espaceAudit: Area = ({ get }) =>
  get("/espaces/audit", espaceScopeWith("espace.audit.read"), ({ store, espace: { espaceId }, query }) => {
    // With an offset of 100 and a limit of 50, the matches at positions 100 to 149 are returned.
    const offset = Number(query.offset ?? 0);
    // An empty search is contained in any text, so it lets all entries through.
    const wanted = (query.search ?? "").toLocaleLowerCase("fr");
    // An entry without a codeModule belongs to the module "espace". The reversal gives the newest
    // first as long as the store lists entries in the order they were added.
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

/**
 * An entry without a user, or whose user isn't found, is shown under the platform's name with no
 * e-mail, picture or role. The name and role are looked up at reading time, so they are today's,
 * not those held when the action took place.
 */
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
