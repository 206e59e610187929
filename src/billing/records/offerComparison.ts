/*
 * Checks the answer behind the comparison of offers: plans, modules, integrations and capacities.
 * Each record must have exactly the keys listed. Modules and the whole answer also pass a rough
 * check of their shape before their members are read one by one, which decides where a fault is
 * told.
 */
import * as v from "valibot";
import { answerParser, count, plainObject } from "@/core/records/answers";
import { isOfferCode } from "@/core/records/espace";
import { optionalId, recordId } from "@/core/records/inputs";
import { moduleIntegrationCodes } from "@/core/records/moduleIntegrations";
import { isModuleKey, moduleKeys } from "@/core/records/moduleKeys";
import { amount, namedKeysObject } from "./namedKeys";
import { planGroup } from "./subscription";

const text = v.pipe(v.string(), v.regex(/\S/));
/**
 * Whether a code exists is left to `isOfferCode`, here and in `plansAutorises`.
 */
const offerCode = v.pipe(v.string(), v.check(isOfferCode));

const planSchema = namedKeysObject({
  abonnementId: recordId(),
  codeAbonnement: offerCode,
  titreAbonnement: text,
  prixAbonnement: amount,
  validiteAbonnement: count,
  applicationsLimite: optionalId,
});

/**
 * The second argument runs after the check of the keys and before that of the members. A blank
 * `codeModule` is told at that key, but an unknown code, or features that aren't a list, at the
 * module as a whole, such as "data.modules[0]".
 */
const moduleSchema = namedKeysObject(
  {
    codeModule: v.picklist(moduleKeys),
    nomModule: text,
    descriptionModule: text,
    publier: v.boolean(),
    maintenance: v.boolean(),
    fonctionnalites: v.array(namedKeysObject({ titre: text, description: text })),
  },
  v.pipe(
    v.looseObject({ codeModule: text }),
    v.check(({ codeModule, fonctionnalites }) => isModuleKey(codeModule) && Array.isArray(fonctionnalites)),
  ),
);

/**
 * A wrong group or a member that isn't a list is told at "data" itself, before any plan or module
 * is read.
 */
const comparisonSchema = namedKeysObject(
  {
    groupeAbonnement: v.literal(planGroup),
    plans: v.array(planSchema),
    modules: v.array(moduleSchema),
    integrations: v.array(
      namedKeysObject({
        codeIntegration: v.picklist(moduleIntegrationCodes),
        nomIntegration: text,
        descriptionIntegration: text,
      }),
    ),
    capacites: v.array(
      namedKeysObject({
        codeCapability: v.literal("tasmioUnlimitedExports"),
        nomCapability: text,
        descriptionCapability: text,
        plansAutorises: v.array(offerCode),
      }),
    ),
  },
  v.pipe(
    plainObject,
    v.check(
      ({ groupeAbonnement, plans, modules, integrations, capacites }) =>
        groupeAbonnement === planGroup && [plans, modules, integrations, capacites].every(Array.isArray),
    ),
  ),
);
export type OfferComparisonData = v.InferOutput<typeof comparisonSchema>;

export const parseOfferComparison = answerParser(
  comparisonSchema,
  (path) => `La réponse du comparatif des offres est invalide à ${path}.`,
);
