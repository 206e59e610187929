import { randomUUID } from "node:crypto";
import multipart from "@fastify/multipart";
import Fastify, { type FastifyInstance, type FastifyReply, type FastifyRequest } from "fastify";
import { isModuleKey } from "@/core/records/moduleKeys";
import { platformAreas } from "../platformAreas";
import { answerError } from "./answerError";
import type { AreaTools, DeclareRoute } from "./area";
import { openOutbox } from "./outbox";
import { openRealtime, type SocketEventHandler } from "./realtime";
import { Refusal } from "./refusal";
import type { Services } from "./services";
import { openSessions } from "./sessions";
import { collection, openStore, type Store } from "./store";

export type PlatformSettings = {
  /** 0 takes any free one. */
  port: number;
  /** The SQLite file, or ":memory:". */
  dataFile: string;
  /** How long a session token opens the platform before it must be renewed. */
  sessionMinutes?: number;
};

const megabyte = 1024 * 1024;
const loopback = /^https?:\/\/(127\.0\.0\.1|localhost)(:\d+)?$/;
const allowedHeaders = [
  "authorization",
  "content-type",
  "x-espace-id",
  "x-brevantil-transport",
  "x-brevantil-device",
  "x-brevantil-application-origin",
  "x-payment-tracking-token",
  "x-request-id",
].join(", ");

export type Platform = Awaited<ReturnType<typeof startPlatform>>;

export const startPlatform = async ({ port, dataFile, sessionMinutes = 60 }: PlatformSettings) => {
  const http = Fastify({ bodyLimit: 16 * megabyte, forceCloseConnections: true, genReqId: () => randomUUID() });
  const store = openStore(dataFile);
  const services: Services = {
    store,
    outbox: openOutbox(store),
    sessions: openSessions(store, sessionMinutes),
    realtime: openRealtime(http.server),
  };

  await http.register(multipart, { limits: { fileSize: 32 * megabyte } });
  readBodies(http);
  http.addHook("onRequest", allowPages);
  http.setErrorHandler(answerError);
  http.setNotFoundHandler((request, reply) =>
    answerError(new Refusal(404, "routeNotFound", "Cette adresse n’existe pas."), request, reply),
  );

  const socketHandlers: [string, SocketEventHandler][] = [];
  const declare =
    (method: "GET" | "POST" | "PUT" | "PATCH" | "DELETE"): DeclareRoute =>
    (path, scope, answer) => {
      const handler = async (request: FastifyRequest, reply: FastifyReply) => {
        const caller = scope(request, services);
        const data = await answer({
          ...services,
          ...caller,
          request,
          reply,
          params: request.params as Record<string, string>,
          query: request.query as Record<string, string | undefined>,
          body: (request.body ?? {}) as Record<string, unknown>,
        });
        return reply.sent || data === reply ? reply : reply.send({ ok: true, data: data ?? null });
      };
      for (const url of spellings(path)) http.route({ method, url, handler });
    };
  const tools: AreaTools = {
    get: declare("GET"),
    post: declare("POST"),
    put: declare("PUT"),
    patch: declare("PATCH"),
    remove: declare("DELETE"),
    on: (event, handler) => void socketHandlers.push([event, handler]),
  };
  for (const area of platformAreas.flatMap(({ routes }) => routes)) area(tools);
  addDemoData(store);

  services.realtime.listen(services, socketHandlers);
  const url = await http.listen({ host: "127.0.0.1", port });

  return {
    ...services,
    url,
    close: async () => {
      services.realtime.close();
      await http.close();
      store.close();
    },
  };
};

const demoFills = collection<{ demoFillId: number; name: string }>()("demoFills", "demoFillId");

/** Each area's demo data comes in once, also into a data file that is older than the area. */
const addDemoData = (store: Store) => {
  for (const fill of platformAreas.flatMap(({ demoData }) => demoData))
    if (!store(demoFills).find({ name: fill.name }))
      store.atomically(() => {
        fill(store);
        store(demoFills).add({ name: fill.name });
      });
};

/** The routes of a module answer with and without "/api" in front. */
const spellings = (path: string) => {
  const plain = path.replace(/^\/api\//, "/");
  return isModuleKey(plain.split("/")[1] ?? "") ? [plain, `/api${plain}`] : [path];
};

/** A request may announce JSON and bring none; the platform's own pages send plain forms; the rest are files. */
const readBodies = (http: FastifyInstance) => {
  http.addContentTypeParser("application/x-www-form-urlencoded", { parseAs: "string" }, (_request, body, done) =>
    done(null, Object.fromEntries(new URLSearchParams(String(body)))),
  );
  http.addContentTypeParser("*", { parseAs: "buffer" }, (_request, body, done) => done(null, body));
  http.addContentTypeParser("application/json", { parseAs: "string" }, (_request, body, done) => {
    try {
      done(null, body === "" ? {} : JSON.parse(String(body)));
    } catch {
      done(new Refusal(400, "invalidPayload", "La requête contient un JSON invalide."));
    }
  });
};

const allowPages = async (request: FastifyRequest, reply: FastifyReply) => {
  const { origin } = request.headers;
  if (!origin) return;
  // A page from elsewhere that is open in the same browser has no business here.
  if (!loopback.test(origin)) throw new Refusal(403, "forbidden", "Cette page ne peut pas appeler la plateforme.");
  reply.headers({
    "access-control-allow-origin": origin,
    "access-control-allow-headers": allowedHeaders,
    "access-control-allow-methods": "GET, POST, PUT, PATCH, DELETE",
    "access-control-allow-credentials": "true",
    "access-control-expose-headers": "x-brevantil-session, content-disposition",
    "access-control-max-age": "600",
    vary: "origin",
  });
  if (request.method === "OPTIONS") return reply.status(204).send();
};
