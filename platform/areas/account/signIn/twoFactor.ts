/*
 * Turns two-factor authentication on and off, and checks codes for it and for signing in. A new
 * secret waits in its own collection and reaches the account only once a code made from it has
 * been confirmed, so an abandoned setup changes nothing. Turning it off takes the password and a
 * code, and ends the account's sessions. Everything that asks whether it is on looks at
 * twoFactorEnabledAt.
 */
import { type Utilisateur, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { isPassword } from "@platform/core/auth/passwords";
import { endSessions, sendSessionToken } from "@platform/core/auth/signIn";
import { findTotpStep, newTotpSecret } from "@platform/core/auth/totp";
import { qrCodeDataUrl } from "@platform/core/qrCode";
import { invalidField, Refusal } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import type { Services } from "@platform/core/services";
import { collection, type Store } from "@platform/core/store";
import { inMinutes, isPast, now } from "@platform/core/time";
import * as v from "valibot";
import type { TotpSetup, TwoFactorStatus } from "@/core/records/account";
import { parseInput } from "@/core/records/inputs";

/** A secret that a person is entering into an authenticator, and the code with which they confirmed it. */
type Setup = { utilisateurId: number; secret: string; expiration: string; confirmedCode: string | null };
/**
 * Keyed by account, so a person has one setup at a time: asking again replaces the secret, and
 * codes from the earlier QR code no longer confirm.
 */
const setups = collection<Setup>()("twoFactorSetups", "utilisateurId");

const setupMinutes = 15;

const confirmationInput = v.object({ code: v.string() });
const deactivationInput = v.object({ motDePasse: v.string(), code: v.string() });

/** Two-factor authentication by an authenticator application. */
export const twoFactor: Area = ({ get, post, remove }) => {
  get("/auth/2fa", userScope, ({ utilisateur }) => statusOf(utilisateur));

  post("/auth/2fa/totp/setup", userScope, ({ store, utilisateur }): TotpSetup => {
    const { utilisateurId, email, twoFactorEnabledAt } = utilisateur;
    // Without this, a new setup could be confirmed over the secret that is in use.
    if (twoFactorEnabledAt) throw new Refusal(409, "invalidState", "La double authentification est déjà activée.");
    const secret = newTotpSecret();
    const { expiration } = store(setups).put({
      utilisateurId,
      secret,
      expiration: inMinutes(setupMinutes),
      confirmedCode: null,
    });
    // The key address that authenticator applications read from a QR code. The e-mail is encoded
    // because some of its characters mean something else there: "+" becomes "%2B".
    const otpauthUrl = `otpauth://totp/Brevantil:${encodeURIComponent(email)}?secret=${secret}&issuer=Brevantil`;
    return { secret, otpauthUrl, qrCodeDataUrl: qrCodeDataUrl(otpauthUrl), expiration };
  });

  post("/auth/2fa/totp/confirm", userScope, ({ store, realtime, utilisateur, body }) => {
    const { utilisateurId } = utilisateur;
    const { code } = parseInput(confirmationInput, body);
    const setup = store(setups).get(utilisateurId);
    if (!setup || isPast(setup.expiration))
      throw new Refusal(409, "invalidState", "Cette clé a expiré. Générez un nouveau QR code.");
    // The code that already confirmed this setup passes without a new check, because its time step
    // may be over when the client repeats the call.
    if (code !== setup.confirmedCode && !findTotpStep(setup.secret, code))
      throw invalidField("code", "Ce code est incorrect ou a expiré.");
    // A repeat, after the first answer was lost.
    if (setup.confirmedCode !== null) return statusOf(utilisateur);
    // The row is kept so that a repeat can be recognised, and its time starts again: confirmed in
    // minute 14, it answers repeats until minute 29.
    store(setups).change(utilisateurId, { confirmedCode: code, expiration: inMinutes(setupMinutes) });
    const changed = store(utilisateurs).change(utilisateurId, {
      totpSecret: setup.secret,
      twoFactorEnabledAt: now(),
    });
    realtime.toUser(utilisateurId, "security:2fa:changed");
    return statusOf(changed);
  });

  remove("/auth/2fa", userScope, (context) => {
    const { store, utilisateur, body } = context;
    const { utilisateurId, passwordHash } = utilisateur;
    const { motDePasse, code } = parseInput(deactivationInput, body);
    // The password comes first, so a wrong one doesn't use up any of the account's counted codes.
    if (!isPassword(motDePasse, passwordHash)) throw invalidField("motDePasse", "Le mot de passe est incorrect.");
    if (!findCodeStep(context, utilisateur, code)) throw invalidField("code", "Ce code est incorrect ou a expiré.");
    removeTwoFactor(store, utilisateurId);
    // Selecting by account includes the session that asks, hence the empty token after it.
    endSessions(context, { utilisateurId }, "Double authentification désactivée");
    sendSessionToken(context, "");
    return { twoFactorDisabled: true };
  });
};

/** The time step of a right code. Guesses are counted by account: each sign-in that is begun allows some more. */
export const findCodeStep = ({ callLimit }: Services, { email, totpSecret }: Utilisateur, code: string) => {
  // Counted before the check, so right codes count as well. allowCodesAgain must use the same name
  // and the same e-mail to clear this count.
  callLimit.countForAccount("twoFactorCode", email);
  // An account without a secret gives undefined, which callers treat as a wrong code.
  return totpSecret ? findTotpStep(totpSecret, code) : undefined;
};

/** After a new password: whoever knew the one before may have used all guesses up, and kept its owner out. */
export const allowCodesAgain = ({ callLimit }: Services, { email }: Utilisateur) =>
  callLimit.forgiveAccount("twoFactorCode", email);

export const removeTwoFactor = (store: Store, utilisateurId: number) => {
  // The last step goes with the secret: it records which of that secret's codes have been used.
  store(utilisateurs).change(utilisateurId, { totpSecret: null, lastTotpStep: null, twoFactorEnabledAt: null });
  // A confirmed setup left behind would make the confirm route take its code for a repeat and
  // answer without turning anything on.
  if (store(setups).get(utilisateurId)) store(setups).remove(utilisateurId);
};

const statusOf = ({ twoFactorEnabledAt: enabledAt }: Utilisateur): TwoFactorStatus =>
  enabledAt
    ? { enabled: true, method: "totp", methods: ["totp"], enabledAt }
    : { enabled: false, method: null, methods: [], enabledAt: null };
