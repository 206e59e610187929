/*
 * Takes a newcomer from an e-mail address to an account through a draft that is kept on the
 * server. Opening a draft sends a code, and confirming the code and filling in the profile may
 * happen in either order. Registering then needs both, creates the account and starts a session.
 * The finished draft stays behind with the account's id, so that a repeated request can be
 * recognised, while the other routes treat it as gone.
 */
import { randomInt } from "node:crypto";
import { addUtilisateur, findByEmail, utilisateurs } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { hashPassword, isPassword, newPassword } from "@platform/core/auth/passwords";
import { startSession } from "@platform/core/auth/signIn";
import { ticketsOf } from "@platform/core/auth/tickets";
import { emailAddress } from "@platform/core/http/inputs";
import { invalidField, keepingWrites, orRefuse, Refusal } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import type { Services } from "@platform/core/services";
import type { Store } from "@platform/core/store";
import { inMinutes, isPast } from "@platform/core/time";
import * as v from "valibot";
import type { RegistrationDraft, RegistrationResult } from "@/core/records/account";
import { optionalText, parseInput, requiredText } from "@/core/records/inputs";

type Draft = Pick<RegistrationDraft, "email" | "emailVerifie" | "profil"> & {
  code: string;
  codeExpiration: string;
  wrongCodes: number;
  /** The account that the draft became. From then on the draft only serves to recognise a repeated registration. */
  utilisateurId: number | null;
};
/**
 * The lifetime is in minutes, so a draft lasts one day, much longer than any single code.
 */
const drafts = ticketsOf<Draft>("registrationDraft", 24 * 60);

const codeMinutes = 15;
/** In all, however many codes were sent. */
const allowedWrongCodes = 5;

const emailInput = v.object({ email: emailAddress });
const codeInput = v.object({ code: v.string() });
const profileInput = v.object({ nom: requiredText(100), prenom: requiredText(100), telephone: optionalText(64) });
const accountInput = v.object({ registrationDraftId: v.string(), motDePasse: newPassword });

/** A new account, from the address to the password. */
export const registration: Area = ({ get, post, patch }) => {
  post("/auth/registration-drafts", publicScope, (context): RegistrationDraft => {
    const { store, body } = context;
    const { email } = parseInput(emailInput, body);
    // Checked early to spare the person the remaining steps; the account's creation checks it
    // again.
    if (findByEmail(store, email)) throw emailInUse();
    const { key, expiration } = drafts.open(store, {
      email,
      emailVerifie: false,
      profil: null,
      utilisateurId: null,
      wrongCodes: 0,
      ...sendCode(context, email),
    });
    return { registrationDraftId: key, email, emailVerifie: false, expiration, profil: null };
  });

  get("/auth/registration-drafts/:id", publicScope, readDraft);

  patch("/auth/registration-drafts/:id", publicScope, (context) => {
    changeDraft(context, { profil: parseInput(profileInput, context.body) });
    return readDraft(context);
  });

  post("/auth/registration-drafts/:id/confirmation-email", publicScope, (context) => {
    const { ticketId, content } = findDraft(context);
    // Counts the present attempt in advance. With four wrong codes stored this is 5, which isn't
    // below the limit, so a wrong code closes the draft.
    const wrongCodes = content.wrongCodes + 1;
    // An expired code is refused before it is compared, so even the right one fails and the
    // attempt isn't counted.
    if (isPast(content.codeExpiration))
      throw invalidField("code", "Ce code ne peut plus servir. Demandez un nouveau code.");
    if (parseInput(codeInput, context.body).code !== content.code) {
      if (wrongCodes < allowedWrongCodes) changeDraft(context, { wrongCodes });
      else drafts.close(context.store, ticketId);
      // The refusal has to leave the new count or the closed draft in place, or wrong codes could
      // be tried without end.
      throw keepingWrites(invalidField("code", "Ce code ne correspond pas à celui de l’e-mail."));
    }
    changeDraft(context, { emailVerifie: true });
    return readDraft(context);
  });

  post("/auth/registration-drafts/:id/confirmation-email/resend", publicScope, (context) => {
    // The new code replaces the former one and its expiry, but the number of wrong codes stays, so
    // a resend gives no further attempts.
    changeDraft(context, sendCode(context, findDraft(context).content.email));
    return { sent: true };
  });

  // The account record is left out of the answer, as it holds the password hash.
  post("/auth/register", publicScope, (context) => register(context).registration);
};

const emailInUse = () => {
  const message = "Un compte existe déjà avec cette adresse. Connectez-vous, ou retrouvez votre mot de passe.";
  return new Refusal(409, "emailAlreadyRegistered", message, { fieldErrors: { email: [message] } });
};

const sendCode = ({ callLimit, outbox }: Services, email: string) => {
  // Counted before anything is sent, so a refusal here stops the e-mail. Opening and resending
  // share this count for the address.
  callLimit.countForAccount("registrationCode", email);
  // The upper bound is exclusive, so the number runs from 0 to 999999. Padding turns 42 into
  // "000042", and the code must stay a string to keep its zeros.
  const code = String(randomInt(1_000_000)).padStart(6, "0");
  outbox.send({
    to: email,
    subject: "Votre code Brevantil",
    text: `Votre code de vérification est ${code}.\nIl est valable ${codeMinutes} minutes.`,
  });
  return { code, codeExpiration: inMinutes(codeMinutes) };
};

type DraftContext = Pick<RouteContext, "store" | "params">;

/**
 * Also accepts a draft that has become an account, which registering needs to recognise a repeat.
 * The other routes go through findDraft.
 */
const requireDraft = (store: Store, id: string | undefined) => {
  const message = "Cette inscription a expiré. Recommencez avec votre adresse e-mail.";
  return orRefuse(drafts.find(store, id), message, "registrationDraftNotFound");
};

const findDraft = ({ store, params }: DraftContext) => {
  const draft = requireDraft(store, params.id);
  if (draft.content.utilisateurId !== null)
    throw new Refusal(
      404,
      "registrationDraftNotFound",
      "Ce compte est déjà créé. Connectez-vous avec votre adresse e-mail.",
    );
  return draft;
};

/**
 * Merges the changes into the content as it stands now, so fields that aren't named keep their
 * values. A finished draft is refused by findDraft.
 */
const changeDraft = (context: DraftContext, changes: Partial<Draft>) => {
  const { ticketId, content } = findDraft(context);
  drafts.change(context.store, ticketId, { ...content, ...changes });
};

const readDraft = (context: DraftContext): RegistrationDraft => {
  const { expiration, content } = findDraft(context);
  const { email, emailVerifie, profil } = content;
  return { registrationDraftId: context.params.id ?? "", email, emailVerifie, expiration, profil };
};

const createAccount = (store: Store, { email, emailVerifie, profil }: Draft, password: string) => {
  if (!emailVerifie) throw new Refusal(409, "emailNotVerified", "Confirmez d’abord votre adresse e-mail.");
  if (!profil) throw new Refusal(409, "profileIncomplete", "Complétez d’abord votre profil.");
  // Another draft for the same address may have been completed since this one was opened.
  if (findByEmail(store, email)) throw emailInUse();
  return addUtilisateur(store, { ...profil, email, passwordHash: hashPassword(password) });
};

/** A repeat opens a session, so it must prove all that a sign-in would. */
const findCreatedAccount = (store: Store, utilisateurId: number, password: string) => {
  const utilisateur = store(utilisateurs).require(utilisateurId);
  const { passwordHash, statut, twoFactorEnabledAt } = utilisateur;
  // A wrong password, a suspended account and a second factor all get the same answer, so the
  // caller doesn't learn which one applied.
  if (!isPassword(password, passwordHash) || statut !== "active" || twoFactorEnabledAt) throw emailInUse();
  return utilisateur;
};

/** Turns a finished draft into an account and signs its owner in. Repeated after a lost answer, it succeeds again. */
export const register = (context: RouteContext, invitedEmail?: string) => {
  const { store, body } = context;
  const { registrationDraftId, motDePasse } = parseInput(accountInput, body);
  const { ticketId, content: draft } = requireDraft(store, registrationDraftId);
  // Without an invited address any draft will do. With one, the draft must be for exactly that
  // address, and this is settled before an account exists.
  if (invitedEmail && invitedEmail !== draft.email)
    throw new Refusal(403, "invitationEmailMismatch", `Cette invitation est destinée à ${invitedEmail}.`);

  const utilisateur =
    draft.utilisateurId === null
      ? createAccount(store, draft, motDePasse)
      : findCreatedAccount(store, draft.utilisateurId, motDePasse);
  // The profile now lives in the account, so the draft drops its copy. The stored id is what sends
  // the next identical request to findCreatedAccount instead of creating anew.
  drafts.change(store, ticketId, { ...draft, profil: null, utilisateurId: utilisateur.utilisateurId });
  const registration: RegistrationResult = {
    utilisateurId: utilisateur.utilisateurId,
    sessionStatus: "active",
    registrationDraftCleanupStatus: "deleted",
    session: startSession(context, utilisateur),
  };
  return { registration, utilisateur };
};
