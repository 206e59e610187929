import { ApiProtocolError } from "./apiErrors";
import {
  apiDataError,
  field,
  listOf,
  nullable,
  numberBetween,
  oneOf,
  readBoolean,
  readDateTime,
  readNullablePositiveInteger,
  readPositiveInteger,
  readRecord,
  trimmedText,
  type ValueReader,
} from "./checks";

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

const textOrNull = (longest: number) => field(nullable(trimmedText(longest)));

const readPaysCode: ValueReader<string> = (value, path) => {
  const code = trimmedText(2)(value, path);
  if (!/^[A-Z]{2}$/.test(code)) throw apiDataError(path);
  return code;
};

const readDescription: ValueReader<string> = (value, path) => {
  if (typeof value !== "string" || value.length > 4000) throw apiDataError(path);
  return value;
};

const lieuFields = {
  typeLieu: oneOf(lieuTypes),
  nom: field(trimmedText(180)),
  code: textOrNull(64),
  adresse: textOrNull(1000),
  adresseLigne2: textOrNull(500),
  codePostal: textOrNull(32),
  villeId: readNullablePositiveInteger,
  ville: textOrNull(120),
  region: textOrNull(120),
  pays: textOrNull(120),
  paysCode: field(nullable(readPaysCode)),
  latitude: field(nullable(numberBetween(-90, 90))),
  longitude: field(nullable(numberBetween(-180, 180))),
  fuseauHoraire: textOrNull(64),
  responsableNom: textOrNull(180),
  telephone: textOrNull(64),
  description: field(nullable(readDescription)),
  parentId: readNullablePositiveInteger,
  responsableUtilisateurId: readNullablePositiveInteger,
};

export const parseLieu = (value: unknown, path = "data") =>
  readRecord(value, path, {
    id: readPositiveInteger,
    espaceId: readPositiveInteger,
    ...lieuFields,
    archiveLe: field(nullable(readDateTime)),
    principal: readBoolean,
    siegeLegal: readBoolean,
    creeParUtilisateurId: readPositiveInteger,
    dateCreation: field(readDateTime),
    dateModification: field(readDateTime),
  });
export type Lieu = ReturnType<typeof parseLieu>;

export const parseLieux = (data: unknown) => {
  if (!Array.isArray(data)) throw new ApiProtocolError("La liste des lieux reçue est invalide.", 200);
  return listOf(parseLieu)(data);
};
