import { confirmationReader, parseRegistrationResult, verificationFields } from "./account";
import { ApiProtocolError } from "./apiErrors";
import {
  apiDataError,
  field,
  isPlainObject,
  listOf,
  numberBetween,
  oneOf,
  oneOfOrNull,
  readBoolean,
  readJsonObject,
  readMoneyAmount,
  readNonEmptyString,
  readNonNegativeInteger,
  readNullableJsonObject,
  readNullablePositiveInteger,
  readNullableString,
  readPositiveInteger,
  readRecord,
  readWithMessage,
  type ValueReader,
} from "./checks";
import { espacePermissionKeys } from "./espacePermissionKeys";
import { moduleKeys } from "./moduleKeys";

export const espaceRoles = ["proprietaire", "admin", "gerant", "comptable", "caissier", "employe"] as const;
export const invitableEspaceRoles = ["admin", "gerant", "comptable", "caissier", "employe"] as const;
export const espaceMemberStatuses = ["active", "suspended", "removed"] as const;
export const invitationStatuses = ["pending", "accepted", "rejected", "expired", "revoked"] as const;
export const espaceDocumentTypes = ["Carte fiscale", "Carte statistique", "Registre du commerce"] as const;
export const planCodes = ["Gratuit", "Pro"] as const;

export type EspaceRole = (typeof espaceRoles)[number];
export type InvitableEspaceRole = (typeof invitableEspaceRoles)[number];
export type EspaceMemberStatus = (typeof espaceMemberStatuses)[number];
export type InvitationStatus = (typeof invitationStatuses)[number];
export type PlanCode = (typeof planCodes)[number];

export const isOfferCode = (text: string) =>
  text === "cvCredit" || planCodes.some((code) => code === text) || /^ia[1-9]\d*$/.test(text);

/** A list in which no two elements carry the same value under the key. */
const distinctBy =
  <Key extends string, Value extends Record<Key, unknown>>(key: Key, read: ValueReader<Value>) =>
  (value: unknown, path = "data") => {
    const elements = listOf(read)(value, path);
    if (new Set(elements.map((element) => element[key])).size !== elements.length) throw apiDataError(`data.${key}`);
    return elements;
  };

export const parseEspace = (value: unknown, path = "data") =>
  readRecord(value, path, {
    espaceId: readPositiveInteger,
    verified: readBoolean,
    createdByUtilisateurId: readPositiveInteger,
    nom: readNonEmptyString,
    sousDomaine: readNonEmptyString,
    adresse: readNullableString,
    telephone: readNullableString,
    nif: readNullableString,
    stat: readNullableString,
    logoUrl: readNullableString,
    coverUrl: readNullableString,
    actif: readBoolean,
    dateCreation: readNonEmptyString,
    dateModification: readNonEmptyString,
  });
export type Espace = ReturnType<typeof parseEspace>;

export const parseEspaceMember = (value: unknown, path = "data") =>
  readRecord(value, path, {
    espaceMembreId: readPositiveInteger,
    espaceId: readPositiveInteger,
    utilisateurId: readPositiveInteger,
    verified: readBoolean,
    email: readNonEmptyString,
    nom: readNullableString,
    prenom: readNullableString,
    photo: readNullableString,
    role: oneOf(espaceRoles),
    status: oneOf(espaceMemberStatuses),
    joinedAt: readNonEmptyString,
    dateCreation: readNonEmptyString,
    dateModification: readNonEmptyString,
  });
export const parseEspaceMembers = listOf(parseEspaceMember);
export type EspaceMember = ReturnType<typeof parseEspaceMember>;

export const parseEspaceInvitation = (value: unknown, path = "data") =>
  readRecord(value, path, {
    espaceInvitationId: readPositiveInteger,
    espaceId: readPositiveInteger,
    verified: readBoolean,
    nomEspace: readNonEmptyString,
    logoUrl: readNullableString,
    email: readNonEmptyString,
    role: oneOf(invitableEspaceRoles),
    status: oneOf(invitationStatuses),
    expiration: readNonEmptyString,
    envoyeeAt: readNullableString,
    respondedAt: readNullableString,
    inviteParUtilisateurId: readPositiveInteger,
    accountExists: readBoolean,
    dateCreation: readNonEmptyString,
    dateModification: readNonEmptyString,
  });
export const parseEspaceInvitations = listOf(parseEspaceInvitation);
export type EspaceInvitation = ReturnType<typeof parseEspaceInvitation>;

const parseEspaceMembership = (value: unknown, path: string) =>
  readRecord(value, path, {
    espaceId: readPositiveInteger,
    verified: readBoolean,
    nom: readNonEmptyString,
    sousDomaine: readNonEmptyString,
    logoUrl: readNullableString,
    role: oneOf(espaceRoles),
    memberStatus: oneOf(espaceMemberStatuses),
  });
export type EspaceMembership = ReturnType<typeof parseEspaceMembership>;
export const parseEspaceMemberships = distinctBy("espaceId", parseEspaceMembership);

const parseEspaceParametres = (value: unknown, path: string) => {
  const parametres = readRecord(value, path, { fuseauHoraire: readNonEmptyString, devise: readNonEmptyString });
  if (!/^[A-Z]{3}$/.test(parametres.devise)) throw apiDataError(`${path}.devise`);
  return parametres;
};

/** Where the workspace said that it stands. */
export const parseEspacePosition = (data: unknown) => {
  if (data === null) return null;
  if (!isPlainObject(data)) throw new ApiProtocolError("La position enregistrée est invalide.", 200);
  return readWithMessage(
    () => ({
      latitude: numberBetween(-90, 90)(data.latitude, "data.latitude"),
      longitude: numberBetween(-180, 180)(data.longitude, "data.longitude"),
    }),
    () => "Les coordonnées enregistrées sont invalides.",
  );
};

export const parseEspaceContexte = (data: unknown) => {
  const contexte = readRecord(data, "data", {
    espace: field(parseEspace),
    membre: field(parseEspaceMember),
    parametres: field(parseEspaceParametres),
  });
  if (contexte.membre.espaceId !== contexte.espace.espaceId) throw apiDataError("data.membre.espaceId");
  return contexte;
};
export type EspaceContexte = ReturnType<typeof parseEspaceContexte>;

export const parseInvitationRegistration = (data: unknown) => {
  const result = readRecord(data, "data", {
    registration: field(parseRegistrationResult),
    membre: field(parseEspaceMember),
  });
  if (result.membre.utilisateurId !== result.registration.utilisateurId)
    throw apiDataError("data.membre.utilisateurId");
  return result;
};

const parseEspaceModuleAccess = (value: unknown, path: string) =>
  readRecord(value, path, {
    espaceId: readPositiveInteger,
    codeModule: oneOf(moduleKeys),
    nomModule: readNonEmptyString,
    pathModule: readNonEmptyString,
    active: readBoolean,
    publier: readBoolean,
    maintenance: readBoolean,
    selectionActive: readBoolean,
    freeSelection: readBoolean,
    activationAllowed: readBoolean,
  });
export type EspaceModuleAccess = ReturnType<typeof parseEspaceModuleAccess>;
export const parseEspaceModules = distinctBy("codeModule", parseEspaceModuleAccess);

const parsePermissionDecision = (value: unknown, path: string) =>
  readRecord(value, path, { permissionKey: oneOf(espacePermissionKeys), granted: readBoolean });
export type EspacePermissionDecision = ReturnType<typeof parsePermissionDecision>;

export const parseEspacePermissions = (data: unknown) => {
  const decisions = distinctBy("permissionKey", parsePermissionDecision)(data, "data");
  if (decisions.length !== espacePermissionKeys.length) throw apiDataError("data.permissionKey");
  return decisions;
};

export const parseEspaceBootstrap = (data: unknown) =>
  readRecord(data, "data", {
    contexte: ({ contexte }) => parseEspaceContexte(contexte),
    modules: ({ modules }) => parseEspaceModules(modules),
    permissions: ({ permissions }) => parseEspacePermissions(permissions),
  });
export type EspaceBootstrap = ReturnType<typeof parseEspaceBootstrap>;

export const parseEspaceVerification = (data: unknown) =>
  data === null
    ? null
    : readRecord(data, "data", {
        espaceVerificationId: readPositiveInteger,
        espaceId: readPositiveInteger,
        ...verificationFields,
      });
export type EspaceVerification = NonNullable<ReturnType<typeof parseEspaceVerification>>;

export const parseBillingSummary = (data: unknown) =>
  readRecord(data, "data", {
    espaceId: readPositiveInteger,
    membresActifs: readNonNegativeInteger,
    membresSuspendus: readNonNegativeInteger,
    invitationsPending: readNonNegativeInteger,
    utilisateursFactures: readNonNegativeInteger,
    prixUtilisateurUSD: readMoneyAmount,
    montantMensuelUSD: readMoneyAmount,
  });
export type BillingSummary = ReturnType<typeof parseBillingSummary>;

export const parseEspaceSubscription = (data: unknown) =>
  readRecord(data, "data", {
    abonnementEspaceId: readPositiveInteger,
    espaceId: readPositiveInteger,
    abonnementId: readPositiveInteger,
    groupeId: readPositiveInteger,
    codeAbonnement: oneOf(planCodes),
    validiteJours: readPositiveInteger,
    prixUtilisateurUSD: readMoneyAmount,
    dateDebut: readNonEmptyString,
    dateExpiration: readNullableString,
    actif: readBoolean,
  });
export type EspaceSubscription = ReturnType<typeof parseEspaceSubscription>;

export const parseCreditBalance = (data: unknown) =>
  readRecord(data, "data", {
    espaceId: readPositiveInteger,
    soldeCredits: readNonNegativeInteger,
    dateModification: readNonEmptyString,
  });
export type CreditBalance = ReturnType<typeof parseCreditBalance>;

const parseCreditEntry = (value: unknown, path: string) =>
  readRecord(value, path, {
    espaceCreditEntryId: readPositiveInteger,
    espaceId: readPositiveInteger,
    entryType: oneOf(["credit", "debit"]),
    quantiteCredits: readNonNegativeInteger,
    soldeApresCredits: readNonNegativeInteger,
    idempotencyKey: readNonEmptyString,
    reason: readNonEmptyString,
    referenceType: readNonEmptyString,
    referenceId: readNonEmptyString,
    metadata: field(readJsonObject),
    dateCreation: readNonEmptyString,
  });
export type CreditEntry = ReturnType<typeof parseCreditEntry>;
export const parseCreditEntries = listOf(parseCreditEntry);

const parseAuditEntry = (value: unknown, path: string) =>
  readRecord(value, path, {
    espaceAuditEntryId: readPositiveInteger,
    espaceId: readPositiveInteger,
    utilisateurId: readNullablePositiveInteger,
    codeModule: oneOfOrNull(moduleKeys),
    action: readNonEmptyString,
    entityType: readNonEmptyString,
    entityId: readNonEmptyString,
    oldValues: readNullableJsonObject,
    newValues: readNullableJsonObject,
    metadata: field(readJsonObject),
    actorDisplayName: readNonEmptyString,
    actorEmail: readNullableString,
    actorAvatarUrl: readNullableString,
    actorVerified: readBoolean,
    actorRole: oneOfOrNull(espaceRoles),
    requestId: readNonEmptyString,
    ipAddress: readNullableString,
    userAgent: readNullableString,
    dateCreation: readNonEmptyString,
  });
export type AuditEntry = ReturnType<typeof parseAuditEntry>;
export const parseAuditEntries = listOf(parseAuditEntry);

export const parseSubdomainPreview = (data: unknown) =>
  readRecord(data, "data", { sousDomaine: readNonEmptyString, domaine: readNonEmptyString });

export const parseInvitationRevoked = confirmationReader("revoked");
export const parseInvitationRejected = confirmationReader("rejected");
