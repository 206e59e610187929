import {
  apiDataError,
  distinctListOf,
  field,
  listOf,
  nullable,
  oneOf,
  oneOfOrNull,
  readBoolean,
  readNonEmptyString,
  readNullablePositiveInteger,
  readNullableString,
  readPositiveInteger,
  readRecord,
  readTrue,
  requireApiObject,
  requireExactKeys,
} from "./checks";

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

const accountSessionFields = {
  sessionId: readNonEmptyString,
  utilisateurId: readPositiveInteger,
  email: readNonEmptyString,
  accountType: oneOf(accountTypes),
  statut: oneOf(utilisateurStatuts),
  photo: readNullableString,
  expiration: readNonEmptyString,
  systemRoles: distinctListOf(systemRoleKeys),
};

export const parseAccountSession = (value: unknown, path: string) => readRecord(value, path, accountSessionFields);
export type AccountSession = ReturnType<typeof parseAccountSession>;

export const parseSessionUser = (data: unknown) =>
  readRecord(data, "data", { ...accountSessionFields, profilIncomplet: readBoolean, verified: readBoolean });
export type SessionUser = ReturnType<typeof parseSessionUser>;

const parseTwoFactorChallenge = (value: unknown, path: string) => {
  const challenge = readRecord(value, path, {
    challengeId: readNonEmptyString,
    method: oneOf(twoFactorMethods),
    methods: distinctListOf(twoFactorMethods),
    expiration: readNonEmptyString,
  });
  if (!challenge.methods.includes(challenge.method)) throw apiDataError(`${path}.methods`);
  return challenge;
};
export type TwoFactorChallenge = ReturnType<typeof parseTwoFactorChallenge>;

const parseAuthentication = (value: unknown, path: string) =>
  readRecord(value, path, { session: field(parseAccountSession) });

export type LoginResult =
  | { requiresTwoFactor: true; challenge: TwoFactorChallenge }
  | { requiresTwoFactor: false; authentication: { session: AccountSession } };

export const parseLoginResult = (value: unknown, path = "data"): LoginResult => {
  const record = requireApiObject(value, path);
  if (readBoolean(record, "requiresTwoFactor", path)) {
    requireExactKeys(record, ["requiresTwoFactor", "challenge"], path);
    return { requiresTwoFactor: true, challenge: field(parseTwoFactorChallenge)(record, "challenge", path) };
  }
  requireExactKeys(record, ["requiresTwoFactor", "authentication"], path);
  return { requiresTwoFactor: false, authentication: field(parseAuthentication)(record, "authentication", path) };
};

export const parseSessionResult = (data: unknown) => parseAuthentication(data, "data");

export const parseTwoFactorStatus = (data: unknown) => {
  const status = readRecord(data, "data", {
    enabled: readBoolean,
    methods: distinctListOf(twoFactorMethods),
    enabledAt: readNullableString,
    method: oneOfOrNull(twoFactorMethods),
  });
  const { enabled, method, methods, enabledAt } = status;
  if (enabled === (method === null)) throw apiDataError("data.method");
  if (method === null ? methods.length > 0 : !methods.includes(method)) throw apiDataError("data.methods");
  if (enabled === (enabledAt === null)) throw apiDataError("data.enabledAt");
  return status;
};
export type TwoFactorStatus = ReturnType<typeof parseTwoFactorStatus>;

export const parseTotpSetup = (data: unknown) =>
  readRecord(data, "data", {
    secret: readNonEmptyString,
    otpauthUrl: readNonEmptyString,
    qrCodeDataUrl: readNonEmptyString,
    expiration: readNonEmptyString,
  });
export type TotpSetup = ReturnType<typeof parseTotpSetup>;

/** The answers that only say "done": one key, always true. */
export const confirmationReader = (key: string) => (data: unknown) => {
  readRecord(data, "data", { [key]: readTrue });
};
export const parseSentResult = confirmationReader("sent");
export const parseLoggedOut = confirmationReader("loggedOut");
export const parseSessionRevoked = confirmationReader("revoked");
export const parseTwoFactorDisabled = confirmationReader("twoFactorDisabled");
export const parsePasswordChanged = confirmationReader("passwordChanged");
export const parsePasswordResetRequested = confirmationReader("passwordResetRequested");

const parseRefreshSessionEntry = (value: unknown, path: string) =>
  readRecord(value, path, {
    refreshSessionId: readNonEmptyString,
    sessionId: readNonEmptyString,
    userAgent: readNonEmptyString,
    expiration: readNonEmptyString,
    dateCreation: readNonEmptyString,
    derniereUtilisationAt: readNullableString,
    revokedAt: readNullableString,
  });
export type RefreshSessionEntry = ReturnType<typeof parseRefreshSessionEntry>;

export const parseSessionList = (data: unknown) =>
  readRecord(data, "data", { sessions: field(listOf(parseRefreshSessionEntry)) });

const parseDraftProfile = (value: unknown, path: string) =>
  readRecord(value, path, { nom: readNonEmptyString, prenom: readNonEmptyString, telephone: readNullableString });

export const parseRegistrationDraft = (data: unknown) =>
  readRecord(data, "data", {
    registrationDraftId: readNonEmptyString,
    email: readNonEmptyString,
    emailVerifie: readBoolean,
    expiration: readNonEmptyString,
    profil: field(nullable(parseDraftProfile)),
  });
export type RegistrationDraft = ReturnType<typeof parseRegistrationDraft>;

export const parseRegistrationResult = (value: unknown, path: string) => {
  const result = readRecord(value, path, {
    utilisateurId: readPositiveInteger,
    sessionStatus: oneOf(registrationSessionStatuses),
    registrationDraftCleanupStatus: oneOf(registrationDraftCleanupStatuses),
    session: field(nullable(parseAccountSession)),
  });
  const { session } = result;
  if ((result.sessionStatus === "active") === (session === null)) throw apiDataError(`${path}.session`);
  if (session && session.utilisateurId !== result.utilisateurId) throw apiDataError(`${path}.session.utilisateurId`);
  return result;
};
export type RegistrationResult = ReturnType<typeof parseRegistrationResult>;

export const parseUtilisateurProfile = (data: unknown) =>
  readRecord(data, "data", {
    utilisateurId: readPositiveInteger,
    nom: readNullableString,
    prenom: readNullableString,
    telephone: readNullableString,
    photo: readNullableString,
    dateNaissance: readNullableString,
    adresse: readNullableString,
    profilComplet: readBoolean,
    dateCreation: readNonEmptyString,
    dateModification: readNonEmptyString,
  });
export type UtilisateurProfile = ReturnType<typeof parseUtilisateurProfile>;

export const parseKycDocument = (value: unknown, path: string) => {
  const document = readRecord(value, path, {
    kycDocumentId: readPositiveInteger,
    documentType: readNonEmptyString,
    objectKey: readNonEmptyString,
    mimeType: readNonEmptyString,
    checksum: readNonEmptyString,
    dateCreation: readNonEmptyString,
  });
  if (!/^[0-9a-f]{64}$/.test(document.checksum)) throw apiDataError(`${path}.checksum`);
  return document;
};
export type KycDocument = ReturnType<typeof parseKycDocument>;

/** What the verification of a person and that of a workspace have in common. */
export const verificationFields = {
  status: oneOf(verificationStatuses),
  documents: field(listOf(parseKycDocument)),
  motifRejet: readNullableString,
  soumisAt: readNonEmptyString,
  decideAt: readNullableString,
  decideParUtilisateurId: readNullablePositiveInteger,
};

export const parseUtilisateurVerification = (data: unknown) =>
  data === null
    ? null
    : readRecord(data, "data", {
        utilisateurVerificationId: readPositiveInteger,
        utilisateurId: readPositiveInteger,
        ...verificationFields,
      });
export type UtilisateurVerification = NonNullable<ReturnType<typeof parseUtilisateurVerification>>;

export type AccountAudience = "systemAdmin" | "serviceClient" | "customer";

export const resolveAccountAudience = ({ systemRoles }: Pick<AccountSession, "systemRoles">): AccountAudience => {
  if (systemRoles.includes("systemAdmin")) return "systemAdmin";
  return systemRoles.length > 0 ? "serviceClient" : "customer";
};
