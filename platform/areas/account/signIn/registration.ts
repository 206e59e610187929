import { randomInt } from "node:crypto";
import { addUtilisateur, findByEmail } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { requiredEmail, requiredTelephone, requiredText } from "@platform/core/form";
import type { Outbox } from "@platform/core/outbox";
import { hashPassword, requiredNewPassword } from "@platform/core/passwords";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import { startSession } from "@platform/core/signIn";
import type { Store } from "@platform/core/store";
import { ticketsOf } from "@platform/core/tickets";
import { inMinutes, isPast } from "@platform/core/time";
import type { RegistrationDraft, RegistrationResult } from "@/core/records/account";

type Draft = Pick<RegistrationDraft, "email" | "emailVerifie" | "profil"> & {
  code: string;
  codeExpiration: string;
  wrongCodes: number;
};
const drafts = ticketsOf<Draft>("registrationDraft", 24 * 60);

const codeMinutes = 15;
const allowedWrongCodes = 5;

/** A new account, from the address to the password. */
export const registration: Area = ({ get, post, patch }) => {
  post("/auth/registration-drafts", publicScope, ({ store, outbox, body }): RegistrationDraft => {
    const email = requiredEmail(body, "email");
    refuseKnownEmail(store, email);
    const { key, expiration } = drafts.open(store, {
      email,
      emailVerifie: false,
      profil: null,
      ...sendCode(outbox, email),
    });
    return { registrationDraftId: key, email, emailVerifie: false, expiration, profil: null };
  });

  get("/auth/registration-drafts/:id", publicScope, readDraft);

  patch("/auth/registration-drafts/:id", publicScope, (context) => {
    const { body } = context;
    changeDraft(context, {
      profil: {
        nom: requiredText(body, "nom", 100),
        prenom: requiredText(body, "prenom", 100),
        telephone: requiredTelephone(body),
      },
    });
    return readDraft(context);
  });

  post("/auth/registration-drafts/:id/confirmation-email", publicScope, (context) => {
    const { code, codeExpiration, wrongCodes } = findDraft(context).content;
    if (isPast(codeExpiration) || wrongCodes >= allowedWrongCodes)
      throw invalidField("code", "Ce code ne peut plus servir. Demandez un nouveau code.");
    if (context.body.code !== code) {
      changeDraft(context, { wrongCodes: wrongCodes + 1 });
      throw invalidField("code", "Ce code ne correspond pas à celui de l’e-mail.");
    }
    changeDraft(context, { emailVerifie: true });
    return readDraft(context);
  });

  post("/auth/registration-drafts/:id/confirmation-email/resend", publicScope, (context) => {
    changeDraft(context, sendCode(context.outbox, findDraft(context).content.email));
    return { sent: true };
  });

  post("/auth/register", publicScope, (context) => register(context).registration);
};

const refuseKnownEmail = (store: Store, email: string) => {
  const message = "Un compte existe déjà avec cette adresse. Connectez-vous, ou retrouvez votre mot de passe.";
  if (findByEmail(store, email))
    throw new Refusal(409, "emailAlreadyRegistered", message, { fieldErrors: { email: [message] } });
};

const sendCode = (outbox: Outbox, email: string) => {
  const code = String(randomInt(1_000_000)).padStart(6, "0");
  outbox.send({
    to: email,
    subject: "Votre code Brevantil",
    text: `Votre code de vérification est ${code}.\nIl est valable ${codeMinutes} minutes.`,
  });
  return { code, codeExpiration: inMinutes(codeMinutes), wrongCodes: 0 };
};

type DraftContext = Pick<RouteContext, "store" | "params">;

const findDraft = ({ store, params }: DraftContext) => {
  const message = "Cette inscription a expiré. Recommencez avec votre adresse e-mail.";
  return orRefuse(drafts.find(store, params.id), message, "registrationDraftNotFound");
};

const changeDraft = (context: DraftContext, changes: Partial<Draft>) => {
  const { ticketId, content } = findDraft(context);
  drafts.change(context.store, ticketId, { ...content, ...changes });
};

const readDraft = (context: DraftContext): RegistrationDraft => {
  const { expiration, content } = findDraft(context);
  const { email, emailVerifie, profil } = content;
  return { registrationDraftId: context.params.id ?? "", email, emailVerifie, expiration, profil };
};

/** Turns a finished draft into an account, and signs its owner in. */
export const register = (context: RouteContext, invitedEmail?: string) => {
  const { store, body } = context;
  const { ticketId, content } = findDraft({ store, params: { id: String(body.registrationDraftId) } });
  const { email, emailVerifie, profil } = content;
  if (invitedEmail && invitedEmail !== email)
    throw new Refusal(403, "invitationEmailMismatch", `Cette invitation est destinée à ${invitedEmail}.`);
  if (!emailVerifie) throw new Refusal(409, "emailNotVerified", "Confirmez d’abord votre adresse e-mail.");
  if (!profil) throw new Refusal(409, "profileIncomplete", "Complétez d’abord votre profil.");
  refuseKnownEmail(store, email);

  const passwordHash = hashPassword(requiredNewPassword(body, "motDePasse"));
  const utilisateur = addUtilisateur(store, { ...profil, email, passwordHash });
  drafts.close(store, ticketId);
  const registration: RegistrationResult = {
    utilisateurId: utilisateur.utilisateurId,
    sessionStatus: "active",
    registrationDraftCleanupStatus: "deleted",
    session: startSession(context, utilisateur),
  };
  return { registration, utilisateur };
};
