import { read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { readBoolean, readMembers, readNullableString } from "@/core/records/checks";

const parseAccountLinkStatus = (data: unknown) =>
  readMembers(data, "data", { linked: readBoolean, providerEmail: readNullableString });
export type AccountLinkStatus = ReturnType<typeof parseAccountLinkStatus>;

/** The accounts elsewhere that open this one. */
export const accountLinksApi = Object.freeze({
  google: () => utilisateurClient.request("/account/links/google", read).then(parseAccountLinkStatus),
  facebook: () => utilisateurClient.request("/account/links/facebook", read).then(parseAccountLinkStatus),
});
