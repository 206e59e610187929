import type { FastifyRequest } from "fastify";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { parseId } from "@/core/records/parseId";
import { askManager } from "@/core/values/askManager";
import { espaces, type Membre, membres, type StoredEspace, type Utilisateur } from "./accounts";
import { isGranted } from "./auth/rolePermissions";
import type { StoredSession } from "./auth/sessions";
import { isModuleActive, refuseMaintenance } from "./modules";
import { type Own, ownedBy } from "./own";
import { Refusal } from "./refusal";
import type { Services } from "./services";

/** A route's access check. It throws a `Refusal`, or returns the caller, which is added to the route's context. */
export type Scope<Caller extends object> = (request: FastifyRequest, services: Services) => Caller;

export type UserCaller = { utilisateur: Utilisateur; session: StoredSession };
export type EspaceCaller = UserCaller & { espace: StoredEspace; membre: Membre; own: Own };

export const bearerToken = (request: FastifyRequest) =>
  request.headers.authorization?.match(/^Bearer (.+)$/)?.[1] ?? null;

export const publicScope: Scope<object> = () => ({});

export const userScope: Scope<UserCaller> = (request, { sessions }) => sessions.requireUser(bearerToken(request));

/** An active member of the workspace that the header names. */
export const espaceScope: Scope<EspaceCaller> = (request, services) => {
  const caller = userScope(request, services);
  const espaceId = parseId(request.headers["x-espace-id"]?.toString());
  if (!espaceId) throw new Refusal(400, "espaceContextRequired", "Choisissez un espace pour continuer.");
  const espace = services.store(espaces).require(espaceId, "Cet espace n’existe pas.", "espaceNotFound");
  const own = ownedBy(services.store, espaceId);
  const membre = own(membres).find({ utilisateurId: caller.utilisateur.utilisateurId, status: "active" });
  if (!membre) throw new Refusal(403, "espaceAccessDenied", "Vous n’avez pas accès à cet espace.");
  return { ...caller, espace, membre, own };
};

/** A member whose role carries the permission. */
export const espaceScopeWith =
  (...permissions: EspacePermissionKey[]): Scope<EspaceCaller> =>
  (request, services) => {
    const caller = espaceScope(request, services);
    const refused = permissions.find((permission) => !isGranted(caller.membre.role, permission));
    if (refused) throw new Refusal(403, "permissionDenied", `Votre rôle ne permet pas cette action. ${askManager}`);
    return caller;
  };

/** A member of a workspace that uses the module, with the given permissions. */
export const moduleScope =
  (moduleKey: ModuleKey, ...permissions: EspacePermissionKey[]): Scope<EspaceCaller> =>
  (request, services) => {
    refuseMaintenance(services.store, moduleKey);
    const caller = espaceScopeWith(...permissions)(request, services);
    if (!isModuleActive(caller.own, moduleKey))
      throw new Refusal(403, "moduleAccessDenied", "Ce module n’est pas activé dans votre espace.");
    return caller;
  };
