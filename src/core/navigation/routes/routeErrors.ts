export class RouteRedirectError extends Error {
  constructor(readonly href: string) {
    super("Route redirect");
  }
}

/** Stops rendering a page and replaces it with another one. */
export function redirect(href: string): never {
  throw new RouteRedirectError(href);
}

/** Stops rendering a page whose URL names nothing. */
export function notFound(): never {
  throw new Error("Route introuvable");
}
