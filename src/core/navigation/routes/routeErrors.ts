export class RouteRedirectError extends Error {
  constructor(readonly href: string) {
    super("Route redirect");
  }
}

/** Stops rendering a page and replaces it with another one. */
export function redirect(href: string): never {
  throw new RouteRedirectError(href);
}

/** The code of a page didn't arrive. */
export class PageCodeError extends Error {
  constructor(cause: unknown) {
    super("Le code de la page n’est pas arrivé.", { cause });
  }
}

export class NotFoundError extends Error {
  constructor() {
    super("Route introuvable");
  }
}

/** Stops rendering a page whose URL names nothing. */
export function notFound(): never {
  throw new NotFoundError();
}

/** Thrown by a workspace page that the member's role doesn't open. */
export class PageRefusedError extends Error {
  constructor() {
    super("Cette page espace n’est pas accessible.");
  }
}
