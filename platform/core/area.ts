import type { FastifyReply, FastifyRequest } from "fastify";
import type { SocketEventHandler } from "./realtime";
import type { Scope } from "./scopes";
import type { Services } from "./services";

export type RouteContext = Services & {
  params: Record<string, string>;
  query: Record<string, string | undefined>;
  /** The JSON body, unread: the route checks what it takes from it. */
  body: Record<string, unknown>;
  request: FastifyRequest;
  /** For an answer that is not an envelope: a file, a header. */
  reply: FastifyReply;
};

/** What the route returns becomes the `data` of the answer; a `Refusal` becomes its error. */
export type DeclareRoute = <Caller extends object>(
  path: string,
  scope: Scope<Caller>,
  answer: (context: RouteContext & Caller) => unknown,
) => void;

export type AreaTools = {
  get: DeclareRoute;
  post: DeclareRoute;
  put: DeclareRoute;
  patch: DeclareRoute;
  remove: DeclareRoute;
  /** An event that a signed-in client sends; what it returns is the acknowledgement. */
  on: (event: string, handler: SocketEventHandler) => void;
};

/** One part of the platform: its routes and the events it listens to. */
export type Area = (tools: AreaTools) => void;

/** Puts an area's first records into the store. */
export type DemoData = (store: Services["store"]) => void;

/** What the `area.ts` of a folder in `areas/` exports. */
export type PlatformArea = { routes: Area[]; demoData: DemoData[] };
