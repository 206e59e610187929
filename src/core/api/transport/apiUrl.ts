const canonicalPrefix = /^\/[a-z0-9-]+(?:\/[a-z0-9-]+)*$/;

/** The platform's address without a slash at its end; it may hold a path. */
export const apiBaseUrl = (): string => import.meta.env.NEXT_PUBLIC_API_URL.replace(/\/$/, "");

/** The absolute address of an API path such as "/espaces?archive=true". */
export const apiUrl = (path: string) => {
  if (!path.startsWith("/")) throw new Error("Le chemin API doit commencer par /.");
  const authenticationPrefix: string = import.meta.env.NEXT_PUBLIC_AUTH_API_PREFIX ?? "";
  if (authenticationPrefix && !canonicalPrefix.test(authenticationPrefix))
    throw new Error("NEXT_PUBLIC_AUTH_API_PREFIX doit être un préfixe absolu canonique.");
  const isAuthentication = path === "/auth" || path.startsWith("/auth/");
  return `${apiBaseUrl()}${isAuthentication ? authenticationPrefix : ""}${path}`;
};
