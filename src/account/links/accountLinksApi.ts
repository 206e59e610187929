/*
 * Reads the Google and Facebook link statuses through the user's client; both answers pass the
 * same parser, so callers handle one shape for either provider.
 */
import * as v from "valibot";
import { read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { answerParser, openObject } from "@/core/records/answers";

/**
 * A linked account may come without an address: `providerEmail` accepts null, but not undefined.
 */
const accountLinkStatusSchema = openObject({ linked: v.boolean(), providerEmail: v.nullable(v.string()) });
export type AccountLinkStatus = v.InferOutput<typeof accountLinkStatusSchema>;
const parseAccountLinkStatus = answerParser(accountLinkStatusSchema);

/** The accounts elsewhere that open this one. */
export const accountLinksApi = Object.freeze({
  google: () => utilisateurClient.request("/account/links/google", read).then(parseAccountLinkStatus),
  facebook: () => utilisateurClient.request("/account/links/facebook", read).then(parseAccountLinkStatus),
});
