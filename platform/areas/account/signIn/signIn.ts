/*
 * Opens, renews and ends sessions. The login route checks the password and leaves what follows to
 * signInAs. The second-factor route picks up a stored challenge by its identifier, has
 * findCodeStep check the code, and starts the session itself. A challenge is closed by success or
 * by too many wrong codes, so a code is judged against both the challenge's own counter and the
 * account's last used time step.
 */
import { findByEmail, isProfileComplete, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { hashPassword, isPasswordAsync } from "@platform/core/auth/passwords";
import { newSecret } from "@platform/core/auth/secrets";
import {
  endSessions,
  sendSessionToken,
  signInAs,
  startSession,
  toAccountSession,
  twoFactorChallenges,
} from "@platform/core/auth/signIn";
import { keepingWrites, Refusal } from "@platform/core/refusal";
import { bearerToken, publicScope, userScope } from "@platform/core/scopes";
import { takeTurn, turnOf } from "@platform/core/takeTurn";
import * as v from "valibot";
import type { SessionUser } from "@/core/records/account";
import { parseInput } from "@/core/records/inputs";
import { findCodeStep } from "./twoFactor";

const allowedCodeAttempts = 5;
/**
 * Hashed once, when the module loads, from a secret that is not kept: a login for an unknown
 * address then has a real hash to be compared with.
 */
const nobodysPassword = hashPassword(newSecret());

const loginInput = v.object({ email: v.string(), motDePasse: v.string() });
const secondFactorInput = v.object({ challengeId: v.string(), code: v.string() });

/** Signing in with a password and a second factor, staying signed in, signing out. */
export const signIn: Area = ({ get, post, withoutTransaction }) => {
  // The comparison is awaited, so the route runs without a transaction around it and opens one
  // itself for the synchronous part that follows.
  withoutTransaction.post("/auth/login", publicScope, async (context) => {
    const { store, body } = context;
    const { email, motDePasse } = parseInput(loginInput, body);
    const passwordHash = findByEmail(store, email)?.passwordHash;
    // Compared without an account too: a quicker answer would tell that there is none.
    const compare = () => isPasswordAsync(motDePasse, passwordHash ?? nobodysPassword);
    // In turn: the answers to everybody are compressed on the same few threads.
    const isRight = await takeTurn("signIn", { ...turnOf(context), isLight: true }, compare);
    // The account is read a second time because the first read came before the wait. A wrong
    // password, an unknown address and a changed hash share one refusal, which doesn't tell them
    // apart.
    return store.transaction(() => {
      const utilisateur = findByEmail(store, email);
      // Another password may have been chosen meanwhile.
      if (!isRight || !utilisateur || utilisateur.passwordHash !== passwordHash)
        throw new Refusal(401, "invalidCredentials", "L’adresse e-mail ou le mot de passe est incorrect.");
      return signInAs(context, utilisateur);
    });
  });

  post("/auth/login/2fa", publicScope, (context) => {
    const { store, body } = context;
    const { challengeId, code } = parseInput(secondFactorInput, body);
    const challenge = twoFactorChallenges.find(store, challengeId);
    const utilisateur = challenge && store(utilisateurs).find(challenge.content.account);
    // Covers a challenge that isn't found as well as one whose account is gone; past this point
    // both exist.
    if (!utilisateur)
      throw new Refusal(401, "twoFactorChallengeInvalid", "Cette vérification a expiré. Reconnectez-vous.");
    const step = findCodeStep(context, utilisateur, code);
    if (!step) {
      // With 3 attempts stored, a wrong code stores 4 and the challenge stays open; with 4 stored,
      // 5 is no longer below the limit and the challenge is closed.
      const attempts = challenge.content.attempts + 1;
      if (attempts < allowedCodeAttempts)
        twoFactorChallenges.change(store, challenge.ticketId, { ...challenge.content, attempts });
      else twoFactorChallenges.close(store, challenge.ticketId);
      // The counter or the closing written just above must outlast this refusal. If it were
      // undone, each wrong code would start again from the same count.
      throw keepingWrites(
        new Refusal(401, "twoFactorChallengeInvalid", "Ce code est incorrect ou a expiré.", {
          fieldErrors: { code: ["Saisissez le code que votre application affiche maintenant."] },
        }),
      );
    }
    // A code stays right for a while, so its step must be later than the last one used: after step
    // 100, steps 99 and 100 are refused and 101 passes. The challenge stays open for that next
    // code.
    if (step <= (utilisateur.lastTotpStep ?? 0)) {
      const message = "Ce code a déjà servi. Attendez que votre application affiche le suivant.";
      throw new Refusal(401, "twoFactorChallengeInvalid", message, { fieldErrors: { code: [message] } });
    }
    store(utilisateurs).change(utilisateur.utilisateurId, { lastTotpStep: step });
    twoFactorChallenges.close(store, challenge.ticketId);
    return { session: startSession(context, utilisateur) };
  });

  post("/auth/refresh", publicScope, (context) => {
    const { session, utilisateur, token } = context.sessions.renew(bearerToken(context.request));
    sendSessionToken(context, token);
    return { session: toAccountSession(session, utilisateur) };
  });

  post("/auth/logout", userScope, (context) => {
    endSessions(context, { sessionId: context.session.sessionId }, "Déconnexion");
    sendSessionToken(context, "");
    return { loggedOut: true };
  });

  get(
    "/auth/me",
    userScope,
    ({ session, utilisateur }) =>
      ({
        ...toAccountSession(session, utilisateur),
        profilIncomplet: !isProfileComplete(utilisateur),
        verified: utilisateur.verified,
      }) satisfies SessionUser,
  );
};
