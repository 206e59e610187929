/*
 * Holds the module's value lists once, as objects from stored value to displayed word, and derives
 * the value types from their keys. The schemas take these objects to check input and the label
 * functions take them to show it, so a new key extends the type, the accepted input and the labels
 * together. An entry is either the word alone or a pair of word and tone.
 */
import type { Words } from "@/core/values/words";

// The values that the module’s records can have, each in the order of its selects and filters.

export const assetStatusWords = {
  active: ["Actif", "good"],
  stock: ["Stock", "info"],
  available: ["Disponible", "good"],
  assigned: ["Affecté", "info"],
  in_service: ["En service", "good"],
  broken: ["En panne", "bad"],
  maintenance: ["Maintenance", "info"],
  repair: ["En réparation", "info"],
  transferred: ["Transféré", "info"],
  lost: ["Perdu", "bad"],
  stolen: ["Volé", "bad"],
  out_of_service: "Hors service",
  sold: "Vendu",
  disposed: "Mis au rebut",
  retired: "Rebut",
  archived: "Archivé",
} satisfies Words;
/**
 * `satisfies` checks the entries yet keeps the exact keys; annotating the object as `Words` could
 * lose them, and this union with them.
 */
export type AssetStatus = keyof typeof assetStatusWords;

export const assetConditionWords = {
  new: "Neuf",
  good: "Bon",
  average: "Moyen",
  bad: "Mauvais",
  out_of_service: "Hors service",
} satisfies Words;
export type AssetCondition = keyof typeof assetConditionWords;

export const assetDepreciationMethodWords = { linear: "Linéaire", declining: "Dégressif" } satisfies Words;
export type AssetDepreciationMethod = keyof typeof assetDepreciationMethodWords;

export const assetRepairTypeWords = { minor: "Mineure", major: "Majeure" } satisfies Words;
export type AssetRepairType = keyof typeof assetRepairTypeWords;

export const assetUpgradeTypeWords = {
  capitalization: "Capitalisation",
  technical: "Upgrade technique",
  performance: "Performance",
} satisfies Words;
export type AssetUpgradeType = keyof typeof assetUpgradeTypeWords;

/**
 * The keys are the stored values, accent included. "vente", "perte" and "mise_au_rebut" also stand
 * in `statusAfterEvent`, which maps them to the status of an asset that leaves.
 */
export const assetEventTypeWords = {
  achat: "Achat",
  panne: "Panne",
  réparation: "Réparation",
  maintenance: "Maintenance",
  upgrade: "Upgrade",
  transfert: "Transfert",
  vente: "Vente",
  perte: "Perte",
  mise_au_rebut: "Mise au rebut",
} satisfies Words;
export type AssetEventType = keyof typeof assetEventTypeWords;

/**
 * History entries declare their `eventType` as plain text, so a lookup here must allow for a value
 * that has no word.
 */
export const assetFinancialEventWords = {
  asset_create: "Création asset",
  asset_update: "Mise à jour asset",
  financial_recalculation: "Recalcul financier",
  value_override: "Override de valeur",
  repair_create: "Réparation",
  maintenance_event: "Maintenance",
  upgrade_create: "Upgrade capitalisé",
} satisfies Words;
export type AssetFinancialEventType = keyof typeof assetFinancialEventWords;

export const assetNatureWords = {
  physique: "Physique",
  numerique: "Numérique",
  consommable: "Consommable",
  service: "Service",
} satisfies Words;

/**
 * Unlike the natures, these keys are English; "consumable" here corresponds to "consommable"
 * there.
 */
export const assetLinkedTypeWords = {
  physical: "Matériel physique",
  software: "Logiciel",
  license: "Licence",
  consumable: "Consommable",
  furniture: "Mobilier",
  vehicle: "Véhicule",
  network: "Équipement réseau",
  it: "Équipement informatique",
} satisfies Words;

/**
 * The keys are what `champType` accepts.
 */
export const assetCustomFieldTypeWords = {
  texte: "Texte",
  nombre: "Nombre",
  date: "Date",
  liste: "Liste",
  booleen: "Booléen",
  fichier: "Fichier",
  image: "Image",
  montant: "Montant",
  url: "URL",
} satisfies Words;
