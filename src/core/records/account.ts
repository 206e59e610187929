/*
 * Checks the platform's account answers, from login and sessions to registration, profile and
 * identity verification, and derives types and parsers from the same schemas. The records are
 * built with `exactObject`, so a missing or unexpected key refuses them. Rules between members run
 * once the members themselves have passed. A parser returns the typed data or throws an
 * `ApiProtocolError` that names the first faulty path. The closed lists feed both the picklists
 * and the types, so a value added there is accepted and typed in one step.
 */
import * as v from "valibot";
import { isPlainObject } from "../values/isPlainObject";
import { answerParser, exactObject, filledText, plainObject } from "./answers";
import { optionalId, recordId } from "./inputs";

export const accountTypes = ["customer", "staff"] as const;
export const utilisateurStatuts = ["active", "suspended", "disabled", "archived"] as const;
export const systemRoleKeys = ["systemAdmin", "serviceClientConseiller", "serviceClientSuperviseur"] as const;
export const twoFactorMethods = ["totp", "email"] as const;
export const registrationSessionStatuses = ["active", "activationFailed"] as const;
export const registrationDraftCleanupStatuses = ["deleted", "deletionFailed"] as const;
export const verificationStatuses = ["pending", "approved", "rejected"] as const;
export const identityDocumentTypes = ["Carte d’identité", "Permis de conduire"] as const;

export type SystemRole = (typeof systemRoleKeys)[number];
export type VerificationStatus = (typeof verificationStatuses)[number];
export type IdentityDocumentType = (typeof identityDocumentTypes)[number];

/** Texts out of a closed list, none twice. Whichever is wrong, the fault is the list’s own. */
const distinctListOf = <Value extends string>(values: readonly Value[]) =>
  v.custom<Value[]>(
    (texts) => Array.isArray(texts) && values.filter((value) => texts.includes(value)).length === texts.length,
  );

/**
 * Spread into two schemas, so a member added here becomes required in the bare session and in the
 * session user alike. `systemRoles` may be empty: `distinctListOf` then compares 0 with 0. A role
 * given twice is one known value against a length of 2, and is refused.
 */
const accountSessionEntries = {
  sessionId: filledText,
  utilisateurId: recordId(),
  email: filledText,
  accountType: v.picklist(accountTypes),
  statut: v.picklist(utilisateurStatuts),
  photo: v.nullable(v.string()),
  expiration: filledText,
  systemRoles: distinctListOf(systemRoleKeys),
};
const accountSessionSchema = exactObject(accountSessionEntries);
export type AccountSession = v.InferOutput<typeof accountSessionSchema>;

const sessionUserSchema = exactObject({
  ...accountSessionEntries,
  profilIncomplet: v.boolean(),
  verified: v.boolean(),
});
export type SessionUser = v.InferOutput<typeof sessionUserSchema>;
export const parseSessionUser = answerParser(sessionUserSchema);

/**
 * The proposed method has to be among the available ones: "email" with `["totp"]` is refused, and
 * `v.forward` places the fault on `methods` instead of the whole challenge.
 */
const twoFactorChallengeSchema = v.pipe(
  exactObject({
    challengeId: filledText,
    method: v.picklist(twoFactorMethods),
    methods: distinctListOf(twoFactorMethods),
    expiration: filledText,
  }),
  v.forward(
    v.check(({ method, methods }) => methods.includes(method)),
    ["methods"],
  ),
);
export type TwoFactorChallenge = v.InferOutput<typeof twoFactorChallengeSchema>;

const authenticationSchema = exactObject({ session: accountSessionSchema });
export const parseSessionResult = answerParser(authenticationSchema);

const challengedLogin = exactObject({ requiresTwoFactor: v.literal(true), challenge: twoFactorChallengeSchema });
const completedLogin = exactObject({ requiresTwoFactor: v.literal(false), authentication: authenticationSchema });

/**
 * The flag is checked first, so that a missing one is a fault of `requiresTwoFactor` and isn't
 * taken for a completed login. `v.looseObject` keeps the other keys, which `v.object` would strip
 * before the chosen schema looks for them. Choosing by the flag, instead of trying both shapes,
 * lets the error name the faulty member of the right one.
 */
export const loginResultSchema = v.pipe(
  plainObject,
  v.looseObject({ requiresTwoFactor: v.boolean() }),
  v.lazy((login) => (isPlainObject(login) && login.requiresTwoFactor ? challengedLogin : completedLogin)),
);
/**
 * A union told apart by `requiresTwoFactor`: testing it gives access to either `challenge` or
 * `authentication`.
 */
export type LoginResult = v.InferOutput<typeof loginResultSchema>;
export const parseLoginResult = answerParser(loginResultSchema);

/**
 * The rules leave one way to be disabled: `enabled` false, `method` and `enabledAt` null,
 * `methods` empty. When enabled, `method` must be one of `methods` and `enabledAt` a text. The
 * parser stops at the first broken rule, so their order decides which path is named: false with
 * "totp" and an empty list is reported at `data.method`.
 */
const twoFactorStatusSchema = v.pipe(
  exactObject({
    enabled: v.boolean(),
    methods: distinctListOf(twoFactorMethods),
    enabledAt: v.nullable(v.string()),
    method: v.nullable(v.picklist(twoFactorMethods)),
  }),
  v.forward(
    v.check(({ enabled, method }) => enabled === (method !== null)),
    ["method"],
  ),
  v.forward(
    v.check(({ method, methods }) => (method === null ? methods.length === 0 : methods.includes(method))),
    ["methods"],
  ),
  v.forward(
    v.check(({ enabled, enabledAt }) => enabled === (enabledAt !== null)),
    ["enabledAt"],
  ),
);
export type TwoFactorStatus = v.InferOutput<typeof twoFactorStatusSchema>;
export const parseTwoFactorStatus = answerParser(twoFactorStatusSchema);

const totpSetupSchema = exactObject({
  secret: filledText,
  otpauthUrl: filledText,
  qrCodeDataUrl: filledText,
  expiration: filledText,
});
export type TotpSetup = v.InferOutput<typeof totpSetupSchema>;
export const parseTotpSetup = answerParser(totpSetupSchema);

/** For the answers that only say "done": one key, always true. */
export const confirmationParser = (key: string) => {
  // Built once and reused for each answer. With the key "sent", `{ sent: true }` passes, `{ sent:
  // false }` fails at `data.sent`, and a second key fails at `data`.
  const parse = answerParser(exactObject({ [key]: v.literal(true) }));
  // Returns nothing: not throwing is the confirmation.
  return (data: unknown) => {
    parse(data);
  };
};
export const parseSentResult = confirmationParser("sent");
export const parseLoggedOut = confirmationParser("loggedOut");
export const parseSessionRevoked = confirmationParser("revoked");
export const parseTwoFactorDisabled = confirmationParser("twoFactorDisabled");
export const parsePasswordChanged = confirmationParser("passwordChanged");
export const parsePasswordResetRequested = confirmationParser("passwordResetRequested");

const refreshSessionEntrySchema = exactObject({
  refreshSessionId: filledText,
  sessionId: filledText,
  userAgent: filledText,
  expiration: filledText,
  dateCreation: filledText,
  derniereUtilisationAt: v.nullable(v.string()),
  revokedAt: v.nullable(v.string()),
});
export type RefreshSessionEntry = v.InferOutput<typeof refreshSessionEntrySchema>;
/**
 * One faulty entry refuses the whole list.
 */
export const parseSessionList = answerParser(exactObject({ sessions: v.array(refreshSessionEntrySchema) }));

/**
 * `profil` is null or a whole record: both names filled, and `telephone` present as a key even
 * when it is null.
 */
const registrationDraftSchema = exactObject({
  registrationDraftId: filledText,
  email: filledText,
  emailVerifie: v.boolean(),
  expiration: filledText,
  profil: v.nullable(exactObject({ nom: filledText, prenom: filledText, telephone: v.nullable(v.string()) })),
});
export type RegistrationDraft = v.InferOutput<typeof registrationDraftSchema>;
export const parseRegistrationDraft = answerParser(registrationDraftSchema);

/**
 * An active registration brings its session, and a failed activation brings null. The second rule
 * lets null pass, since the first has already settled it, and otherwise compares the ids: account
 * 7 with a session of account 8 fails at `data.session.utilisateurId`. The cleanup status is tied
 * to neither.
 */
export const registrationResultSchema = v.pipe(
  exactObject({
    utilisateurId: recordId(),
    sessionStatus: v.picklist(registrationSessionStatuses),
    registrationDraftCleanupStatus: v.picklist(registrationDraftCleanupStatuses),
    session: v.nullable(accountSessionSchema),
  }),
  v.forward(
    v.check(({ sessionStatus, session }) => (sessionStatus === "active") === (session !== null)),
    ["session"],
  ),
  v.forward(
    v.check(({ utilisateurId, session }) => session === null || session.utilisateurId === utilisateurId),
    ["session", "utilisateurId"],
  ),
);
export type RegistrationResult = v.InferOutput<typeof registrationResultSchema>;
export const parseRegistrationResult = answerParser(registrationResultSchema);

const utilisateurProfileSchema = exactObject({
  utilisateurId: recordId(),
  nom: v.nullable(v.string()),
  prenom: v.nullable(v.string()),
  telephone: v.nullable(v.string()),
  photo: v.nullable(v.string()),
  dateNaissance: v.nullable(v.string()),
  adresse: v.nullable(v.string()),
  profilComplet: v.boolean(),
  dateCreation: filledText,
  dateModification: filledText,
});
export type UtilisateurProfile = v.InferOutput<typeof utilisateurProfileSchema>;
export const parseUtilisateurProfile = answerParser(utilisateurProfileSchema);

/**
 * The checksum is exactly 64 hexadecimal digits in lower case; capitals are refused.
 * `documentType` takes any filled text, not just `identityDocumentTypes`.
 */
export const kycDocumentSchema = exactObject({
  kycDocumentId: recordId(),
  documentType: filledText,
  objectKey: filledText,
  mimeType: filledText,
  checksum: v.pipe(v.string(), v.regex(/^[0-9a-f]{64}$/)),
  dateCreation: filledText,
});
export type KycDocument = v.InferOutput<typeof kycDocumentSchema>;

/** What the verification of a person and that of a workspace have in common. */
export const verificationEntries = {
  status: v.picklist(verificationStatuses),
  documents: v.array(kycDocumentSchema),
  motifRejet: v.nullable(v.string()),
  soumisAt: filledText,
  decideAt: v.nullable(v.string()),
  decideParUtilisateurId: optionalId,
};

const utilisateurVerificationSchema = exactObject({
  utilisateurVerificationId: recordId(),
  utilisateurId: recordId(),
  ...verificationEntries,
});
export type UtilisateurVerification = v.InferOutput<typeof utilisateurVerificationSchema>;
/**
 * Null is a valid answer here and is returned as it is, so callers must handle it.
 */
export const parseUtilisateurVerification = answerParser(v.nullable(utilisateurVerificationSchema));

export type AccountAudience = "systemAdmin" | "serviceClient" | "customer";

/**
 * The order matters: an administrator who also holds a service role stays "systemAdmin". Any other
 * role gives "serviceClient", which would include a key newly added to `systemRoleKeys`, and an
 * empty list gives "customer". `accountType` plays no part.
 */
export const resolveAccountAudience = ({ systemRoles }: Pick<AccountSession, "systemRoles">): AccountAudience => {
  if (systemRoles.includes("systemAdmin")) return "systemAdmin";
  return systemRoles.length > 0 ? "serviceClient" : "customer";
};
