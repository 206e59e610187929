/*
 * Fetches the files that a PDF embeds, under a time limit, and encodes them as data URLs. An
 * address is resolved against the page, then its protocol or origin selects a plain fetch, one
 * with cookies or the authenticated API call; other origins throw. The embedder adds a cache in
 * front of this path, kept for as long as that embedder lives.
 */
import { authenticatedFetch } from "@/core/api/apiClient";
import { receiveBody } from "@/core/api/transport/apiAnswer";
import { apiBaseUrl } from "@/core/api/transport/apiUrl";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { readFileAsBase64 } from "@/core/shell/saveFile";

const waitLimitMs = 15_000;
const fetchLimitMs = 20_000;

/** Fails in a sentence that begins with `label` when the work takes too long, and aborts its signal. */
export const withinTime = <Result>(label: string, work: (signal: AbortSignal) => Promise<Result>, ms = waitLimitMs) =>
  new Promise<Result>((resolve, reject) => {
    const controller = new AbortController();
    const timer = setTimeout(() => {
      // Rejects before aborting: the abort can make the work fail too, and only the first
      // settlement counts, so the caller reads this sentence. Work that ignores the signal runs
      // on, and its late result is dropped.
      reject(new Error(`${label} a dépassé le délai de ${ms} ms.`));
      controller.abort();
    }, ms);
    work(controller.signal)
      .then(resolve, (error: unknown) =>
        reject(error instanceof Error ? error : new Error(`${label} a produit une erreur non conforme.`)),
      )
      .finally(() => clearTimeout(timer));
  });

/** Only the page's own files and those of the API may enter a PDF. */
export const fetchResource = (address: string, label: string): Promise<Blob> =>
  withinTime(
    label,
    async (signal) => {
      // An invalid address or a forbidden origin throws before `catch` is attached, so neither
      // passes for a lost connection.
      const response = await request(new URL(address, document.baseURI), { cache: "force-cache", signal }).catch(
        (error: unknown) => {
          // Offline, `fetch` rejects with the browser's own English sentence.
          throw error instanceof TypeError ? new ApiNetworkError(error) : error;
        },
      );
      if (!response.ok) throw new Error(`${label} n’a pas pu être intégrée (${response.status}).`);
      const body = await response.blob();
      if (body.size === 0) throw new Error(`${label} est vide.`);
      return body;
    },
    fetchLimitMs,
  );

/**
 * Parameters of the type are cut: `image/svg+xml;charset=utf-8` becomes `image/svg+xml`. An empty
 * type falls back to the generic binary one.
 */
export const toDataUrl = async (body: Blob) =>
  `data:${body.type.split(";")[0] || "application/octet-stream"};base64,${await readFileAsBase64(body)}`;

export type EmbedResource = (address: string, label: string) => Promise<string>;

/** Turns addresses into data URLs, fetching each once. */
export const createResourceEmbedder = (): EmbedResource => {
  const dataUrls = new Map<string, Promise<string>>();
  return (address, label) => {
    // The promise is stored, not its result, so simultaneous requests share one fetch. A failure
    // is kept as well, worded with the label of the first caller.
    const dataUrl = dataUrls.get(address) ?? fetchResource(address, label).then(toDataUrl);
    dataUrls.set(address, dataUrl);
    return dataUrl;
  };
};

const request = (url: URL, init: RequestInit) => {
  // Tested before the origins: a `data:` URL has the opaque origin "null" and would end at the
  // throw.
  if (url.protocol === "data:" || url.protocol === "blob:") return fetch(url, { ...init, credentials: "omit" });
  if (url.origin === window.location.origin)
    return fetch(url, { ...init, credentials: "include" }).then((file) => receiveBody(file, init));
  if (url.origin === apiOrigin()) return authenticatedFetch(url, init);
  throw new Error(`La ressource externe ${url.href} est interdite dans un PDF.`);
};

const apiOrigin = () => {
  const { protocol, origin } = new URL(apiBaseUrl());
  if (protocol !== "http:" && protocol !== "https:")
    throw new Error("NEXT_PUBLIC_API_URL doit utiliser HTTP ou HTTPS.");
  // An origin has neither path nor final slash, so an address with either one is refused.
  if (origin !== apiBaseUrl()) throw new Error("NEXT_PUBLIC_API_URL doit être une origine HTTP canonique sans chemin.");
  return origin;
};
