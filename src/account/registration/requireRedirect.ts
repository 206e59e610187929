import { isSafeInternalPath } from "@/core/navigation/appPaths";

/** The page that waits for the end of a registration, if one does. */
export const requireRedirect = (searchParams: URLSearchParams) => {
  const redirect = searchParams.get("redirect");
  if (redirect !== null && !isSafeInternalPath(redirect))
    throw new Error("Le chemin de redirection doit rester relatif à l’application.");
  return redirect;
};
