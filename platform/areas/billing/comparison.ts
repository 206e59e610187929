/*
 * Answers the public route that compares the plans, in one object: the plans, the published
 * modules with their functions, the integrations and a capability reserved to a plan. Plans are
 * listed without a cycle or a zone, so no workspace is needed and the prices are the default ones,
 * monthly in the international zone. Modules are read from the store at each request, whereas
 * their functions are fixed in the code. Plans, modules and integrations are copied field by
 * field, so a field added to their records doesn't reach the public answer by itself.
 */
import type { Area } from "@platform/core/area";
import { modules } from "@platform/core/modules";
import { publicScope } from "@platform/core/scopes";
import type { OfferComparisonData } from "@/billing/records/offerComparison";
import { parseInput } from "@/core/records/inputs";
import type { ModuleIntegrationCode } from "@/core/records/moduleIntegrations";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { integrations } from "../workspace/modules/integrations";
import { groupInput } from "./billedEspace";
import { listOffers, unlimitedExports } from "./catalogue";

/** Each module's main functions, by title. */
const moduleFunctions: Partial<Record<ModuleKey, Record<string, string>>> = {
  ventes: { Devis: "Rédaction, aperçu et PDF.", Commandes: "Suivi de chaque commande par son état." },
  crm: { Contacts: "Fiches, champs personnalisés et import.", Opportunités: "Étapes, activités et objectifs." },
  marketing: { Campagnes: "Modèles d’e-mail et journal des envois.", Audiences: "Les destinataires de chaque envoi." },
  facturation: { Factures: "Rédaction, aperçu et PDF.", Paiements: "Ce qui est réglé et ce qui reste dû." },
  comptabilite: { Écritures: "Saisie par journal et validation.", Pilotage: "Rapports, budgets et clôture." },
  inventaire: { Stock: "Réceptions, transferts et ajustements.", Dépôts: "Les quantités de chaque lieu." },
  assets: { Registre: "Le matériel, par type et par catégorie.", Suivi: "Réparations, transferts et fichiers." },
  rh: { Recrutement: "Offres, candidatures et embauche.", Personnel: "Contrats, congés, évaluations et paie." },
  tasmio: { Documents: "CV, lettres et demandes sur modèles.", Exports: "Téléchargement en PDF." },
  ocr: { Lecture: "Le texte d’un PDF ou d’une image.", Exports: "Fichier texte ou document Word." },
  mediatheques: { Catalogue: "Films et séries, avec recherche.", Lecteurs: "Accès, demandes et transferts." },
  wifi: { Tickets: "Forfaits, lots et impression.", Sites: "Routeurs, sessions et portail captif." },
};

/** Switches on which nothing acts: no order prepares an invoice, and no reader’s request becomes a sale. */
const withoutEffect: ModuleIntegrationCode[] = ["salesToBilling", "mediathequesToSales"];
/**
 * Filtered once, when the module loads. An integration shows by default: one that has no effect
 * yet must be added to `withoutEffect` to stay out of the comparison.
 */
const automations = integrations.filter(({ codeIntegration }) => !withoutEffect.includes(codeIntegration));

/**
 * The group in the query is checked and echoed, but doesn't choose the plans. The filter on
 * `typeAbonnement` drops the credit packs, which leaves Gratuit at 0 and Pro at 4.5. A module
 * without an entry in `moduleFunctions` still shows, with an empty list, and so does one under
 * maintenance, as `publier` alone is tested.
 */
export const comparison: Area = ({ get }) => {
  get(
    "/abonnements/comparatif",
    publicScope,
    ({ store, query }): OfferComparisonData => ({
      groupeAbonnement: parseInput(groupInput, query).groupeAbonnement,
      plans: listOffers()
        .filter(({ typeAbonnement }) => typeAbonnement === "abonnement")
        .map(({ abonnementId, codeAbonnement, titreAbonnement, prixAbonnement, validiteAbonnement }) => ({
          abonnementId,
          codeAbonnement,
          titreAbonnement,
          prixAbonnement,
          validiteAbonnement,
          // No plan limits the modules of a workspace.
          applicationsLimite: null,
        })),
      modules: store(modules)
        .where({ publier: true })
        .map(({ codeModule, nomModule, descriptionModule, publier, maintenance }) => ({
          codeModule,
          nomModule,
          descriptionModule,
          publier,
          maintenance,
          fonctionnalites: Object.entries(moduleFunctions[codeModule] ?? {}).map(([titre, description]) => ({
            titre,
            description,
          })),
        })),
      integrations: automations.map(({ codeIntegration, nomIntegration, descriptionIntegration }) => ({
        codeIntegration,
        nomIntegration,
        descriptionIntegration,
      })),
      capacites: [unlimitedExports],
    }),
  );
};
