import {
  apiDataError,
  type FieldReader,
  field,
  listOf,
  oneOf,
  readBoolean,
  readNonNegativeInteger,
  readNullablePositiveInteger,
  readPositiveInteger,
  readWithMessage,
} from "@/core/records/checks";
import { isOfferCode } from "@/core/records/espace";
import { moduleIntegrationCodes } from "@/core/records/moduleIntegrations";
import { isModuleKey, type ModuleKey } from "@/core/records/moduleKeys";
import { namedKeys, readAmount, strictRecord, textThat } from "./strictRecord";
import { planGroup } from "./subscription";

const readText = textThat((text) => text.trim() !== "");

const readOfferCode = (value: unknown, path: string) => {
  if (typeof value !== "string" || !isOfferCode(value)) throw apiDataError(path);
  return value;
};

const readModuleKey: FieldReader<ModuleKey> = (record, key, path) => {
  const code = readText(record, key, path);
  if (!isModuleKey(code) || !Array.isArray(record.fonctionnalites)) throw apiDataError(path);
  return code;
};

/** Also checks that the four lists are lists: each of these faults is reported at the root. */
const readGroup: FieldReader<typeof planGroup> = (record, key, path) => {
  const { plans, modules, integrations, capacites } = record;
  if (record[key] !== planGroup || ![plans, modules, integrations, capacites].every(Array.isArray))
    throw apiDataError(path);
  return planGroup;
};

const readPlan = strictRecord(namedKeys, {
  abonnementId: readPositiveInteger,
  codeAbonnement: field(readOfferCode),
  titreAbonnement: readText,
  prixAbonnement: readAmount,
  validiteAbonnement: readNonNegativeInteger,
  applicationsLimite: readNullablePositiveInteger,
});

const readModule = strictRecord(namedKeys, {
  codeModule: readModuleKey,
  nomModule: readText,
  descriptionModule: readText,
  publier: readBoolean,
  maintenance: readBoolean,
  fonctionnalites: field(listOf(strictRecord(namedKeys, { titre: readText, description: readText }))),
});

const readIntegration = strictRecord(namedKeys, {
  codeIntegration: oneOf(moduleIntegrationCodes),
  nomIntegration: readText,
  descriptionIntegration: readText,
});

const readCapability = strictRecord(namedKeys, {
  codeCapability: oneOf(["tasmioUnlimitedExports"] as const),
  nomCapability: readText,
  descriptionCapability: readText,
  plansAutorises: field(listOf(readOfferCode)),
});

const readComparison = strictRecord(namedKeys, {
  groupeAbonnement: readGroup,
  plans: field(listOf(readPlan)),
  modules: field(listOf(readModule)),
  integrations: field(listOf(readIntegration)),
  capacites: field(listOf(readCapability)),
});
export type OfferComparisonData = ReturnType<typeof readComparison>;

export const parseOfferComparison = (data: unknown) =>
  readWithMessage(
    () => readComparison(data),
    (path) => `La réponse du comparatif des offres est invalide à ${path}.`,
  );
