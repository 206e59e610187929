import type { FastifyReply, FastifyRequest } from "fastify";
import type { AnswerFormat } from "./http/answers";
import type { UploadedFile } from "./http/uploads";
import type { GuestCheck, SocketEvent, SocketEventHandler } from "./realtime";
import type { Scope } from "./scopes";
import type { Services } from "./services";
import type { Store } from "./store";

export type RouteContext = Services & {
  params: Record<string, string>;
  query: Record<string, string | undefined>;
  /** The JSON body, or the text fields of a form. Read it with `parseInput(schema, body)`. */
  body: unknown;
  /** The files of a multipart form, in their order. */
  files: UploadedFile[];
  request: FastifyRequest;
  /** For an answer that is not JSON: `return reply.type("application/pdf").send(bytes)`. */
  reply: FastifyReply;
};

export type RouteOptions = {
  /** The largest JSON body in bytes, where the default of 16 MB doesn't fit. */
  bodyLimit?: number;
  /** The query parameters that may come several times. The handler gets their values joined by commas. */
  repeatable?: string[];
};

/** What the handler returns is the answer's data; a `Refusal` that it throws is the answer's error. */
type DeclareRoute<Result> = <Caller extends object>(
  path: string,
  scope: Scope<Caller>,
  handler: (context: RouteContext & Caller) => Result,
  options?: RouteOptions,
) => void;

export type RouteMethods<Result = unknown> = Record<"get" | "post" | "put" | "patch" | "remove", DeclareRoute<Result>>;

/** Anything but a promise. `catch` tells them apart, since Fastify's reply has a `then`. */
// biome-ignore lint/suspicious/noConfusingVoidType: a handler may return nothing
type NotPromise = void | null | string | number | boolean | (object & { catch?: never });

/**
 * Each route runs in one transaction, so its handler is synchronous. A POST request that is sent again under the same
 * `x-request-id` gets its first answer, without another run.
 */
export type AreaTools = RouteMethods<NotPromise> & {
  /**
   * For a route that must wait (PDF, OCR). It wraps its writes in `store.transaction` itself. A repeated request runs
   * again, since a PDF’s token serves once; a creation can call `answerOnce` in its transaction.
   */
  withoutTransaction: RouteMethods;
  /** Handles an event of a signed-in client, in one transaction. What the handler returns is the acknowledgement. */
  on: (event: SocketEvent, handler: SocketEventHandler) => void;
  /** Accepts realtime connections that bring another proof than a session. They only listen, in one room. */
  admitGuests: (check: GuestCheck) => void;
  /** Runs once the data is ready, before the first request: to resume what a restart interrupted. */
  onStart: (resume: (services: Services) => void) => void;
  /** Releases a resource when the platform closes. */
  onClose: (release: () => unknown) => void;
};

/** Declares a group of routes and event handlers. */
export type Area = (tools: AreaTools) => void;

/** Adds demo records, once for each data file. It is known by its function's name. */
export type DemoData = (store: Store) => void;

/** What the `area.ts` of a folder in `areas/` exports. */
export type PlatformArea = {
  routes: Area[];
  demoData: DemoData[];
  /** This area's routes under these paths answer bare records and `{ error: "texte" }`. */
  withoutEnvelope?: string[];
  /** The format of its other routes, if not the envelope. */
  format?: AnswerFormat;
};
