import {
  apiDataError,
  listOf,
  oneOf,
  oneOfOrNull,
  readBoolean,
  readNonEmptyString,
  readRecord,
  readWithMessage,
} from "./checks";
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

const parseModuleIntegration = (value: unknown, path: string) =>
  readRecord(value, path, {
    targetModule: oneOfOrNull(moduleKeys),
    targetCapability: (record, key, recordPath) => {
      const capability = oneOfOrNull(["messages"])(record, key, recordPath);
      if ((record.targetModule === null) === (capability === null)) throw apiDataError(`${recordPath}.target`);
      return capability;
    },
    codeIntegration: oneOf(moduleIntegrationCodes),
    nomIntegration: readNonEmptyString,
    descriptionIntegration: readNonEmptyString,
    sourceModule: oneOfOrNull(moduleKeys),
    sourceReference: oneOfOrNull(integrationSourceReferences),
    sourceActive: readBoolean,
    targetActive: readBoolean,
    modulesActive: readBoolean,
    configuredActive: readBoolean,
    active: readBoolean,
  });
export type ModuleIntegration = ReturnType<typeof parseModuleIntegration>;

export const parseModuleIntegrations = (data: unknown) =>
  readWithMessage(
    () => listOf(parseModuleIntegration)(data, "data"),
    (path) => `La réponse des intégrations est invalide à ${path}.`,
  );
