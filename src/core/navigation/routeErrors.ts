export class RouteRedirectError extends Error {
  constructor(readonly href: string) {
    super("Route redirect");
  }
}

/** Stops drawing a page and replaces it with another one. */
export function redirect(href: string): never {
  throw new RouteRedirectError(href);
}

/** Stops drawing a page whose address means nothing. */
export function notFound(): never {
  throw new Error("Route introuvable");
}
