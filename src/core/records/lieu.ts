import * as v from "valibot";
import { answerParser, dateTime, exactObject, missingData } from "./answers";
import { latitude, longitude, optionalId, recordId, requiredText } from "./inputs";

export const lieuTypes = [
  "site",
  "batiment",
  "bureau",
  "entrepot",
  "point_vente",
  "salle",
  "siege_social",
  "autre",
] as const;
export type LieuType = (typeof lieuTypes)[number];

const textOrNull = (longest: number) => v.nullable(requiredText(longest));

const lieuSchema = exactObject({
  id: recordId(),
  espaceId: recordId(),
  typeLieu: v.picklist(lieuTypes),
  nom: requiredText(180),
  code: textOrNull(64),
  adresse: textOrNull(1000),
  adresseLigne2: textOrNull(500),
  codePostal: textOrNull(32),
  villeId: optionalId,
  ville: textOrNull(120),
  region: textOrNull(120),
  pays: textOrNull(120),
  paysCode: v.nullable(v.pipe(v.string(), v.trim(), v.regex(/^[A-Z]{2}$/))),
  latitude: v.nullable(latitude),
  longitude: v.nullable(longitude),
  fuseauHoraire: textOrNull(64),
  responsableNom: textOrNull(180),
  telephone: textOrNull(64),
  description: v.nullable(v.pipe(v.string(), v.maxLength(4000))),
  parentId: optionalId,
  responsableUtilisateurId: optionalId,
  archiveLe: v.nullable(dateTime),
  principal: v.boolean(),
  siegeLegal: v.boolean(),
  creeParUtilisateurId: recordId(),
  dateCreation: dateTime,
  dateModification: dateTime,
});
export type Lieu = v.InferOutput<typeof lieuSchema>;
export const parseLieu = answerParser(lieuSchema);

export const parseLieux = answerParser(v.array(lieuSchema), (path) =>
  path === "data" ? "La liste des lieux reçue est invalide." : missingData(path),
);
