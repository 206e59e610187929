import { isPlainObject, oneOf, readBoolean, readNonEmptyString, readWithMessage } from "@/core/records/checks";
import { readTextOrNull, sortedKeys, strictRecord, textThat } from "./strictRecord";

/** `ARTEL_MONEY` is the provider's own spelling. */
export const papiProviderCodes = ["MVOLA", "ORANGE_MONEY", "ARTEL_MONEY", "BRED"] as const;
export type PapiProvider = (typeof papiProviderCodes)[number];

export const papiProviders: Record<PapiProvider, { label: string; logo: string }> = {
  MVOLA: { label: "MVola", logo: "/logos/mvola.png" },
  ORANGE_MONEY: { label: "Orange Money", logo: "/logos/orange.svg" },
  ARTEL_MONEY: { label: "Airtel Money", logo: "/logos/airtel.png" },
  BRED: { label: "Visa", logo: "/logos/visa.svg" },
};

export const paymentUpdatedEvent = "papi:payment:updated";

/** Where the provider's hosted form lives. Without the setting, no link and no message is accepted. */
export const papiPaymentFormOrigin = () => import.meta.env.NEXT_PUBLIC_PAPI_FORM_ORIGIN;

export const isPaymentFormLink = (link: string) =>
  URL.canParse(link) && new URL(link).origin === papiPaymentFormOrigin();

const invalidAnswer = (path: string) => `La réponse PAPI est invalide à ${path}.`;

const readInitialisation = strictRecord(
  sortedKeys,
  {
    paymentLink: textThat(isPaymentFormLink),
    paymentReference: readNonEmptyString,
    referencePaiement: readNonEmptyString,
    provider: oneOf(papiProviderCodes),
    status: oneOf(["pending", "paid"] as const),
    trackingToken: readNonEmptyString,
  },
  ["status"],
);
export const parsePapiInitialisation = (data: unknown) =>
  readWithMessage(() => readInitialisation(data), invalidAnswer);
export type PapiPaymentInitialisation = ReturnType<typeof parsePapiInitialisation>;

const readNotFound = strictRecord(sortedKeys, { status: oneOf(["notFound"] as const) });
const readUpdate = strictRecord(sortedKeys, {
  status: oneOf(["pending", "paid", "failed", "expired", "cancelled", "ambiguous", "reconciling"] as const),
  referencePaiement: readNonEmptyString,
  transactionId: readTextOrNull,
  provider: oneOf(papiProviderCodes),
  reviewRequired: readBoolean,
  provisioned: readBoolean,
});

/** The state of a payment that exists: the answer of a read, and the payload of the realtime event. */
export type PapiPaymentUpdate = ReturnType<typeof readUpdate>;

export const parsePapiTracking = (data: unknown) =>
  readWithMessage(
    () => (isPlainObject(data) && data.status === "notFound" ? readNotFound(data) : readUpdate(data)),
    invalidAnswer,
  );
export type PapiPaymentTracking = ReturnType<typeof parsePapiTracking>;
