/*
 * Describes the links that can exist between modules, as a fixed list shared by all workspaces.
 * Each compact row is turned into a full record, in the order written; whether a link is active in
 * a given workspace is worked out in listIntegrations.
 */
import type { ModuleIntegration, ModuleIntegrationCode } from "@/core/records/moduleIntegrations";
import type { ModuleKey } from "@/core/records/moduleKeys";

/**
 * Partners are no module that could be switched on, so they are added to the module keys here, as
 * messages are for targets.
 */
type Source = ModuleKey | "partenaires";
type Target = ModuleKey | "messages";

/**
 * An end that is no module gets a null module and its name in a separate field.
 * partnersToMarketing gives sourceModule null, sourceReference "partenaires" and targetModule
 * "marketing"; crmToMessages gives targetModule null and targetCapability "messages".
 * listIntegrations treats a null module as active, so such a link depends on its other end alone.
 */
const descriptions: [ModuleIntegrationCode, Source, Target, nom: string, description: string][] = [
  ["rhToAccounting", "rh", "comptabilite", "Paie vers comptabilité", "Chaque paie clôturée devient une écriture."],
  ["salesToBilling", "ventes", "facturation", "Ventes vers facturation", "Sans effet pour l’instant."],
  ["salesToInventory", "ventes", "inventaire", "Ventes vers inventaire", "Chaque commande confirmée sort du stock."],
  ["billingToAccounting", "facturation", "comptabilite", "Factures vers comptabilité", "Chaque facture est reprise."],
  ["wifiToAccounting", "wifi", "comptabilite", "Wi-Fi vers comptabilité", "Chaque ticket vendu devient une recette."],
  ["assetsToAccounting", "assets", "comptabilite", "Matériel vers comptabilité", "Chaque achat devient une écriture."],
  ["partnersToMarketing", "partenaires", "marketing", "Partenaires ciblés", "Écrivez à vos partenaires en campagne."],
  ["crmToSales", "crm", "ventes", "CRM vers ventes", "Préparez un devis depuis une opportunité."],
  ["crmToBilling", "crm", "facturation", "CRM vers facturation", "Retrouvez les factures d’un client sur sa fiche."],
  ["crmToMessages", "crm", "messages", "CRM et messages", "Retrouvez les échanges depuis la fiche."],
  ["mediathequesToMessages", "mediatheques", "messages", "Œuvres et messages", "Partagez une œuvre dans vos messages."],
  ["mediathequesToSales", "mediatheques", "ventes", "Lecteurs et ventes", "Sans effet pour l’instant."],
];

/** What one module can hand on to another. */
export const integrations = descriptions.map(
  ([codeIntegration, source, target, nomIntegration, descriptionIntegration]) =>
    ({
      codeIntegration,
      nomIntegration,
      descriptionIntegration,
      sourceModule: source === "partenaires" ? null : source,
      sourceReference: source === "partenaires" ? source : null,
      targetModule: target === "messages" ? null : target,
      targetCapability: target === "messages" ? target : null,
    }) satisfies Partial<ModuleIntegration>,
);
