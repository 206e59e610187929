import * as v from "valibot";
import { optionalText, recordId } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { metadataSchema, type WifiMetadata } from "./metadata";
import type { WifiPlan } from "./plan";

/** A sale at the counter: paid in cash, by somebody who isn’t named. */
export const wifiSaleInputSchema = v.object({
  voucherId: recordId(),
  planId: recordId(),
  customerId: v.null(),
  paymentMethod: v.literal("cash"),
  paymentReference: optionalText(180),
  amount: v.number(),
  status: v.literal("confirmed"),
  metadata: metadataSchema,
});
export type WifiSaleInput = v.InferOutput<typeof wifiSaleInputSchema>;

/** In the metadata of a ticket or a sale that was made at the counter. */
export const counterSource = "siteQuickSale";

export const counterSaleOf = (
  voucherId: number,
  { planId, price }: Pick<WifiPlan, "planId" | "price">,
): WifiSaleInput => ({
  voucherId,
  planId,
  customerId: null,
  paymentMethod: "cash",
  paymentReference: null,
  amount: price,
  status: "confirmed",
  metadata: { source: counterSource },
});

export const wifiPaymentMethodWords = { cash: "Espèces" } satisfies Words;
export const wifiSaleStatusWords = { confirmed: ["Confirmée", "good"] } satisfies Words;

export type WifiSale = {
  saleId: number;
  voucherId: number;
  planId: number;
  customerId: number | null;
  paymentMethod: string;
  paymentReference: string | null;
  amount: number;
  currency: string;
  /** `confirmed` for a completed sale. */
  status: string;
  soldAt: string | null;
  metadata: WifiMetadata;
};
