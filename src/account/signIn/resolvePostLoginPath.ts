import { type AccountAudience, type AccountSession, resolveAccountAudience } from "@/core/records/account";

const landingPaths: Record<AccountAudience, string> = {
  systemAdmin: "/comptes/dashboard/systeme",
  serviceClient: "/service-client",
  customer: "/",
};

/** Where a person goes after signing in: back to the page that asked for it, or to the home of their kind of account. */
export const resolvePostLoginPath = (session: Pick<AccountSession, "systemRoles">, redirect: string | null) =>
  redirect ?? landingPaths[resolveAccountAudience(session)];
