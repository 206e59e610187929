/** Providers let people in where a sign-in or a registration starts. */
export const canSignInHere = (pathname: string, searchParams: URLSearchParams) =>
  pathname === "/connexion" || (pathname === "/inscriptions" && !searchParams.has("registrationDraftId"));
