import { findByEmail, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { hashPassword, newPassword } from "@platform/core/auth/passwords";
import { endSessions } from "@platform/core/auth/signIn";
import { ticketsOf } from "@platform/core/auth/tickets";
import { emailAddress } from "@platform/core/http/inputs";
import { pageUrl } from "@platform/core/platformDomain";
import { orRefuse } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { removeUnprovenLinks } from "./socialSignIn";
import { allowCodesAgain, removeTwoFactor } from "./twoFactor";

const validMinutes = 60;
/** The hash is that of the password to replace: once there is another one, no link that was sent before opens the account. */
const links = ticketsOf<{ utilisateurId: number; passwordHash: string }>("passwordReset", validMinutes);

const requestInput = v.object({ email: emailAddress });
const confirmationInput = v.object({ token: v.string(), newPassword });

/** A new password for somebody who reads the account's e-mails. */
export const passwordReset: Area = ({ post }) => {
  post("/auth/password-reset/request", publicScope, ({ store, outbox, body }) => {
    const utilisateur = findByEmail(store, parseInput(requestInput, body).email);
    // The answer is the same without an account: it must not tell who has one.
    if (utilisateur) {
      const { utilisateurId, passwordHash } = utilisateur;
      const { key } = links.open(store, { utilisateurId, passwordHash });
      outbox.send({
        to: utilisateur.email,
        subject: "Choisissez un nouveau mot de passe",
        text: `Ce lien est valable ${validMinutes} minutes :\n${pageUrl(`/changement-mdp?token=${key}`)}`,
      });
    }
    return { passwordResetRequested: true };
  });

  post("/auth/password-reset/confirm", publicScope, (context) => {
    const { store, body } = context;
    const input = parseInput(confirmationInput, body);
    const link = links.find(store, input.token);
    const utilisateur = orRefuse(
      link && store(utilisateurs).find(link.content),
      "Ce lien a expiré ou a déjà servi. Demandez-en un nouveau.",
      "invalidReference",
      400,
    );
    const { utilisateurId, emailProven } = utilisateur;
    const passwordHash = hashPassword(input.newPassword);
    store(utilisateurs).change(utilisateurId, { passwordHash, emailProven: true, dateModification: now() });
    // Whoever typed this address to register may have kept its owner out with a second factor of their own.
    if (!emailProven) removeTwoFactor(store, utilisateurId);
    allowCodesAgain(context, utilisateur);
    removeUnprovenLinks(store, utilisateurId);
    endSessions(context, { utilisateurId }, "Mot de passe modifié");
    return { passwordChanged: true };
  });
};
