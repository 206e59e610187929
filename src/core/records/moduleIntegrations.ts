/*
 * Checks the list of integrations between modules that the platform returns. One schema covers the
 * fields one by one, then a second check looks at the two target fields together. A fault of
 * either sort ends in the French sentence given to the parser, with the path of the faulty value.
 */
import * as v from "valibot";
import { answerParser, exactObject, faultyKey, filledText } from "./answers";
import { moduleKeys } from "./moduleKeys";

export const moduleIntegrationCodes = [
  "rhToAccounting",
  "salesToBilling",
  "salesToInventory",
  "billingToAccounting",
  "wifiToAccounting",
  "assetsToAccounting",
  "partnersToMarketing",
  "crmToSales",
  "crmToBilling",
  "crmToMessages",
  "mediathequesToMessages",
  "mediathequesToSales",
] as const;
export type ModuleIntegrationCode = (typeof moduleIntegrationCodes)[number];

/** The sources of an integration that are not modules. */
export const integrationSourceReferences = ["partenaires"] as const;

/**
 * Shared by the full schema and the check across fields, so that both read the two targets by the
 * same rules.
 */
const targetEntries = {
  targetModule: v.nullable(v.picklist(moduleKeys)),
  targetCapability: v.nullable(v.literal("messages")),
};

/**
 * Exactly one target must be set. With both null the comparison is `true === true`, with both set
 * it is `false === false`, and either way the fault is named `target`; with one of them null the
 * sides differ and the record passes.
 */
const moduleIntegrationSchema = exactObject(
  {
    ...targetEntries,
    codeIntegration: v.picklist(moduleIntegrationCodes),
    nomIntegration: filledText,
    descriptionIntegration: filledText,
    sourceModule: v.nullable(v.picklist(moduleKeys)),
    sourceReference: v.nullable(v.picklist(integrationSourceReferences)),
    sourceActive: v.boolean(),
    targetActive: v.boolean(),
    modulesActive: v.boolean(),
    configuredActive: v.boolean(),
    active: v.boolean(),
  },
  v.pipe(
    v.looseObject(targetEntries),
    faultyKey(
      ({ targetModule, targetCapability }) => (targetModule === null) === (targetCapability === null) && "target",
    ),
  ),
);
export type ModuleIntegration = v.InferOutput<typeof moduleIntegrationSchema>;

export const parseModuleIntegrations = answerParser(
  v.array(moduleIntegrationSchema),
  (path) => `La réponse des intégrations est invalide à ${path}.`,
);
