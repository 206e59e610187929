import * as v from "valibot";
import { espaceDocumentTypes, invitableEspaceRoles } from "./espace";
import {
  emailFormat,
  exactText,
  latitude,
  longitude,
  optionalText,
  recordId,
  requiredId,
  requiredText,
  wholeNumber,
} from "./inputs";
import { lieuTypes } from "./lieu";

// What the forms about a workspace send. Apart from its records, which the sign-in loads.

/** The body that creates or changes a place. The main place can be chosen, never given up. */
export const lieuInputSchema = v.pipe(
  v.strictObject({
    typeLieu: v.picklist(lieuTypes, "Choisissez un type de lieu."),
    nom: requiredText(180, "Le nom est obligatoire."),
    code: optionalText(64),
    adresse: optionalText(1000),
    adresseLigne2: optionalText(500),
    codePostal: optionalText(32),
    villeId: v.nullable(recordId()),
    ville: optionalText(120),
    region: optionalText(120),
    pays: optionalText(120),
    paysCode: v.nullable(v.pipe(v.string(), v.trim(), v.regex(/^[A-Z]{2}$/))),
    latitude: v.nullable(latitude),
    longitude: v.nullable(longitude),
    fuseauHoraire: optionalText(64),
    responsableNom: optionalText(180),
    telephone: optionalText(64),
    description: v.nullable(v.pipe(v.string(), v.maxLength(4000, "Ce champ accepte 4000 caractères au plus."))),
    parentId: v.nullable(recordId()),
    responsableUtilisateurId: v.nullable(recordId()),
    principal: v.optional(v.literal(true)),
    siegeLegal: v.optional(v.boolean()),
  }),
  v.forward(
    v.check(
      ({ latitude, longitude }) => (latitude === null) === (longitude === null),
      "La latitude et la longitude doivent être renseignées ensemble.",
    ),
    ["latitude"],
  ),
);
export type LieuInput = v.InferOutput<typeof lieuInputSchema>;

export const deviseSchema = v.pipe(
  v.nullish(v.string(), ""),
  exactText("La devise", 64),
  v.regex(/^[A-Z]{3}$/, "La devise doit être un code ISO de trois lettres."),
);

export const espaceProfileSchema = v.object({
  nom: exactText("Le nom", 180),
  lieuPrincipalId: requiredId("Choisissez une adresse enregistrée dans les lieux physiques de l’espace."),
  telephone: exactText("Le téléphone", 64),
  devise: deviseSchema,
});
export type EspaceProfileChanges = v.InferOutput<typeof espaceProfileSchema>;

export const largestPictureSize = 5 * 1024 * 1024;
export const coverTypes = ["image/jpeg", "image/png", "image/webp"];

export const coverSchema = v.pipe(
  v.file(),
  v.check(({ type }) => coverTypes.includes(type), "Choisissez une couverture JPEG, PNG ou WebP."),
  v.check(
    ({ size }) => size > 0 && size <= largestPictureSize,
    "La couverture doit contenir une image de 5 Mo maximum.",
  ),
);

/** One of the values, chosen in a select that holds null until then. */
const requiredChoice = <Value extends string>(values: readonly Value[], message: string) =>
  v.pipe(v.nullish(v.string(message), ""), v.picklist(values, message));

/** The texts of a verification request; its files travel beside them. */
export const espaceVerificationSchema = v.object({
  nif: exactText("Le NIF", 64),
  stat: exactText("Le STAT", 64),
  documentType: requiredChoice(espaceDocumentTypes, "Choisissez le type de document que vous ajoutez."),
});
export type EspaceVerificationRequest = v.InferOutput<typeof espaceVerificationSchema> & { documents: readonly File[] };

export const espaceInvitationSchema = v.object({
  email: v.pipe(
    exactText("L’adresse email", 254),
    v.check((email) => email === email.toLowerCase(), "L’adresse email doit être en minuscules."),
    emailFormat,
  ),
  role: requiredChoice(invitableEspaceRoles, "Le rôle de la personne invitée est obligatoire."),
});
export type EspaceInvitationRequest = v.InferOutput<typeof espaceInvitationSchema>;

export const ownershipTransferSchema = v.object({
  nouveauProprietaireUtilisateurId: requiredId("Sélectionnez un membre actif ou suspendu."),
  conserverPropriete: v.pipe(
    v.nullable(v.boolean()),
    v.boolean("Indiquez explicitement si vous conservez votre statut de propriétaire."),
  ),
});
export type OwnershipTransfer = v.InferOutput<typeof ownershipTransferSchema>;

/** What a workspace lets its members’ assistants read. */
export const espaceMcpPolicySchema = v.strictObject({
  enabled: v.boolean(),
  allowSensitive: v.boolean(),
  /** Null lets every client in, an empty list none. */
  allowedClientIds: v.nullable(
    v.pipe(
      v.array(requiredText(2048)),
      v.maxLength(100, "La liste accepte 100 identifiants au plus."),
      v.check((clientIds) => new Set(clientIds).size === clientIds.length),
    ),
  ),
  maxGrantDays: wholeNumber(1, 365),
  userReadsPerMinute: wholeNumber(1, 1000),
  spaceReadsPerMinute: wholeNumber(1, 10_000),
});
export type EspaceMcpPolicy = v.InferOutput<typeof espaceMcpPolicySchema>;
