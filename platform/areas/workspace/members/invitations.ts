/*
 * Lets a workspace invite people by e-mail, and lets them accept, refuse, or register and accept
 * through the link they receive. Workspace routes work on their own workspace's records, while
 * link routes start from a token that findByLink turns into an invitation, and so into its
 * workspace. Status changes made here go through answer, which refuses an invitation that is no
 * longer pending. Expiry is not written to the record: statusOf works it out at each read, and
 * requirePending, pendingInvitations and toInvitation all rely on it.
 */
import { register } from "@platform/areas/account/signIn/registration";
import { espaces, findByEmail, membres, personName, type Utilisateur } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { ticketsOf } from "@platform/core/auth/tickets";
import { type Own, ownedBy } from "@platform/core/own";
import { pageUrl } from "@platform/core/platformDomain";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { espaceScopeWith, publicScope, userScope } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import { inDays, isPast, now } from "@platform/core/time";
import type { EspaceInvitation } from "@/core/records/espace";
import { espaceInvitationSchema } from "@/core/records/espaceInputs";
import { parseInput } from "@/core/records/inputs";
import { invitationRecords, type StoredInvitation } from "./invitationRecords";
import { announceMembre, joinEspace, toEspaceMember } from "./membres";

const noLongerPending = "Cette invitation n’est plus en attente.";

/**
 * Sets both the stored expiration and the delay announced in the mail, so the two stay equal when
 * it changes.
 */
const validDays = 7;
/** The link outlives the invitation, to say what became of it. */
const links = ticketsOf<{ espaceInvitationId: number }>("invitation", 365 * 24 * 60);

/** Inviting people into a workspace, and what an invited person answers. */
export const invitations: Area = ({ get, post, remove }) => {
  get("/espaces/invitations", espaceScopeWith("espace.invitations.read"), ({ store, own }) =>
    own(invitationRecords)
      .all()
      .reverse()
      .map((invitation) => toInvitation(store, invitation)),
  );

  post("/espaces/invitations", espaceScopeWith("espace.invitations.manage"), (context) => {
    const { store, own, espace, utilisateur, body, outbox, realtime, callLimit } = context;
    const { email, role } = parseInput(espaceInvitationSchema, body);
    const invited = findByEmail(store, email);
    // A suspended member counts as a member here, so only a stranger or somebody who was removed
    // can be invited.
    if (invited && isMember(own, invited)) throw invalidField("email", "Cette personne est déjà membre de l’espace.");
    // Compares with the worked-out status: an invitation sent eight days ago is still stored as
    // pending but counts as expired, so it does not block a new one.
    if (pendingInvitations(own).some((other) => other.email === email))
      throw invalidField("email", "Une invitation attend déjà la réponse de cette personne.");

    // Counted after the input checks, so a refused address uses up nothing, and before the first
    // write.
    callLimit.countCall("invitation", utilisateur.email, email);

    const invitation = own(invitationRecords).add({
      email,
      role,
      status: "pending",
      expiration: inDays(validDays),
      envoyeeAt: now(),
      respondedAt: null,
      inviteParUtilisateurId: utilisateur.utilisateurId,
      dateCreation: now(),
      dateModification: now(),
    });
    const { espaceInvitationId } = invitation;
    // The key leaves only in the mail; the response below describes the invitation without it.
    const { key } = links.open(store, { espaceInvitationId });
    outbox.send({
      to: email,
      subject: `${personName(utilisateur)} vous invite à rejoindre ${espace.nom}`,
      text: `Répondez à l’invitation dans les ${validDays} jours :\n${pageUrl(`/invitations/${key}`)}`,
    });
    recordAudit(context, {
      action: "Invitation envoyée",
      entityType: "invitation",
      entityId: espaceInvitationId,
      newValues: { email, role },
    });
    realtime.toEspace(espace.espaceId, "espace:updated", { espaceId: espace.espaceId });
    return toInvitation(store, invitation);
  });

  remove("/espaces/invitations/:id", espaceScopeWith("espace.invitations.manage"), (context) => {
    const { own, params } = context;
    const invitation = own(invitationRecords).require(
      params.id,
      "Cette invitation n’existe pas.",
      "invitationNotFound",
    );
    // Throws when the invitation is no longer pending, so the audit entry below is written only
    // for a real revocation.
    answer(context, invitation, "revoked");
    recordAudit(context, {
      action: "Invitation révoquée",
      entityType: "invitation",
      entityId: invitation.espaceInvitationId,
      metadata: { email: invitation.email },
    });
    return { revoked: true };
  });

  get("/invitations/:token", publicScope, ({ store, params }) => toInvitation(store, findByLink(store, params.token)));

  post("/invitations/:token/accept", userScope, (context) =>
    accept(context, findByLink(context.store, context.params.token), context.utilisateur),
  );

  // Refusing needs the link alone, whereas accepting needs a signed-in person whose address can be
  // compared.
  post("/invitations/:token/reject", publicScope, (context) => {
    answer(context, findByLink(context.store, context.params.token), "rejected");
    return { rejected: true };
  });

  post("/invitations/:token/register-and-accept", publicScope, (context) => {
    const { store, params } = context;
    const invitation = findByLink(store, params.token);
    // An accepted invitation can be a repeat after a lost answer: `register` checks that it is the same person's.
    const isRepeat = invitation.status === "accepted";
    // Checked before register, so that an expired, refused or revoked invitation creates no
    // account.
    if (!isRepeat) requirePending(invitation);
    const { registration, utilisateur } = register(context, invitation.email);
    // A repeat must not reach accept, which would refuse it because the invitation is already
    // accepted and the person already a member. It gets the existing active membership instead, or
    // a 409 if that person has since been suspended or removed.
    if (!isRepeat) return { registration, membre: accept(context, invitation, utilisateur) };
    const { utilisateurId } = utilisateur;
    const membre = ownedBy(store, invitation.espaceId)(membres).find({ utilisateurId, status: "active" });
    return {
      registration,
      membre: toEspaceMember(store, orRefuse(membre, noLongerPending, "invitationTerminal", 409)),
    };
  });
};

/**
 * Adds what the stored record leaves out, read afresh each time: a workspace renamed after the
 * invitation shows its new name, and accountExists turns true once the person registers. The
 * worked-out status must come after the spread, or the stored one would win.
 */
const toInvitation = (store: Store, invitation: StoredInvitation): EspaceInvitation => {
  const { verified, nom, logoUrl } = store(espaces).require(invitation.espaceId, "Cet espace n’existe plus.");
  return {
    ...invitation,
    status: statusOf(invitation),
    verified,
    nomEspace: nom,
    logoUrl,
    accountExists: findByEmail(store, invitation.email) !== undefined,
  };
};

export const pendingInvitations = (own: Own) =>
  own(invitationRecords).where((invitation) => statusOf(invitation) === "pending");

/**
 * Only a pending invitation can expire. With a validity of 7 days, one left unanswered reads as
 * expired on day 8, while one accepted on day 3 stays accepted for good.
 */
const statusOf = ({ status, expiration }: StoredInvitation) =>
  status === "pending" && isPast(expiration) ? "expired" : status;

/**
 * Searches across workspaces because the token is all that a link route knows. An unknown token
 * and a link whose invitation is gone end in the same refusal.
 */
const findByLink = (store: Store, token: string | undefined) => {
  const link = links.find(store, token);
  return orRefuse(
    link && store.acrossEspaces(invitationRecords).get(link.content.espaceInvitationId),
    "Cette invitation n’existe pas. Vérifiez le lien reçu par e-mail.",
    "invitationNotFound",
  );
};

/**
 * Expiry has its own code, so that the person can be told to ask for a new invitation; the other
 * closed statuses share one.
 */
const requirePending = (invitation: StoredInvitation) => {
  const status = statusOf(invitation);
  if (status === "expired")
    throw new Refusal(409, "invitationExpired", "Cette invitation a expiré. Demandez-en une nouvelle.");
  if (status !== "pending") throw new Refusal(409, "invitationTerminal", noLongerPending);
};

/**
 * Closes an invitation for all three outcomes. The workspace is taken from the invitation and not
 * from the context, since link routes run outside any workspace scope.
 */
const answer = (
  { store, realtime }: RouteContext,
  invitation: StoredInvitation,
  status: "accepted" | "rejected" | "revoked",
) => {
  requirePending(invitation);
  const { espaceInvitationId, espaceId } = invitation;
  ownedBy(
    store,
    espaceId,
  )(invitationRecords).change(espaceInvitationId, {
    status,
    respondedAt: status === "revoked" ? null : now(),
    dateModification: now(),
  });
  realtime.toEspace(espaceId, "espace:updated", { espaceId });
};

const isMember = (own: Own, { utilisateurId }: Utilisateur) =>
  own(membres)
    .where({ utilisateurId })
    .some(({ status }) => status !== "removed");

const accept = (context: RouteContext, invitation: StoredInvitation, utilisateur: Utilisateur) => {
  const { store, realtime } = context;
  const { utilisateurId } = utilisateur;
  const { espaceId, role, email } = invitation;
  const own = ownedBy(store, espaceId);
  // Holding the link is not enough: the account must have the invited address. After
  // register-and-accept, the account comes from register, which was given that same address.
  if (utilisateur.email !== email)
    throw new Refusal(403, "invitationEmailMismatch", `Cette invitation est destinée à ${email}.`);
  if (isMember(own, utilisateur)) throw new Refusal(409, "conflict", "Vous êtes déjà membre de cet espace.");
  // Must come before joinEspace: answer throws when the invitation is closed, and nobody may join
  // through a closed one.
  answer(context, invitation, "accepted");
  const membre = joinEspace(own, { utilisateurId, role });
  announceMembre(realtime, membre);
  recordAudit(
    { ...context, espace: { espaceId }, utilisateur },
    {
      action: "Invitation acceptée",
      entityType: "membre",
      entityId: membre.espaceMembreId,
      newValues: { role },
    },
  );
  return toEspaceMember(store, membre);
};
