import { randomUUID } from "node:crypto";
import type { IncomingMessage, ServerResponse } from "node:http";
import { json } from "node:stream/consumers";
import type { Plugin } from "vite";

export const shellSessionPath = "/_shell/session";

const cookieLifeInSeconds = 60 * 60 * 24 * 365;

/**
 * What the phone's secure storage does in the shell: keeps the session token and the device id where the page's
 * scripts can't read them at rest. The browser holds both in cookies that only this server sees.
 */
export const shellSessionServer = (): Plugin => ({
  name: "shell-session",
  configureServer: ({ middlewares }) => void middlewares.use(shellSessionPath, answerShellSession),
  configurePreviewServer: ({ middlewares }) => void middlewares.use(shellSessionPath, answerShellSession),
});

const answerShellSession = async (request: IncomingMessage, response: ServerResponse) => {
  // A page of another site can send a request here, but not with this header.
  if (request.headers["x-shell"] !== "browser") return answer(response, 403, null);

  const cookies = readCookies(request.headers.cookie);
  const deviceId = cookies.get("shellDevice") || randomUUID();
  if (request.method === "GET") {
    keep(response, { shellDevice: deviceId });
    return answer(response, 200, { token: cookies.get("shellToken") || null, deviceId, ...purchaseSwitch() });
  }
  if (request.method === "PUT") {
    const token = await readToken(request);
    if (token === undefined) return answer(response, 400, null);
    keep(response, { shellDevice: deviceId, shellToken: token });
    return answer(response, 200, null);
  }
  return answer(response, 405, null);
};

/** The shell sells nothing; `BREVANTIL_PURCHASES=1` lifts that rule in the browser's stand-in. */
const purchaseSwitch = () => process.env.BREVANTIL_PURCHASES === "1" && { allowsPurchases: true };

const answer = (response: ServerResponse, status: number, body: unknown) => {
  response.writeHead(status, { "content-type": "application/json", "cache-control": "no-store" });
  response.end(JSON.stringify(body));
};

const keep = (response: ServerResponse, values: Record<string, string | null>) =>
  response.setHeader(
    "set-cookie",
    Object.entries(values).map(
      ([name, value]) =>
        `${name}=${encodeURIComponent(value ?? "")}; Path=${shellSessionPath}; HttpOnly; SameSite=Strict; Max-Age=${value ? cookieLifeInSeconds : 0}`,
    ),
  );

/** The browser also sends the cookies of other local servers, which need not be percent-encoded: this parser never throws. */
const readCookies = (header = "") => new URLSearchParams(header.replaceAll("&", "%26").replace(/;\s*/g, "&"));

/** The token to store, null to clear it; undefined for a body that holds neither. */
const readToken = async (request: IncomingMessage) => {
  const { token } = Object(await json(request).catch(() => null));
  return token === null || (typeof token === "string" && /^[ -~]*$/.test(token)) ? token : undefined;
};
