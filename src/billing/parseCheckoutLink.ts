/*
 * Checks the server's answer to a request for a checkout link. The link's address must be a path
 * inside the application, and an answer that breaks a field's rule is reported through
 * `invalidPayment`.
 */
import * as v from "valibot";
import { isSafeInternalPath } from "@/core/navigation/appPaths";
import { answerParser, filledText } from "@/core/records/answers";
import { recordId } from "@/core/records/inputs";
import { invalidPayment } from "./records/checkout";
import { sortedKeysObject } from "./records/namedKeys";

const checkoutLinkSchema = sortedKeysObject({
  url: v.pipe(v.string(), v.check(isSafeInternalPath)),
  exbo: v.picklist([0, 1]),
  sku: filledText,
  docid: filledText,
  ts: recordId(),
  sig: filledText,
});

export const parseCheckoutLink = answerParser(checkoutLinkSchema, invalidPayment);
