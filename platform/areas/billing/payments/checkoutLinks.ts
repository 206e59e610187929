/*
 * Turns a chosen offer into a signed link to the payment page, and reads such a link back. No
 * order is stored for it: the link itself carries the offer, the workspace, the order and the
 * time, all covered by the signature.
 */
import { newSecret } from "@platform/core/auth/secrets";
import { isSigned, sign } from "@platform/core/auth/signatures";
import { Refusal } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import type { CheckoutLink } from "@/billing/records/checkout";
import type { BillingCycle } from "@/billing/records/subscription";

const validSeconds = 60 * 60;
const nowInSeconds = () => Math.floor(Date.now() / 1000);

type LinkedOffer = { espaceId: number; codeAbonnement: string; cycleFacturation: BillingCycle };

/** `sku` names the offer, `docid` the workspace and this one order, and `exbo` 1 says that a workspace buys. */
export const createCheckoutLink = (store: Store, offer: LinkedOffer): CheckoutLink => {
  const sku = `${offer.codeAbonnement}.${offer.cycleFacturation}`;
  // The random part tells apart two orders of one workspace for the same offer.
  const docid = `${offer.espaceId}.${newSecret(12)}`;
  const ts = nowInSeconds();
  // `readCheckoutLink` must pass the same values in the same order.
  const sig = sign(store, "checkoutLink", sku, docid, "1", String(ts));
  const query = new URLSearchParams({ sku, docid, exbo: "1", ts: String(ts), sig });
  return { url: `/paiement?${query}`, sku, docid, exbo: 1, ts, sig };
};

export const readCheckoutLink = (
  store: Store,
  { sku = "", docid = "", exbo, ts, sig }: Record<string, string | undefined>,
): LinkedOffer & { orderId: string } => {
  if (!isSigned(store, sig, "checkoutLink", sku, docid, exbo, ts))
    throw new Refusal(400, "invalidPayload", "Ce lien de paiement est invalide. Choisissez à nouveau votre offre.");
  // Tested after the signature, so `ts` is known to be a number written here.
  if (nowInSeconds() - Number(ts) > validSeconds)
    throw new Refusal(410, "invalidState", "Ce lien de paiement a expiré. Choisissez à nouveau votre offre.");
  const [codeAbonnement = "", cycle] = sku.split(".");
  const cycleFacturation = cycle === "annual" ? "annual" : "monthly";
  // `parseInt` stops at the dot, while the whole `docid` serves as the order's id.
  return { orderId: docid, espaceId: Number.parseInt(docid, 10), codeAbonnement, cycleFacturation };
};
