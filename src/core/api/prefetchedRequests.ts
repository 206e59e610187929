import { withBridgeHeaders } from "../shell/bridgeFetch";
import { getNativeBridge } from "../shell/nativeBridge";
import { read } from "./requestInits";
import { apiUrl } from "./transport/apiUrl";

/** A null answer can't be used: the request is then sent the usual way. */
type Prefetched = { answer: Promise<Response | null>; controller: AbortController; sentAt: number };

const maxAgeMs = 10_000;
const prefetched = new Map<string, Prefetched>();
let lastSending: Promise<unknown> = Promise.resolve();
/** When each realtime event last arrived. */
const lastEvents = new Map<string, number>();
/** The events that the load now being started follows. */
let followedEvents: readonly string[] = [];

const keyOf = (path: string, espaceId: number | null) => `${espaceId} ${path}`;

const send = async (path: string, headers: Headers, signal: AbortSignal) => {
  if (!headers.has("authorization")) return null;
  const answer = await fetch(apiUrl(path), { ...read, credentials: "omit", headers, signal });
  // By the time it is read the session may have been renewed.
  if (answer.status === 401) return null;
  await getNativeBridge()?.receiveHeaders((name) => answer.headers.get(name));
  return answer;
};

/**
 * Sends a GET ahead of the code that needs it, if a session is stored. The next request for the same path and workspace
 * gets its answer, once; an answer that nobody asks for is dropped.
 */
export const prefetchRequest = (path: string, espaceId: number | null) => {
  const controller = new AbortController();
  const readingHeaders = withBridgeHeaders(espaceId === null ? {} : { "x-espace-id": String(espaceId) });
  // By the time a failed one is asked for, the network may be back.
  const answer = readingHeaders.then((headers) => send(path, headers, controller.signal)).catch(() => null);
  prefetched.set(keyOf(path, espaceId), { answer, controller, sentAt: Date.now() });
  lastSending = readingHeaders.catch(() => {});
};

/** Resolves once the requests prefetched so far have left: each first waits for the device to give its session. */
export const whenPrefetchesSent = () => lastSending;

/** The answer to this request if it was prefetched a moment ago. `signal` aborts it as it would any request. */
export const takePrefetchedAnswer = (path: string, espaceId: number | null, signal?: AbortSignal | null) => {
  const key = keyOf(path, espaceId);
  const request = prefetched.get(key);
  prefetched.delete(key);
  if (!request || Date.now() - request.sentAt > maxAgeMs || signal?.aborted) return null;
  if (followedEvents.some((event) => (lastEvents.get(event) ?? 0) >= request.sentAt)) return null;
  signal?.addEventListener("abort", () => request.controller.abort(signal.reason));
  return request.answer;
};

/** Called when any data may have changed: after a write or a lost connection. */
export const dropPrefetchedAnswers = () => prefetched.clear();

export const noteRealtimeEvent = (event: string) => {
  lastEvents.set(event, Date.now());
};

/** Calls `load`. The request that it sends at once gets no prefetched answer from before one of these events. */
export const loadFollowing = <Data>(events: readonly string[], load: () => Promise<Data>) => {
  followedEvents = events;
  try {
    return load();
  } finally {
    followedEvents = [];
  }
};
