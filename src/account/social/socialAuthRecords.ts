/*
 * Turns the platform's raw answers about providers into typed values, or refuses them with the
 * path of the faulty field. Configurations collapse to null when the provider is off, so callers
 * test one value instead of a flag and its settings. Sign-in answers are read in two steps: first
 * the status, then the exact shape that this status calls for.
 */
import * as v from "valibot";
import { loginResultSchema } from "@/core/records/account";
import { answerParser, exactObject, filledText, filledTextOrNull, plainObject } from "@/core/records/answers";
import { isPlainObject } from "@/core/values/isPlainObject";

/** How to ask Google who somebody is; null where it is switched off. */
export const parseGoogleAuthConfig = answerParser(
  v.pipe(
    exactObject({ enabled: v.boolean(), clientId: filledTextOrNull }),
    v.forward(
      v.check(({ enabled, clientId }) => enabled === (clientId !== null)),
      ["clientId"],
    ),
    v.transform(({ clientId }) => (clientId === null ? null : { clientId })),
  ),
);
export type GoogleAuthConfig = NonNullable<ReturnType<typeof parseGoogleAuthConfig>>;

/**
 * Enabled must agree with having both settings. `{ enabled: false, appId: "f", graphVersion: null
 * }` passes and gives null, while the same settings with `enabled: true` are refused at `enabled`.
 */
export const parseFacebookAuthConfig = answerParser(
  v.pipe(
    exactObject({ enabled: v.boolean(), appId: filledTextOrNull, graphVersion: filledTextOrNull }),
    v.forward(
      v.check(({ enabled, appId, graphVersion }) => enabled === (appId !== null && graphVersion !== null)),
      ["enabled"],
    ),
    v.transform(({ appId, graphVersion }) =>
      appId === null || graphVersion === null ? null : { appId, graphVersion },
    ),
  ),
);
export type FacebookAuthConfig = NonNullable<ReturnType<typeof parseFacebookAuthConfig>>;

/**
 * The expiration stays a string; it only has to be readable as a date, so "demain" is refused.
 */
const challengeEntries = {
  challengeId: filledText,
  expiration: v.pipe(
    v.string(),
    v.check((date) => !Number.isNaN(Date.parse(date))),
  ),
};

const loginSchema = exactObject({ status: v.literal("login"), login: loginResultSchema });
const accountLinkSchema = exactObject({
  status: v.literal("requiresAccountLink"),
  challenge: exactObject({ ...challengeEntries, email: filledText }),
});
/**
 * The address schema is a parameter because it is the one point on which the providers'
 * registration answers differ.
 */
const registrationSchema = (email: v.GenericSchema<string | null>) =>
  exactObject({
    status: v.literal("requiresRegistration"),
    challenge: exactObject({
      ...challengeEntries,
      email,
      nomSuggere: filledTextOrNull,
      prenomSuggere: filledTextOrNull,
    }),
  });
export type SocialRegistrationChallenge = v.InferOutput<ReturnType<typeof registrationSchema>>["challenge"];

/**
 * The loose object checks the status yet keeps the other fields, which the schema chosen next
 * still has to read. Choosing by status, rather than trying each shape in turn, lets an error
 * point at the field that is wrong within the right shape.
 */
const authResultParser = (email: v.GenericSchema<string | null>) => {
  const registration = registrationSchema(email);
  return answerParser(
    v.pipe(
      plainObject,
      v.looseObject({ status: v.picklist(["login", "requiresAccountLink", "requiresRegistration"]) }),
      v.lazy((result) => {
        const { status } = isPlainObject(result) ? result : {};
        if (status === "login") return loginSchema;
        return status === "requiresAccountLink" ? accountLinkSchema : registration;
      }),
    ),
  );
};

export const parseFacebookAuthResult = authResultParser(filledTextOrNull);
/** Google always tells the address. */
export const parseGoogleAuthResult = authResultParser(filledText);

/** What follows when a provider has said who somebody is. */
export type SocialAuthResult = ReturnType<typeof parseFacebookAuthResult>;
