/*
 * Lets administrators add service desk staff, set their roles and permissions, and invite them by
 * e-mail; the invited person then chooses a password through public routes. Each member is two
 * records under one `utilisateurId`: the account, with its roles, and the desk's own record, with
 * status, granted permissions and latest invitation. Adding someone writes both before the
 * invitation is sent. Accepting it sets the password and turns the status from "invited" to
 * "active". The administration routes that change a member answer with a view rebuilt from the
 * stored records.
 */
import { addUtilisateur, findByEmail, personName, utilisateurs } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { hashPassword, newPassword } from "@platform/core/auth/passwords";
import { newSecret } from "@platform/core/auth/secrets";
import { sessions } from "@platform/core/auth/sessions";
import { ticketsOf } from "@platform/core/auth/tickets";
import { choice, emailAddress } from "@platform/core/http/inputs";
import { pageUrl } from "@platform/core/platformDomain";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { publicScope, userScope } from "@platform/core/scopes";
import type { RecordId, Store } from "@platform/core/store";
import { isPast, now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput, requiredText } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import {
  type ServiceClientAccess,
  type ServiceClientPermissionKey,
  type ServiceClientStaffMember,
  serviceClientPermissionKeys,
  serviceClientRoles,
} from "@/messaging/records/serviceClient";
import {
  agents,
  deskAdministrationScope,
  deskPermissionsOf,
  deskRolesOf,
  permissionsOfRoles,
} from "./serviceClientAgents";

const invitationDays = 7;
/**
 * The lifetime works out as 7 × 24 × 60 = 10,080 minutes, from the same constant that the e-mail's
 * text quotes in days.
 */
const invitationLinks = ticketsOf<{ utilisateurId: number }>("staffInvitation", invitationDays * 24 * 60);

const permissionDescriptions: Record<ServiceClientPermissionKey, string> = {
  "messages.serviceClient.access": "Ouvrir le Service client",
  "messages.support.read": "Lire les demandes de support",
  "messages.support.reply": "Répondre aux demandes de support",
  "messages.support.assign": "Attribuer les demandes de support",
  "messages.support.manage": "Gérer les demandes de support",
  "messages.support.internalNote": "Ajouter des notes internes au support",
  "messages.contact.read": "Lire les demandes de contact",
  "messages.contact.reply": "Répondre aux demandes de contact",
  "messages.contact.manage": "Gérer les demandes de contact",
  "messages.contact.internalNote": "Ajouter des notes internes aux contacts",
};

const staffPath = "/admin/systeme/service-client/utilisateurs";
const invitationsPath = "/api/messages/service-client/staff-invitations";

/**
 * Filtering the known roles by the given ones, rather than the reverse, drops duplicates and
 * always stores the roles in the order of `serviceClientRoles`.
 */
const rolesInput = v.pipe(
  v.array(choice(serviceClientRoles)),
  v.transform((roles) => serviceClientRoles.filter((role) => roles.includes(role))),
);
const staffInput = v.object({
  email: emailAddress,
  nom: requiredText(100),
  prenom: requiredText(100),
  roles: rolesInput,
});
/**
 * Leaving `permissions` out, or sending null, means "those that come with the roles"; an empty
 * list means none at all.
 */
const accessInput = v.object({
  roles: rolesInput,
  permissions: v.nullish(
    v.array(v.object({ permissionKey: choice(serviceClientPermissionKeys), granted: v.boolean() })),
  ),
});
/**
 * "invited" can't be set by hand: a member has that status only from their creation until it is
 * first changed.
 */
const statusInput = v.object({ staffStatus: choice(["active", "disabled"]) });
const acceptanceInput = v.object({ token: v.string(), motDePasse: newPassword });

/** Who works at the service desk, and what they may do there. */
export const serviceClientStaff: Area = ({ get, post, put }) => {
  get("/api/messages/service-client/access", userScope, ({ store, utilisateur }): ServiceClientAccess => {
    // Any signed-in user may ask this, desk member or not, so the answer lists each permission key
    // with true or false instead of refusing.
    const granted = deskPermissionsOf(store, utilisateur);
    return {
      utilisateurId: utilisateur.utilisateurId,
      systemAdmin: utilisateur.systemRoles.includes("systemAdmin"),
      roles: deskRolesOf(utilisateur),
      permissions: Object.fromEntries(
        serviceClientPermissionKeys.map((key) => [key, granted.includes(key)]),
      ) as ServiceClientAccess["permissions"],
      canAccess: granted.includes("messages.serviceClient.access"),
    };
  });

  get("/admin/systeme/service-client/permissions", deskAdministrationScope, () =>
    serviceClientPermissionKeys.map((permissionKey) => ({
      permissionKey,
      description: permissionDescriptions[permissionKey],
    })),
  );
  get(staffPath, deskAdministrationScope, ({ store, query }) => {
    const staff = store(utilisateurs).where({ accountType: "staff" });
    return searchRows(staff, query.query, (person) => [personName(person), person.email]).map((person) =>
      toStaffMember(store, person.utilisateurId),
    );
  });
  post(staffPath, deskAdministrationScope, (context) => {
    const { store, body } = context;
    const { roles, ...person } = parseInput(staffInput, body);
    // Checked before anything is written, so an address already in use leaves neither an account
    // nor a desk record behind.
    if (findByEmail(store, person.email)) throw invalidField("email", "Un compte existe déjà avec cette adresse.");
    const { utilisateurId } = addUtilisateur(store, {
      ...person,
      telephone: null,
      // Nobody knows it: the invited person chooses their own.
      passwordHash: hashPassword(newSecret()),
      accountType: "staff",
      systemRoles: roles,
    });
    // Has to come before `invite`, which looks this record up and refuses when there is none. The
    // null invitation is replaced there.
    store(agents).add({ utilisateurId, staffStatus: "invited", granted: permissionsOfRoles(roles), invitation: null });
    invite(context, utilisateurId);
    return toStaffMember(store, utilisateurId);
  });

  put(`${staffPath}/:id/access`, deskAdministrationScope, ({ store, realtime, params, body }) => {
    const { utilisateurId } = findAgent(store, params.id);
    const { roles, permissions } = parseInput(accessInput, body);
    // Keeps the keys whose flag is true: read granted and reply not granted gives a list with read
    // alone. The fallback to the roles' permissions applies only when no list was sent, since an
    // empty list isn't nullish.
    const granted =
      permissions?.flatMap(({ permissionKey, granted }) => (granted ? [permissionKey] : [])) ??
      permissionsOfRoles(roles);
    // The form's roles replace the stored ones, so "systemAdmin" is carried over here; without
    // this, editing someone's desk access would take away their administration of the platform.
    // Any other role that the form doesn't name is dropped.
    const others = findPerson(store, utilisateurId).systemRoles.filter((role) => role === "systemAdmin");
    store(utilisateurs).change(utilisateurId, { systemRoles: [...others, ...roles], dateModification: now() });
    store(agents).change(utilisateurId, { granted });
    // Sent after both records are changed, so that a client that asks for its access again on this
    // event reads the new values.
    realtime.toUser(utilisateurId, "serviceClient:accessChanged");
    return toStaffMember(store, utilisateurId);
  });
  put(`${staffPath}/:id/status`, deskAdministrationScope, ({ store, realtime, params, body }) => {
    const { utilisateurId } = findAgent(store, params.id);
    // Moving an invited person to either status also ends their invitation: `findInvited` and the
    // resend route both require "invited".
    store(agents).change(utilisateurId, parseInput(statusInput, body));
    realtime.toUser(utilisateurId, "serviceClient:accessChanged");
    return toStaffMember(store, utilisateurId);
  });
  post(`${staffPath}/:id/invitation/resend`, deskAdministrationScope, (context) => {
    const { utilisateurId, staffStatus } = findAgent(context.store, context.params.id);
    if (staffStatus !== "invited")
      throw new Refusal(409, "invalidState", "Cette personne a déjà répondu à son invitation.");
    invite(context, utilisateurId);
    return toStaffMember(context.store, utilisateurId);
  });

  get(`${invitationsPath}/:token`, publicScope, ({ store, params }) => {
    // Only reads the invitation for display. The link isn't closed here, so opening the page
    // doesn't use it up.
    const { person, link } = findInvited(store, params.token);
    return { email: person.email, nom: person.nom, prenom: person.prenom, expiration: link.expiration };
  });
  post(`${invitationsPath}/accept`, publicScope, ({ store, body }) => {
    const { token, motDePasse } = parseInput(acceptanceInput, body);
    // Looks the token up afresh, as the person may have opened the page long before sending their
    // password.
    const { person, link } = findInvited(store, token);
    const { utilisateurId } = person;
    const { invitation } = findAgent(store, utilisateurId);
    store(utilisateurs).change(utilisateurId, { passwordHash: hashPassword(motDePasse) });
    // Leaving "invited" is what makes other links sent to the same person stop working; closing
    // the ticket below concerns only the link that was used.
    store(agents).change(utilisateurId, {
      staffStatus: "active",
      invitation: invitation && { ...invitation, status: "accepted", acceptedAt: now() },
    });
    invitationLinks.close(store, link.ticketId);
    return { utilisateurId, activated: true };
  });
};

const findAgent = (store: Store, id: RecordId) =>
  store(agents).require(id, "Cette personne ne travaille pas au Service client.", "memberNotFound");

const findPerson = (store: Store, utilisateurId: number) =>
  store(utilisateurs).require(utilisateurId, "Ce compte n’existe plus.");

/** Who comes back with the link of an e-mail, as long as they haven't joined by another one. */
const findInvited = (store: Store, token: string | undefined) => {
  const link = invitationLinks.find(store, token);
  // A ticket alone isn't enough: the account it names must still exist, and its desk record must
  // still say "invited". A failure of any of these gives the same refusal.
  const person = link && store(utilisateurs).get(link.content.utilisateurId);
  const isInvited = person && store(agents).get(person.utilisateurId)?.staffStatus === "invited";
  return orRefuse(
    isInvited ? { link, person } : null,
    "Cette invitation a expiré ou a déjà servi.",
    "invitationNotFound",
  );
};

/**
 * Serves both the first invitation and a resend. It needs the account and the desk record to exist
 * already.
 */
const invite = ({ store, outbox }: RouteContext, utilisateurId: number) => {
  const { email } = findPerson(store, utilisateurId);
  const { key, expiration } = invitationLinks.open(store, { utilisateurId });
  outbox.send({
    to: email,
    subject: "Rejoignez le Service client de Brevantil",
    text: `Activez votre accès dans les ${invitationDays} jours :\n${pageUrl(`/service-client-invitations/${key}`)}`,
  });
  // The new invitation overwrites the former, so only the latest is kept, numbered from it: none
  // before gives 1, and a resend after 1 gives 2.
  const former = findAgent(store, utilisateurId).invitation;
  store(agents).change(utilisateurId, {
    invitation: {
      staffInvitationId: (former?.staffInvitationId ?? 0) + 1,
      status: "pending",
      expiration,
      sentAt: now(),
      acceptedAt: null,
    },
  });
};

const toStaffMember = (store: Store, utilisateurId: number): ServiceClientStaffMember => {
  const person = findPerson(store, utilisateurId);
  const { staffStatus, granted, invitation } = findAgent(store, utilisateurId);
  // Expiry is worked out at each reading and never written: the stored status stays "pending"
  // after the date has passed, and only the view says "expired". An accepted invitation keeps its
  // status whatever its date.
  const isExpired = invitation?.status === "pending" && isPast(invitation.expiration);
  // `lastLoginAt` takes the last session in the store's order, or null if there is none. Each
  // permission key is listed with its flag, so those not granted appear too.
  return {
    accountType: "staff",
    utilisateurId,
    email: person.email,
    displayName: personName(person),
    statut: person.statut,
    staffStatus,
    lastLoginAt: store(sessions).where({ utilisateurId }).at(-1)?.dateCreation ?? null,
    invitation: invitation && { ...invitation, status: isExpired ? "expired" : invitation.status },
    roles: deskRolesOf(person),
    permissions: serviceClientPermissionKeys.map((permissionKey) => ({
      permissionKey,
      granted: granted.includes(permissionKey),
    })),
  };
};
