/*
 * Fills the module collection with one published record for each row of a fixed table. A row gives
 * the code, name, group and description, while the path and the permission list are derived from
 * the code. The permissions come from the shared key list, and each gets a French description put
 * together from two small dictionaries.
 */
import type { DemoData } from "@platform/core/area";
import { modules } from "@platform/core/modules";
import { espacePermissionKeys } from "@/core/records/espacePermissionKeys";
import type { ModuleKey } from "@/core/records/moduleKeys";
import type { ModuleGroup } from "@/core/records/publicModules";

/**
 * Each row is read by position: code, name, group, description. The name and the description are
 * both plain strings, so the compiler would not notice if they were swapped.
 */
const catalogue: [ModuleKey, string, ModuleGroup, string][] = [
  ["ventes", "Ventes", "commerce", "Devis, commandes et encaissements, du comptoir à la livraison."],
  ["crm", "CRM", "commerce", "Contacts, opportunités et relances, pour ne perdre aucune affaire."],
  ["marketing", "Marketing", "communications", "Campagnes et messages envoyés aux bonnes personnes."],
  ["facturation", "Facturation", "finances", "Factures claires, suivi des paiements et des impayés."],
  ["comptabilite", "Comptabilité", "finances", "Dépenses, recettes et taxes, notées au jour le jour."],
  ["inventaire", "Inventaire", "operations", "Articles, entrepôts et mouvements de stock."],
  ["assets", "Immobilisations", "operations", "Matériel de l’entreprise : où il est, qui s’en sert, ce qu’il vaut."],
  ["rh", "Ressources humaines", "operations", "Recrutement, contrats, congés et paie."],
  ["tasmio", "TASMIO", "productivite", "CV, lettres et demandes prêts à imprimer."],
  ["ocr", "OCR", "productivite", "Le texte de vos documents numérisés, prêt à être modifié."],
  ["mediatheques", "Médiathèques", "productivite", "Catalogue de films et de séries pour votre clientèle."],
  ["wifi", "Wi-Fi", "infrastructures", "Points d’accès, forfaits et tickets de connexion."],
];

const areaNames: Record<string, string> = {
  applications: "Candidatures",
  catalogue: "Catalogue",
  employees: "Employés",
  evaluations: "Évaluations",
  leave: "Congés",
  payroll: "Paie",
  pipeline: "Étapes de vente",
  prestations: "Prestations",
  recruitment: "Recrutement",
  settings: "Réglages",
};
const actionNames: Record<string, string> = {
  create: "ajouter",
  delete: "supprimer",
  manage: "gérer",
  read: "consulter",
  request: "demander",
  update: "modifier",
};

const describePermission = (key: string) => {
  // Only the last two parts of the key count: "rh.leave.request" gives "Congés : demander". A key
  // of two parts has the module's code as its area, so "tasmio.read" falls back to "Données du
  // module : consulter". An action without a translation is shown as it stands.
  const [area = "", action = ""] = key.split(".").slice(-2);
  return `${areaNames[area] ?? "Données du module"} : ${actionNames[action] ?? action}`;
};

export const modulesDemo: DemoData = (store) => {
  // The dot in the prefix below keeps a module from taking the permissions of another whose code
  // merely begins with the same letters.
  for (const [codeModule, nomModule, groupeModule, descriptionModule] of catalogue)
    store(modules).add({
      codeModule,
      nomModule,
      groupeModule,
      descriptionModule,
      pathModule: `/espace/${codeModule}`,
      versionModule: "1.0",
      publier: true,
      maintenance: false,
      permissionsModule: espacePermissionKeys
        .filter((key) => key.startsWith(`${codeModule}.`))
        .map((key) => ({ key, description: describePermission(key) })),
    });
};
