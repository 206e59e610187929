import { pathOf } from "@/core/navigation/appPaths";

const mask = "***";
const invitationToken = /(?<=^\/invitations\/)(?!acceptation(?:\/|$))[^/]+/i;

/** The address without what would let its reader answer an invitation or change a password in somebody’s place. */
export const maskAddressSecrets = (address: string | URL): URL => {
  const masked = new URL(address);
  masked.pathname = masked.pathname.replace(invitationToken, mask);

  const { searchParams } = masked;
  if (searchParams.has("token")) searchParams.set("token", mask);
  const wayBack = searchParams.get("redirect");
  if (wayBack !== null && URL.canParse(wayBack, masked))
    searchParams.set("redirect", pathOf(maskAddressSecrets(new URL(wayBack, masked))));
  return masked;
};
