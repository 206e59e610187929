import type { Plugin } from "vite";

type Settings = Record<string, string | undefined>;

const originsOf = (...addresses: (string | undefined)[]) =>
  addresses.flatMap((address) => (address ? [new URL(address).origin] : []));

/** Lets a page run the application's own code alone, and send what it knows to the platform alone. */
const buildPolicy = (settings: Settings) => {
  const api = originsOf(settings.NEXT_PUBLIC_API_URL);
  const socket = api.map((origin) => origin.replace(/^http/, "ws"));
  const signInAddresses = [settings.NEXT_PUBLIC_GOOGLE_SCRIPT_URL, settings.NEXT_PUBLIC_FACEBOOK_SCRIPT_URL];
  const signIn = originsOf(...signInAddresses);
  // Not from the whole origin: other addresses there answer with a script that the caller words.
  const signInScripts = signInAddresses.flatMap((address) => (address ? [new URL(".", address).href] : []));
  const facebook = settings.NEXT_PUBLIC_FACEBOOK_SCRIPT_URL ? ["https://*.facebook.com"] : [];
  const emailEditor = settings.NEXT_PUBLIC_UNLAYER_PROJECT_ID ? ["https://editor.unlayer.com"] : [];
  // The local platform plays its trailers and its payment form without https.
  const local = api.some((origin) => origin.startsWith("http:")) ? ["http://127.0.0.1:*"] : [];

  const sources = {
    "default-src": ["'none'"],
    "script-src": ["'self'", ...signInScripts, ...emailEditor],
    "style-src": ["'self'", "'unsafe-inline'", ...signIn],
    "img-src": ["'self'", "data:", "blob:", "https:", ...api],
    "media-src": ["'self'", "data:", "blob:"],
    "font-src": ["'self'", "data:"],
    "connect-src": ["'self'", "data:", "blob:", ...api, ...socket, ...signIn, ...facebook],
    "frame-src": ["'self'", "blob:", "https:", ...local],
    "worker-src": ["'self'", "blob:"],
    "object-src": ["'none'"],
    "base-uri": ["'none'"],
    "form-action": ["'self'"],
  };
  return Object.entries(sources)
    .map(([directive, allowed]) => `${directive} ${allowed.join(" ")}`)
    .join("; ");
};

/** In the page itself, since the shell has no server that could send it as a header. */
export const contentSecurityPolicy = (settings: Settings): Plugin => ({
  name: "content-security-policy",
  apply: "build",
  transformIndexHtml: () => [
    {
      tag: "meta",
      attrs: { "http-equiv": "Content-Security-Policy", content: buildPolicy(settings) },
      injectTo: "head-prepend",
    },
  ],
});
