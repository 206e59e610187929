import { create } from "../api/requestInits";
import { renewSession } from "../api/transport/sessionRenewal";
import { utilisateurClient } from "../api/utilisateurClient";
import { parseLoggedOut } from "../records/account";
import { getNativeBridge } from "../shell/nativeBridge";
import { isAuthenticationError } from "./isAuthenticationError";

const requestLogout = async () => parseLoggedOut(await utilisateurClient.request("/auth/logout", create()));

/** Tells the other windows of the device, which may hold the same person's pages. */
export const signOutChannel = "brevantil:sign-out";

const announceSignOut = () => {
  const channel = new BroadcastChannel(signOutChannel);
  channel.postMessage(null);
  channel.close();
};

/** An expired session could still be renewed by whoever holds its token, so it is renewed and then ended. */
const endExpiredSession = async () => {
  if (await renewSession()) await requestLogout();
};

/** Signs out: ends the session on the platform, and forgets its token on the device. */
export const endSession = async () => {
  try {
    await requestLogout();
  } catch (error) {
    if (!isAuthenticationError(error)) throw error;
    // Should this fail, the session still ends here: nobody can renew it without its token.
    if (error.code === "sessionExpired") await endExpiredSession().catch(() => {});
  }
  await getNativeBridge()?.receiveHeaders(() => "");
  announceSignOut();
};
