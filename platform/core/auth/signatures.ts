import { createHmac, timingSafeEqual } from "node:crypto";
import { collection, type Store } from "../store";
import { newSecret } from "./secrets";

/** One key, drawn when a data file first needs it. */
const signingKeys = collection<{ signingKeyId: number; key: string }>()("signingKeys", "signingKeyId");

/** A signature is only valid for the purpose that it was made for. */
type Purpose = "checkoutLink" | "tracking" | "paymentForm" | "readerPicture";

/** 32 bytes in base64url. */
export const sign = (store: Store, purpose: Purpose, ...values: unknown[]) => {
  const { key } = store(signingKeys).get(1) ?? store(signingKeys).put({ signingKeyId: 1, key: newSecret(32) });
  return createHmac("sha256", key)
    .update(JSON.stringify([purpose, ...values]))
    .digest("base64url");
};

export const isSigned = (store: Store, signature: unknown, purpose: Purpose, ...values: unknown[]) => {
  const given = Buffer.from(typeof signature === "string" ? signature : "");
  const expected = Buffer.from(sign(store, purpose, ...values));
  return given.length === expected.length && timingSafeEqual(given, expected);
};
