/** The modules that share partners, articles and taxes. The products' pages work for the first that qualifies. */
export const businessReferenceConsumerModules = [
  "assets",
  "comptabilite",
  "crm",
  "facturation",
  "inventaire",
  "marketing",
  "ventes",
] as const;
export type ConsumerModule = (typeof businessReferenceConsumerModules)[number];
