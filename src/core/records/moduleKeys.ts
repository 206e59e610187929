/**
 * The closed list of module keys, from which both the union type and the guard that narrows a text
 * are derived.
 */
export const moduleKeys = [
  "rh",
  "assets",
  "comptabilite",
  "crm",
  "facturation",
  "inventaire",
  "marketing",
  "ventes",
  "wifi",
  "tasmio",
  "ocr",
  "marketplaces",
  "mediatheques",
] as const;
export type ModuleKey = (typeof moduleKeys)[number];

export const isModuleKey = (text: string): text is ModuleKey => moduleKeys.some((key) => key === text);
