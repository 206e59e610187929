/*
 * Describes payments made through the hosted form of a provider: the codes and labels of the means
 * of payment, the answer that starts a payment, and its later states. A payment starts with a
 * link, which is accepted only on the configured origin. Its tracking then gives either a bare
 * "notFound" or a full state. Both parsers word their faults with the same sentence.
 */
import * as v from "valibot";
import { answerParser, filledText, filledTextOrNull } from "@/core/records/answers";
import { isPlainObject } from "@/core/values/isPlainObject";
import { sortedKeysObject } from "./namedKeys";

/** `ARTEL_MONEY` is the provider's own spelling. */
export const papiProviderCodes = ["MVOLA", "ORANGE_MONEY", "ARTEL_MONEY", "BRED"] as const;
export type PapiProvider = (typeof papiProviderCodes)[number];

/**
 * The `Record` type makes a code without label and logo a compile error. A label can differ from
 * its code, so show the label.
 */
export const papiProviders: Record<PapiProvider, { label: string; logo: string }> = {
  MVOLA: { label: "MVola", logo: "/logos/mvola.png" },
  ORANGE_MONEY: { label: "Orange Money", logo: "/logos/orange.svg" },
  ARTEL_MONEY: { label: "Airtel Money", logo: "/logos/airtel.png" },
  BRED: { label: "Visa", logo: "/logos/visa.svg" },
};

export const paymentUpdatedEvent = "papi:payment:updated";

/** Where the provider's hosted form lives. Without the setting, no link and no message is accepted. */
export const papiPaymentFormOrigin = () => import.meta.env.NEXT_PUBLIC_PAPI_FORM_ORIGIN;

/**
 * `canParse` comes first because `new URL` throws on a text that isn't a full address. An origin
 * is scheme, host and port, so the path is free. Without the setting, a text is compared with
 * undefined and the result is false.
 */
export const isPaymentFormLink = (link: string) =>
  URL.canParse(link) && new URL(link).origin === papiPaymentFormOrigin();

const describeFault = (path: string) => `La réponse PAPI est invalide à ${path}.`;

const initialisationSchema = sortedKeysObject({
  status: v.picklist(["pending", "paid"]),
  paymentLink: v.pipe(v.string(), v.check(isPaymentFormLink)),
  paymentReference: filledText,
  referencePaiement: filledText,
  provider: v.picklist(papiProviderCodes),
  trackingToken: filledText,
});
export type PapiPaymentInitialisation = v.InferOutput<typeof initialisationSchema>;
export const parsePapiInitialisation = answerParser(initialisationSchema, describeFault);

/**
 * Has no other key: one more is told at "data".
 */
const notFoundSchema = sortedKeysObject({ status: v.literal("notFound") });
const updateSchema = sortedKeysObject({
  status: v.picklist(["pending", "paid", "failed", "expired", "cancelled", "ambiguous", "reconciling"]),
  referencePaiement: filledText,
  transactionId: filledTextOrNull,
  provider: v.picklist(papiProviderCodes),
  reviewRequired: v.boolean(),
  provisioned: v.boolean(),
});

/** The state of a payment that exists: the answer of a read, and the payload of the realtime event. */
export type PapiPaymentUpdate = v.InferOutput<typeof updateSchema>;

/**
 * Picks one schema by the status, so a fault is told against the shape that the answer claims.
 * What isn't an object goes to `updateSchema` and fails there.
 */
const trackingSchema = v.lazy((answer) =>
  isPlainObject(answer) && answer.status === "notFound" ? notFoundSchema : updateSchema,
);
/**
 * The other members exist only once "notFound" is ruled out.
 */
export type PapiPaymentTracking = v.InferOutput<typeof trackingSchema>;
export const parsePapiTracking = answerParser(trackingSchema, describeFault);
