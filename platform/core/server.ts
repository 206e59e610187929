import { randomUUID } from "node:crypto";
import Fastify from "fastify";
import { platformAreas } from "../platformAreas";
import type { PlatformArea } from "./area";
import { openSessions } from "./auth/sessions";
import { addDemoData } from "./demoData";
import { envelope, errorHandler } from "./http/answers";
import { compressAnswer } from "./http/compressAnswer";
import { allowLocalPages } from "./http/cors";
import { createCallLimit } from "./http/limitCalls";
import { addBodyParsers, megabyte } from "./http/requests";
import { declareAreas } from "./http/routes";
import { openOutbox } from "./outbox";
import { openRealtime } from "./realtime";
import { Refusal } from "./refusal";
import type { Services } from "./services";
import { openStore } from "./store";

export type PlatformSettings = {
  /** 0 takes any free one. */
  port: number;
  /** The SQLite file, or ":memory:". */
  dataFile: string;
  /** A data file whose contents a new `dataFile` starts with. */
  copyOf?: string;
  /** How long a session token is valid before it must be renewed. */
  sessionMinutes?: number;
  areas?: PlatformArea[];
};

export type Platform = Awaited<ReturnType<typeof startPlatform>>;

export const startPlatform = async (settings: PlatformSettings) => {
  const { port, dataFile, copyOf, sessionMinutes = 60, areas = platformAreas } = settings;
  const answerError = errorHandler(envelope);
  const http = Fastify({
    bodyLimit: 16 * megabyte,
    exposeHeadRoutes: false,
    forceCloseConnections: true,
    genReqId: () => randomUUID(),
    frameworkErrors: answerError,
  });
  const store = openStore(dataFile, copyOf);
  const services: Services = {
    store,
    outbox: openOutbox(store),
    sessions: openSessions(store, sessionMinutes),
    realtime: openRealtime(http.server, store),
    callLimit: createCallLimit(),
    origin: () => http.listeningOrigin,
  };
  const close = async () => {
    services.realtime.close();
    await http.close();
    store.close();
  };

  try {
    await addBodyParsers(http);
    http.addHook("onRequest", allowLocalPages);
    http.addHook("onSend", compressAnswer);
    http.setErrorHandler(answerError);
    http.setNotFoundHandler(() => {
      throw new Refusal(404, "routeNotFound", "Cette adresse n’existe pas.");
    });
    const routes = declareAreas(http, services, areas);
    addDemoData(
      store,
      areas.flatMap(({ demoData }) => demoData),
    );
    services.realtime.listen(services);
    return { ...services, routes, url: await http.listen({ host: "127.0.0.1", port }), close };
  } catch (error) {
    await close();
    throw error;
  }
};
