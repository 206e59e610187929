/*
 * Decides who may do what at the service desk. Two things count: the system roles on the account
 * and the agent record kept here, whose granted list holds the actual permissions. The scopes
 * first let userScope identify the caller, then check these rights and refuse with a 403, so a
 * route behind them starts with an admitted user.
 */
import type { Utilisateur } from "@platform/core/accounts";
import { Refusal } from "@platform/core/refusal";
import { type Scope, type UserCaller, userScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import {
  type ServiceClientPermissionKey,
  type ServiceClientRole,
  type ServiceClientStaffMember,
  type StaffStatus,
  serviceClientPermissionKeys,
  serviceClientRoles,
} from "@/messaging/records/serviceClient";

/** Somebody who works at the platform's service desk. */
export type Agent = {
  utilisateurId: number;
  staffStatus: StaffStatus;
  /**
   * The list that is checked on each request. It is stored, so a later change of roles doesn't
   * alter it by itself.
   */
  granted: ServiceClientPermissionKey[];
  invitation: ServiceClientStaffMember["invitation"];
};
export const agents = collection<Agent>()("deskAgents", "utilisateurId");

/**
 * Keeps the order of serviceClientRoles and drops system roles that have nothing to do with the
 * desk.
 */
export const deskRolesOf = ({ systemRoles }: Utilisateur): ServiceClientRole[] =>
  serviceClientRoles.filter((role) => systemRoles.includes(role));

/** What a role may do as long as nobody has decided otherwise: only supervisors hand out and manage requests. */
export const permissionsOfRoles = (roles: ServiceClientRole[]) =>
  serviceClientPermissionKeys.filter(
    (key) => roles.includes("serviceClientSuperviseur") || (roles.length > 0 && !/\.(assign|manage)$/.test(key)),
  );

/**
 * A systemAdmin holds each permission without needing an agent record. Anybody else needs an
 * active one: a missing or inactive record gives an empty list, whatever the roles say.
 */
export const deskPermissionsOf = (store: Store, { utilisateurId, systemRoles }: Utilisateur) => {
  if (systemRoles.includes("systemAdmin")) return [...serviceClientPermissionKeys];
  const agent = store(agents).get(utilisateurId);
  return agent?.staffStatus === "active" ? agent.granted : [];
};

export const requireDeskPermission = (store: Store, utilisateur: Utilisateur, key: ServiceClientPermissionKey) => {
  if (!deskPermissionsOf(store, utilisateur).includes(key))
    throw new Refusal(403, "permissionDenied", "Votre accès au Service client ne permet pas cette action.");
};

/**
 * The access key ends in neither .assign nor .manage, so permissionsOfRoles doesn't withhold it
 * from anyone with a desk role. Routes still have to check the finer permission for the mailbox
 * they touch.
 */
export const deskScope: Scope<UserCaller> = (request, services) => {
  const caller = userScope(request, services);
  requireDeskPermission(services.store, caller.utilisateur, "messages.serviceClient.access");
  return caller;
};

/** Those who decide who works at the desk. */
export const deskAdministrationScope: Scope<UserCaller> = (request, services) => {
  const caller = userScope(request, services);
  const { utilisateurId, systemRoles } = caller.utilisateur;
  // The role isn't enough: a supervisor whose agent record is no longer active loses this right
  // too.
  const isSupervisor =
    systemRoles.includes("serviceClientSuperviseur") &&
    services.store(agents).get(utilisateurId)?.staffStatus === "active";
  if (!isSupervisor && !systemRoles.includes("systemAdmin"))
    throw new Refusal(403, "systemRoleRequired", "Cette page est réservée aux responsables du Service client.");
  return caller;
};
