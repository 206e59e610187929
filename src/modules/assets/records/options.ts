// The value lists of the module, each in the order of its selects and filters.

export type AssetOption<Value extends string = string> = { readonly value: Value; readonly label: string };
/**
 * Indexing the list by `number` gives the union of its entries, and `["value"]` the union of their
 * values. This relies on `as const` at each list: without it the values would widen to `string`,
 * and the derived types would accept any text.
 */
type ValueOf<Options extends readonly AssetOption[]> = Options[number]["value"];

/**
 * The values match the keys of `assetStatusWords`, in the same order, but no type links the two
 * lists. A status added to one needs its entry in the other. "disposed" and "retired" are separate
 * values despite their close labels.
 */
export const assetStatusOptions = [
  { value: "active", label: "Actif" },
  { value: "stock", label: "Stock" },
  { value: "available", label: "Disponible" },
  { value: "assigned", label: "Affecté" },
  { value: "in_service", label: "En service" },
  { value: "broken", label: "En panne" },
  { value: "maintenance", label: "Maintenance" },
  { value: "repair", label: "En réparation" },
  { value: "transferred", label: "Transféré" },
  { value: "lost", label: "Perdu" },
  { value: "stolen", label: "Volé" },
  { value: "out_of_service", label: "Hors service" },
  { value: "sold", label: "Vendu" },
  { value: "disposed", label: "Mis au rebut" },
  { value: "retired", label: "Rebut" },
  { value: "archived", label: "Archivé" },
] as const;
export type AssetStatus = ValueOf<typeof assetStatusOptions>;

/**
 * "out_of_service" is also a status, with the same label. The value alone does not tell which of
 * the two fields it came from.
 */
export const assetConditionOptions = [
  { value: "new", label: "Neuf" },
  { value: "good", label: "Bon" },
  { value: "average", label: "Moyen" },
  { value: "bad", label: "Mauvais" },
  { value: "out_of_service", label: "Hors service" },
] as const;
export type AssetCondition = ValueOf<typeof assetConditionOptions>;

export const assetDepreciationMethodOptions = [
  { value: "linear", label: "Linéaire" },
  { value: "declining", label: "Dégressif" },
] as const;
export type AssetDepreciationMethod = ValueOf<typeof assetDepreciationMethodOptions>;

export const assetRepairTypeOptions = [
  { value: "minor", label: "Mineure" },
  { value: "major", label: "Majeure" },
] as const;
export type AssetRepairType = ValueOf<typeof assetRepairTypeOptions>;

export const assetUpgradeTypeOptions = [
  { value: "capitalization", label: "Capitalisation" },
  { value: "technical", label: "Upgrade technique" },
  { value: "performance", label: "Performance" },
] as const;
export type AssetUpgradeType = ValueOf<typeof assetUpgradeTypeOptions>;

/**
 * The values are French and must match letter for letter: "réparation" keeps its accent, while
 * "mise_au_rebut" uses underscores. "maintenance" is a status value as well.
 */
export const assetTimelineEventTypes = [
  { value: "achat", label: "Achat" },
  { value: "panne", label: "Panne" },
  { value: "réparation", label: "Réparation" },
  { value: "maintenance", label: "Maintenance" },
  { value: "upgrade", label: "Upgrade" },
  { value: "transfert", label: "Transfert" },
  { value: "vente", label: "Vente" },
  { value: "perte", label: "Perte" },
  { value: "mise_au_rebut", label: "Mise au rebut" },
] as const;
export type AssetEventType = ValueOf<typeof assetTimelineEventTypes>;

/**
 * These values are French, whereas those of the linked type are English: a type's defaults pair
 * the nature "physique" with the linked type "physical", and the two are not interchangeable.
 */
export const assetNatureOptions = [
  { value: "physique", label: "Physique" },
  { value: "numerique", label: "Numérique" },
  { value: "consommable", label: "Consommable" },
  { value: "service", label: "Service" },
] as const;

export const assetLinkedTypeOptions = [
  { value: "physical", label: "Matériel physique" },
  { value: "software", label: "Logiciel" },
  { value: "license", label: "Licence" },
  { value: "consumable", label: "Consommable" },
  { value: "furniture", label: "Mobilier" },
  { value: "vehicle", label: "Véhicule" },
  { value: "network", label: "Équipement réseau" },
  { value: "it", label: "Équipement informatique" },
] as const;

/**
 * Choices of a filter rather than stored values: the records hold a boolean `active`, so "active"
 * and "inactive" have to be translated to true and false, and "all" to no condition.
 */
export const assetActiveFilterOptions = [
  { value: "all", label: "Tous" },
  { value: "active", label: "Actifs" },
  { value: "inactive", label: "Inactifs" },
] as const;

/**
 * "texte" is the type that a new custom field starts with, so renaming that value means changing
 * the defaults too.
 */
export const assetCustomFieldTypeOptions = [
  { value: "texte", label: "Texte" },
  { value: "nombre", label: "Nombre" },
  { value: "date", label: "Date" },
  { value: "liste", label: "Liste" },
  { value: "booleen", label: "Booléen" },
  { value: "fichier", label: "Fichier" },
  { value: "image", label: "Image" },
  { value: "montant", label: "Montant" },
  { value: "url", label: "URL" },
] as const;
