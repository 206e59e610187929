import * as v from "valibot";
import { confirmationParser, registrationResultSchema, verificationEntries } from "./account";
import { answerParser, count, exactObject, faultyKey, filledText, missingData, openObject } from "./answers";
import { espacePermissionKeys } from "./espacePermissionKeys";
import { amountUpTo, latitude, longitude, optionalId, recordId } from "./inputs";
import { jsonObject } from "./json";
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

/** A list in which no two elements carry the same value under the key, which names the fault: "data.espaceId". */
const distinctBy = <Key extends string, Value extends Record<Key, unknown>>(
  key: Key,
  element: v.GenericSchema<unknown, Value>,
) =>
  v.pipe(
    v.array(element),
    faultyKey((elements) => new Set(elements.map((value) => value[key])).size !== elements.length && key),
  );

const espaceSchema = exactObject({
  espaceId: recordId(),
  verified: v.boolean(),
  createdByUtilisateurId: recordId(),
  nom: filledText,
  sousDomaine: filledText,
  adresse: v.nullable(v.string()),
  telephone: v.nullable(v.string()),
  nif: v.nullable(v.string()),
  stat: v.nullable(v.string()),
  logoUrl: v.nullable(v.string()),
  coverUrl: v.nullable(v.string()),
  actif: v.boolean(),
  dateCreation: filledText,
  dateModification: filledText,
});
export type Espace = v.InferOutput<typeof espaceSchema>;
export const parseEspace = answerParser(espaceSchema);

const espaceMemberSchema = exactObject({
  espaceMembreId: recordId(),
  espaceId: recordId(),
  utilisateurId: recordId(),
  verified: v.boolean(),
  email: filledText,
  nom: v.nullable(v.string()),
  prenom: v.nullable(v.string()),
  photo: v.nullable(v.string()),
  role: v.picklist(espaceRoles),
  status: v.picklist(espaceMemberStatuses),
  joinedAt: filledText,
  dateCreation: filledText,
  dateModification: filledText,
});
export type EspaceMember = v.InferOutput<typeof espaceMemberSchema>;
export const parseEspaceMember = answerParser(espaceMemberSchema);
export const parseEspaceMembers = answerParser(v.array(espaceMemberSchema));

const espaceInvitationSchema = exactObject({
  espaceInvitationId: recordId(),
  espaceId: recordId(),
  verified: v.boolean(),
  nomEspace: filledText,
  logoUrl: v.nullable(v.string()),
  email: filledText,
  role: v.picklist(invitableEspaceRoles),
  status: v.picklist(invitationStatuses),
  expiration: filledText,
  envoyeeAt: v.nullable(v.string()),
  respondedAt: v.nullable(v.string()),
  inviteParUtilisateurId: recordId(),
  accountExists: v.boolean(),
  dateCreation: filledText,
  dateModification: filledText,
});
export type EspaceInvitation = v.InferOutput<typeof espaceInvitationSchema>;
export const parseEspaceInvitation = answerParser(espaceInvitationSchema);
export const parseEspaceInvitations = answerParser(v.array(espaceInvitationSchema));

const espaceMembershipSchema = exactObject({
  espaceId: recordId(),
  verified: v.boolean(),
  nom: filledText,
  sousDomaine: filledText,
  logoUrl: v.nullable(v.string()),
  role: v.picklist(espaceRoles),
  memberStatus: v.picklist(espaceMemberStatuses),
});
export type EspaceMembership = v.InferOutput<typeof espaceMembershipSchema>;
export const parseEspaceMemberships = answerParser(distinctBy("espaceId", espaceMembershipSchema));

/** Where the workspace said that it stands. */
export const parseEspacePosition = answerParser(
  v.nullable(
    openObject({
      latitude,
      longitude,
    }),
  ),
  (path) =>
    path === "data" ? "La position enregistrée est invalide." : "Les coordonnées enregistrées sont invalides.",
);

const espaceContexteSchema = v.pipe(
  exactObject({
    espace: espaceSchema,
    membre: espaceMemberSchema,
    parametres: exactObject({
      fuseauHoraire: filledText,
      devise: v.pipe(v.string(), v.regex(/^[A-Z]{3}$/)),
    }),
  }),
  v.forward(
    v.check(({ espace, membre }) => membre.espaceId === espace.espaceId),
    ["membre", "espaceId"],
  ),
);
export type EspaceContexte = v.InferOutput<typeof espaceContexteSchema>;
export const parseEspaceContexte = answerParser(espaceContexteSchema);

export const parseInvitationRegistration = answerParser(
  v.pipe(
    exactObject({ registration: registrationResultSchema, membre: espaceMemberSchema }),
    v.forward(
      v.check(({ registration, membre }) => membre.utilisateurId === registration.utilisateurId),
      ["membre", "utilisateurId"],
    ),
  ),
);

const espaceModuleAccessSchema = exactObject({
  espaceId: recordId(),
  codeModule: v.picklist(moduleKeys),
  nomModule: filledText,
  pathModule: filledText,
  active: v.boolean(),
  publier: v.boolean(),
  maintenance: v.boolean(),
  selectionActive: v.boolean(),
  freeSelection: v.boolean(),
  activationAllowed: v.boolean(),
});
export type EspaceModuleAccess = v.InferOutput<typeof espaceModuleAccessSchema>;
const espaceModulesSchema = distinctBy("codeModule", espaceModuleAccessSchema);
export const parseEspaceModules = answerParser(espaceModulesSchema);

const permissionDecisionSchema = exactObject({ permissionKey: v.picklist(espacePermissionKeys), granted: v.boolean() });
export type EspacePermissionDecision = v.InferOutput<typeof permissionDecisionSchema>;
const espacePermissionsSchema = v.pipe(
  distinctBy("permissionKey", permissionDecisionSchema),
  faultyKey((decisions) => decisions.length !== espacePermissionKeys.length && "permissionKey"),
);
export const parseEspacePermissions = answerParser(espacePermissionsSchema);

const espaceBootstrapSchema = exactObject({
  contexte: espaceContexteSchema,
  modules: espaceModulesSchema,
  permissions: espacePermissionsSchema,
});
export type EspaceBootstrap = v.InferOutput<typeof espaceBootstrapSchema>;
/** Its faults read as those of its members on their own. */
export const parseEspaceBootstrap = answerParser(espaceBootstrapSchema, (path) =>
  missingData(path.replace(/^data\.\w+/, "data")),
);

const espaceVerificationSchema = exactObject({
  espaceVerificationId: recordId(),
  espaceId: recordId(),
  ...verificationEntries,
});
export type EspaceVerification = v.InferOutput<typeof espaceVerificationSchema>;
export const parseEspaceVerification = answerParser(v.nullable(espaceVerificationSchema));

export const moneyAmount = amountUpTo(Number.MAX_VALUE, 2);

const billingSummarySchema = exactObject({
  espaceId: recordId(),
  membresActifs: count,
  membresSuspendus: count,
  invitationsPending: count,
  utilisateursFactures: count,
  prixUtilisateurUSD: moneyAmount,
  montantMensuelUSD: moneyAmount,
});
export type BillingSummary = v.InferOutput<typeof billingSummarySchema>;
export const parseBillingSummary = answerParser(billingSummarySchema);

const espaceSubscriptionSchema = exactObject({
  abonnementEspaceId: recordId(),
  espaceId: recordId(),
  abonnementId: recordId(),
  groupeId: recordId(),
  codeAbonnement: v.picklist(planCodes),
  validiteJours: recordId(),
  prixUtilisateurUSD: moneyAmount,
  dateDebut: filledText,
  dateExpiration: v.nullable(v.string()),
  actif: v.boolean(),
});
export type EspaceSubscription = v.InferOutput<typeof espaceSubscriptionSchema>;
export const parseEspaceSubscription = answerParser(espaceSubscriptionSchema);

const creditBalanceSchema = exactObject({ espaceId: recordId(), soldeCredits: count, dateModification: filledText });
export type CreditBalance = v.InferOutput<typeof creditBalanceSchema>;
export const parseCreditBalance = answerParser(creditBalanceSchema);

const creditEntrySchema = exactObject({
  espaceCreditEntryId: recordId(),
  espaceId: recordId(),
  entryType: v.picklist(["credit", "debit"]),
  quantiteCredits: count,
  soldeApresCredits: count,
  idempotencyKey: filledText,
  reason: filledText,
  referenceType: filledText,
  referenceId: filledText,
  metadata: jsonObject,
  dateCreation: filledText,
});
export type CreditEntry = v.InferOutput<typeof creditEntrySchema>;
export const parseCreditEntries = answerParser(v.array(creditEntrySchema));

const auditEntrySchema = exactObject({
  espaceAuditEntryId: recordId(),
  espaceId: recordId(),
  utilisateurId: optionalId,
  codeModule: v.nullable(v.picklist(moduleKeys)),
  action: filledText,
  entityType: filledText,
  entityId: filledText,
  oldValues: v.nullable(jsonObject),
  newValues: v.nullable(jsonObject),
  metadata: jsonObject,
  actorDisplayName: filledText,
  actorEmail: v.nullable(v.string()),
  actorAvatarUrl: v.nullable(v.string()),
  actorVerified: v.boolean(),
  actorRole: v.nullable(v.picklist(espaceRoles)),
  requestId: filledText,
  ipAddress: v.nullable(v.string()),
  userAgent: v.nullable(v.string()),
  dateCreation: filledText,
});
export type AuditEntry = v.InferOutput<typeof auditEntrySchema>;
export const parseAuditEntries = answerParser(v.array(auditEntrySchema));

export const parseSubdomainPreview = answerParser(exactObject({ sousDomaine: filledText, domaine: filledText }));

export const parseInvitationRevoked = confirmationParser("revoked");
export const parseInvitationRejected = confirmationParser("rejected");
