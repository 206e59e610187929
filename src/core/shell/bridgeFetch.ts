import { getNativeBridge } from "./nativeBridge";

/** The given headers with those of the device's session, which win over headers of the same name. */
export const withBridgeHeaders = async (headers?: HeadersInit) => {
  const merged = new Headers(headers);
  const bridgeHeaders = await getNativeBridge()?.headers();
  bridgeHeaders?.forEach((value, name) => {
    merged.set(name, value);
  });
  return merged;
};

/** A fetch that carries the device's session and keeps the new one that an answer may bring. */
export const bridgeFetch = async (url: string | URL, init: RequestInit) => {
  const bridge = getNativeBridge();
  if (!bridge) return fetch(url, init);
  const response = await fetch(url, {
    ...init,
    credentials: "omit",
    headers: await withBridgeHeaders(init.headers),
  });
  await bridge.receiveHeaders((name) => response.headers.get(name));
  return response;
};
