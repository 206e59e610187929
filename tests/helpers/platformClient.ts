import { espaces, findByEmail, utilisateurs } from "@platform/core/accounts";
import { type DemoPerson, demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { espaceOrigin } from "@platform/core/platformDomain";
import { type Platform, type PlatformSettings, startPlatform } from "@platform/core/server";
import { io, type Socket } from "socket.io-client";
import { expect, inject, onTestFinished, vi } from "vitest";
import { setActiveEspaceId } from "@/core/api/activeEspace";
import { parseRegistrationDraft } from "@/core/records/account";
import { type NativeBridge, setNativeBridge } from "@/core/shell/nativeBridge";

/** A demo person's name, or the e-mail address of any account. */
export type Login = DemoPerson | `${string}@${string}`;

export type TestPlatform = Awaited<ReturnType<typeof startTestPlatform>>;
export type Device = ReturnType<typeof openDevice>;

/** A platform with fresh demo data, closed when the test ends. */
export const startTestPlatform = async (settings: Partial<PlatformSettings> = {}) => {
  // The run's demo data is that of all areas, dated from the real clock; a data file may hold its own already.
  const copyOf = settings.areas || settings.dataFile || vi.getMockedSystemTime() ? undefined : inject("demoFile");
  const platform = await startPlatform({ port: 0, dataFile: ":memory:", copyOf, ...settings });
  onTestFinished(platform.close);

  const signIn = (login: Login, espaceId: number | null = demo.epicerie) => {
    const { store, sessions } = platform;
    const person = isDemoPerson(login) ? store(utilisateurs).get(demo[login]) : findByEmail(store, login);
    const { token } = sessions.create(person ?? expect.fail(`No account for ${login}`), "Test");
    return openDevice(platform, token, espaceId);
  };

  return {
    ...platform,
    /** A device on which the person is signed in, with a workspace open. */
    signIn,
    /** A device without a session. */
    openDevice: () => openDevice(platform, "", null),
    /** A workspace's records, to arrange or to check what no route shows. */
    own: (espaceId = demo.epicerie) => ownedBy(platform.store, espaceId),
    /** From here on the application's own API clients call this platform as this person; as nobody with null. */
    become: (login: Login | null, espaceId = demo.epicerie) => {
      const device = login ? signIn(login, espaceId) : openDevice(platform, "", null);
      const bridge: Partial<NativeBridge> = {
        headers: async () =>
          new Headers({
            ...(device.token && { authorization: `Bearer ${device.token}` }),
            ...originHeader(platform, espaceId),
          }),
        receiveHeaders: async (readHeader) => {
          device.token = readHeader("x-brevantil-session") ?? device.token;
        },
      };
      setNativeBridge(bridge as NativeBridge);
      setActiveEspaceId(espaceId);
      vi.stubEnv("NEXT_PUBLIC_API_URL", platform.url);
      onTestFinished(() => void vi.unstubAllEnvs());
      return device;
    },
  };
};

const isDemoPerson = (login: Login): login is DemoPerson => !login.includes("@");

/** The application stands on the host of the workspace that is open. */
const originHeader = ({ store }: Platform, espaceId: number | null) => {
  const espace = store(espaces).get(espaceId);
  return espace && { "x-brevantil-application-origin": espaceOrigin(espace.sousDomaine) };
};

/** Like the shell, a device keeps the last session token that an answer brought. */
export const openDevice = (platform: Platform, token: string, espaceId: number | null) => {
  const device = {
    token,
    espaceId,
    /** The raw answer to "METHOD /path". The body is sent as JSON, unless it is a form or a text. */
    send: async (route: string, body?: object | string, headers: Record<string, string> = {}) => {
      const [method, path] = route.split(" ");
      const isForm = body instanceof FormData;
      const response = await fetch(`${platform.url}${path}`, {
        method,
        redirect: "manual",
        headers: {
          ...(device.token && { authorization: `Bearer ${device.token}` }),
          ...(device.espaceId && { "x-espace-id": String(device.espaceId) }),
          ...originHeader(platform, device.espaceId),
          ...(!isForm && { "content-type": "application/json" }),
          ...headers,
        },
        body: isForm || typeof body === "string" ? body : JSON.stringify(body),
      });
      device.token = response.headers.get("x-brevantil-session") ?? device.token;
      return response;
    },
    /** The answer's data, or its refusal as a text: "404 invalidReference"; without the envelope, "404 Sa phrase.". */
    call: async (route: string, body?: object | string, headers?: Record<string, string>) => {
      const response = await device.send(route, body, headers);
      const answer = await response.json();
      if (!response.ok) return `${response.status} ${answer.error.code ?? answer.error}`;
      return answer.ok === true ? answer.data : answer;
    },
    /** The device's realtime connection, once it is accepted. */
    connect: async () => {
      const auth = { mobileSessionToken: device.token };
      const socket = io(platform.url, { transports: ["websocket"], auth, forceNew: true, reconnection: false });
      onTestFinished(() => void socket.disconnect());
      await new Promise<void>((resolve, reject) => socket.once("connect", resolve).once("connect_error", reject));
      return socket;
    },
  };
  return device;
};

/** The first three steps of a registration, without a telephone. Returns the body of the last one. */
export const prepareAccount = async ({ outbox, openDevice }: TestPlatform, email: string) => {
  const { call } = openDevice();
  const { registrationDraftId } = parseRegistrationDraft(await call("POST /auth/registration-drafts", { email }));
  const path = `/auth/registration-drafts/${registrationDraftId}`;
  const code = outbox.lastTo(email)?.text.match(/\d{6}/)?.[0];
  expect(await call(`POST ${path}/confirmation-email`, { code: `${code}0` })).toBe("400 invalidPayload");
  parseRegistrationDraft(await call(`POST ${path}/confirmation-email`, { code }));
  parseRegistrationDraft(await call(`PATCH ${path}`, { nom: "Rasoa", prenom: "Lova", telephone: "" }));
  return { registrationDraftId, motDePasse: "Un-mot-2-passe" };
};

/** The payload of the next such event. Call it before the request that causes the event. */
export const nextEvent = (socket: Socket, event: string) => new Promise((resolve) => socket.once(event, resolve));
