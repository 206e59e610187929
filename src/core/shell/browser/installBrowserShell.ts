import { offerDownload } from "../offerDownload";
import { type OwnPlugins, standInPlugins } from "../shellPlugins";

/** What a test reads of the device, or changes before it presses a button. */
const browserShell = {
  googleCredential: "demo-google-credential",
  facebookAccessToken: "demo-facebook-token",
  /** Set by the page server, when it was started with BREVANTIL_PURCHASES=1. */
  allowsPurchases: false,
  shownNotifications: [] as { id: string; title: string; body: string }[],
};

declare global {
  interface Window {
    browserShell?: typeof browserShell;
  }
}

/** The page server keeps the session in cookies that no script can read. */
const callPageServer = async (init: RequestInit = {}) => {
  const response = await fetch("/_shell/session", { ...init, headers: { "x-shell": "browser" } });
  if (!response.ok) throw new Error(`Le serveur des pages a répondu ${response.status}.`);
  return response.json();
};

const plugins: OwnPlugins = {
  BrevantilSession: {
    async read() {
      const { allowsPurchases = false, ...session } = await callPageServer();
      browserShell.allowsPurchases = allowsPurchases;
      return session;
    },
    write: (session) => callPageServer({ method: "PUT", body: JSON.stringify(session) }),
  },
  BrevantilIdentity: {
    google: async () => ({ credential: browserShell.googleCredential }),
    facebook: async () => ({ accessToken: browserShell.facebookAccessToken }),
  },
  BrevantilAlerts: {
    checkPermissions: async () => ({ display: "granted" }),
    requestPermissions: async () => ({ display: "granted" }),
    show: async (notification) => void browserShell.shownNotifications.push(notification),
  },
  BrevantilDocuments: {
    async export({ uri, filename, mimeType }) {
      const { Filesystem } = await import("@capacitor/filesystem");
      const { data } = await Filesystem.readFile({ path: uri });
      const file = await fetch(`data:${mimeType};base64,${data}`);
      offerDownload(await file.blob(), filename);
    },
  },
};

/** Lets the application run whole in a plain browser, without the Android shell. */
export const installBrowserShell = () => {
  Object.assign(standInPlugins, plugins);
  window.browserShell = browserShell;
};
