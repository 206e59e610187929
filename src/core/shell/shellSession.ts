import { currentLocationUrl, type NativeBridge } from "./nativeBridge";
import { BrevantilSession } from "./shellPlugins";

/** The session as the device keeps it: read anew for every request, never held by the page. */
export const shellSession: Pick<NativeBridge, "headers" | "receiveHeaders" | "socketAuth"> = {
  async headers() {
    const { token, deviceId } = await BrevantilSession.read();
    const headers = new Headers({
      "x-brevantil-transport": "bearer",
      "x-brevantil-device": deviceId,
      "x-brevantil-application-origin": currentLocationUrl().origin,
    });
    if (token) headers.set("Authorization", `Bearer ${token}`);
    return headers;
  },

  /** No header: nothing changed. An empty one: the session is over. */
  async receiveHeaders(readHeader) {
    const token = readHeader("x-brevantil-session");
    if (token === null) return;
    if (token && !/^[\w-]{64}$/.test(token)) throw new Error("Le jeton de session Android est invalide.");
    await BrevantilSession.write({ token: token || null });
  },

  async socketAuth() {
    const { token } = await BrevantilSession.read();
    return token ? { mobileSessionToken: token, applicationOrigin: currentLocationUrl().origin } : {};
  },
};
