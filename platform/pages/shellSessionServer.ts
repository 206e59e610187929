import { randomUUID } from "node:crypto";
import type { IncomingMessage, ServerResponse } from "node:http";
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
  const deviceId = cookies.get("shellDevice") ?? randomUUID();
  if (request.method === "GET") {
    keep(response, { shellDevice: deviceId });
    return answer(response, 200, { token: cookies.get("shellToken") ?? null, deviceId });
  }
  if (request.method === "PUT") {
    const { token } = JSON.parse(await readBody(request)) as { token: string | null };
    keep(response, { shellDevice: deviceId, shellToken: token });
    return answer(response, 200, null);
  }
  return answer(response, 405, null);
};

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

const readCookies = (header = "") =>
  new Map(
    header
      .split(";")
      .map((pair) => pair.trim().split("="))
      .flatMap(([name, value]) => (name && value ? [[name, decodeURIComponent(value)] as const] : [])),
  );

const readBody = async (request: IncomingMessage) => {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks).toString("utf8");
};
