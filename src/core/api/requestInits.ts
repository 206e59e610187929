export type ApiRequestInit = RequestInit & {
  /** How long a JSON request waits for its answer: 60 s by default, null for no limit. */
  timeoutMs?: number | null;
  /** A failure doesn't bring up the module's outage screen: the page reports it itself, and stays in use. */
  keepsPageShown?: boolean;
  /** A POST that changes nothing that pages read: what was prefetched stays good. */
  keepsPrefetched?: boolean;
};

export const isWrite = ({ method = "GET" }: { method?: string }) => method.toUpperCase() !== "GET";

/** The request options of the five kinds of operation, so that each reads in one line: `request(path, create(lieu))`. */
export const read: RequestInit = Object.freeze({ method: "GET", cache: "no-store" });
export const remove: RequestInit = Object.freeze({ method: "DELETE", cache: "no-store" });

/** A body travels as JSON, form data as it is. */
const withBody =
  (method: string) =>
  (body?: unknown): RequestInit => {
    if (body === undefined || body instanceof FormData) return { method, cache: "no-store", body };
    return { method, cache: "no-store", headers: { "content-type": "application/json" }, body: JSON.stringify(body) };
  };

export const create = withBody("POST");
export const replace = withBody("PUT");
export const update = withBody("PATCH");
export const removeWith = withBody("DELETE");

/** For the areas that want the JSON content type on every request but an upload, also on one without a body. */
export const withJsonType = (init: ApiRequestInit): ApiRequestInit => {
  if (init.body instanceof FormData) return init;
  const headers = new Headers(init.headers);
  headers.set("content-type", "application/json");
  return { ...init, headers };
};

/** An update of what was read: the server refuses it with a 409 once there is a newer version. Without one, it is accepted. */
export const replaceVersion = (body: unknown, version: string | undefined): RequestInit => {
  const init = replace(body);
  const headers = new Headers(init.headers);
  if (version) headers.set("x-brevantil-version", version);
  return { ...init, headers };
};

/** A creation that may be sent again after a lost answer: under the same UUID, the server carries it out once. */
export const createOnce = (body: unknown, requestId: string): RequestInit => {
  const init = create(body);
  const headers = new Headers(init.headers);
  headers.set("x-request-id", requestId);
  return { ...init, headers };
};
