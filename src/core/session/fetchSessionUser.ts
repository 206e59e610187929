import { read } from "../api/requestInits";
import { utilisateurClient } from "../api/utilisateurClient";
import { parseSessionUser, type SessionUser } from "../records/account";
import { isAuthenticationError } from "./isAuthenticationError";
import { toError } from "./toError";

const askPlatform = async () => {
  try {
    return parseSessionUser(await utilisateurClient.request("/auth/me", read));
  } catch (error) {
    if (isAuthenticationError(error)) return null;
    throw toError(error, "La revalidation de session a reçu une erreur invalide.");
  }
};

let early: Promise<SessionUser | null> | null = null;

/** Asks who is signed in while the application still starts: on a slow network the first page shows a second sooner. */
export const askSessionUserEarly = () => {
  early ??= askPlatform();
  early.catch(() => {});
};

/** Who is signed in; null when nobody is. */
export const fetchSessionUser = () => {
  const asked = early;
  early = null;
  // What failed at the start may work by now.
  return asked ? asked.catch(askPlatform) : askPlatform();
};
