import { isSafeInternalPath } from "@/core/navigation/appPaths";

/** The page that asked for the sign-in. An address that could lead out of the application counts as none. */
export const readRedirect = (searchParams: URLSearchParams) => {
  const redirect = searchParams.get("redirect");
  return redirect !== null && isSafeInternalPath(redirect) ? redirect : null;
};
