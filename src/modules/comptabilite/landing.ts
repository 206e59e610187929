/*
 * Holds the text and links that present the accounting module on its landing page, as one typed
 * constant. Nothing is computed or loaded: the landing layout, given by ModuleLandingConfig, takes
 * the headline, the proofs, the screens, the features, the steps and the connections from here.
 * The content is the same for every workspace, whatever its capabilities, so it also describes
 * pages such as budgets or taxes that the accounting menu hides when their capability is off.
 */
import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

/**
 * Routes are plain strings, tied to the menu by nothing but their spelling: a page that moves must
 * be changed here as well as in accountingMenu. The module's address appears twice, in
 * primaryAction and in cta. `features` nests under the same name: the outer list holds groups, the
 * inner one the features of a group, each with its `details`. In `connections`, moduleKey
 * identifies another module while the title is only shown, so "rh" goes with "Ressources
 * humaines". "Wi‑Fi" is written with a non-breaking hyphen, which a search for the ordinary one
 * won't find.
 */
const comptabiliteLandingConfig: ModuleLandingConfig = {
  moduleKey: "comptabilite",
  page: {
    titre: "Suivre votre comptabilité",
    infos: "Découvrez comment suivre vos comptes, vos écritures et votre trésorerie.",
  },
  category: "Comptabilité et pilotage financier",
  title: "Comptabilité",
  headline: "Tenez vos comptes, suivez votre trésorerie et retrouvez les chiffres qui guident votre activité.",
  description:
    "Brevantil Comptabilité réunit journaux, écritures, plans comptables, comptes de trésorerie, taxes, budgets et rapports financiers dans un même espace.",
  primaryAction: { label: "Ouvrir la comptabilité", link: "/espace/comptabilite" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Journaux", label: "écritures organisées" },
    { value: "Trésorerie", label: "banque et caisse" },
    { value: "Rapports", label: "suivi financier" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/comptabilite" },
    { id: "comptes", label: "Comptes", route: "/espace/comptabilite/accounts" },
    { id: "ecritures", label: "Écritures", route: "/espace/comptabilite/entries" },
    { id: "rapports", label: "Rapports", route: "/espace/comptabilite/reports" },
  ],
  featuresLabel: "Une comptabilité complète",
  featuresTitle: "De l’écriture au rapport, le détail reste derrière chaque chiffre.",
  featuresDescription:
    "Le module rassemble les outils pour enregistrer, contrôler et analyser les opérations comptables de votre espace.",
  features: [
    {
      title: "Écritures et contrôles",
      description: "Enregistrez les opérations, puis vérifiez leur état et leur origine.",
      features: [
        {
          title: "Journaux et écritures",
          description: "Enregistrez chaque opération dans le journal qui lui correspond.",
          details: [
            "Classez les écritures par journal et par date.",
            "Vérifiez l’équilibre du débit et du crédit dès la saisie.",
          ],
        },
        {
          title: "Validation des écritures",
          description: "Faites relire les écritures avant qu’elles comptent dans les soldes.",
          details: [
            "Retrouvez les écritures qui attendent une validation.",
            "Approuvez-les ou renvoyez-les avec un motif.",
          ],
        },
        {
          title: "Audit comptable",
          description: "Sachez d’où vient une écriture et qui l’a validée.",
          details: [
            "Retrouvez qui a demandé et qui a décidé chaque validation.",
            "Remontez d’une écriture jusqu’à la facture d’origine.",
          ],
        },
      ],
    },
    {
      title: "Référentiels comptables",
      description: "Préparez les comptes et les références utilisés pendant la saisie.",
      features: [
        {
          title: "Plans comptables",
          description: "Partez d’un plan comptable et adaptez ses comptes à votre activité.",
          details: ["Ajoutez les comptes dont vous avez besoin.", "Retrouvez le solde de chacun."],
        },
        {
          title: "Clients et fournisseurs",
          description: "Suivez ce que vos clients vous doivent et ce que vous devez à vos fournisseurs.",
          details: ["Consultez le solde de chaque tiers.", "Repérez les montants échus."],
        },
        {
          title: "Produits comptables",
          description: "Retrouvez vos produits et vos services sans quitter la comptabilité.",
          details: [
            "Tenez à jour leurs prix et leurs taxes.",
            "Partagez le même catalogue avec les ventes et la facturation.",
          ],
        },
        {
          title: "Taxes",
          description: "Définissez les taxes appliquées à vos opérations.",
          details: ["Indiquez le type et le taux de chaque taxe.", "Retrouvez les montants collectés et déductibles."],
        },
      ],
    },
    {
      title: "Trésorerie et budgets",
      description: "Suivez les mouvements d’argent et comparez vos prévisions à la réalité.",
      features: [
        {
          title: "Banque et caisse",
          description: "Suivez les entrées, les sorties et le solde de chaque compte de trésorerie.",
          details: [
            "Distinguez vos banques et vos caisses.",
            "Comparez le solde théorique d’une caisse au montant compté.",
          ],
        },
        {
          title: "Budgets et analytique",
          description: "Fixez des budgets et voyez où va l’argent, activité par activité.",
          details: [
            "Comparez le prévu et le réalisé sur une période.",
            "Répartissez les montants selon vos axes d’analyse.",
          ],
        },
      ],
    },
    {
      title: "Périodes et rapports",
      description: "Préparez vos clôtures et retrouvez les indicateurs utiles au suivi.",
      features: [
        {
          title: "Exercices et périodes",
          description: "Organisez l’année comptable en périodes ouvertes ou fermées.",
          details: ["Ouvrez un exercice et ses périodes.", "Voyez lesquelles acceptent encore des écritures."],
        },
        {
          title: "Clôture des périodes",
          description: "Retrouvez les périodes clôturées, dont les chiffres ne changent plus.",
          details: [
            "Consultez la date de chaque clôture.",
            "Retrouvez les produits, les charges et le résultat arrêtés.",
          ],
        },
        {
          title: "Rapports financiers",
          description: "Consultez vos états financiers à partir des écritures enregistrées.",
          details: ["Choisissez la période à analyser.", "Ouvrez une écriture depuis le grand livre."],
        },
        {
          title: "Pilotage comptable",
          description: "Voyez en un coup d’œil les soldes et les points à traiter.",
          details: [
            "Retrouvez les principaux soldes de l’espace.",
            "Voyez combien d’écritures attendent une validation.",
          ],
        },
        {
          title: "Immobilisations",
          description: "Retrouvez la valeur comptable de vos équipements.",
          details: [
            "Consultez les biens suivis par la comptabilité.",
            "Suivez leur amortissement cumulé et leur valeur nette.",
          ],
        },
      ],
    },
  ],
  spotlight: {
    label: "Le suivi financier",
    title: "Une vue d’ensemble qui ramène toujours au détail.",
    description:
      "Soldes, journaux, budgets et contrôles donnent une synthèse, et les écritures restent à portée de main.",
    points: [
      "Banque, caisse et autres comptes de trésorerie",
      "Écritures à consulter ou à contrôler",
      "Budgets et rapports par période",
    ],
  },
  processLabel: "De l’opération au rapport",
  processTitle: "Un travail comptable organisé étape par étape.",
  processDescription:
    "Les opérations sont saisies directement ou arrivent des automatisations que votre espace a activées.",
  steps: [
    { title: "Enregistrer", description: "Saisissez l’opération avec ses informations et la référence de sa pièce." },
    { title: "Classer", description: "Affectez les comptes, les taxes et les axes d’analyse." },
    { title: "Contrôler", description: "Vérifiez les mouvements et leur équilibre avant de valider." },
    { title: "Analyser", description: "Lisez les soldes, les budgets et les rapports issus des écritures." },
  ],
  connectionsLabel: "Automatisations comptables",
  connectionsTitle: "Certaines opérations peuvent arriver directement des autres modules.",
  connectionsDescription:
    "Ces automatisations sont facultatives : Comptabilité s’utilise entièrement avec des écritures saisies directement.",
  connections: [
    {
      moduleKey: "facturation",
      title: "Facturation",
      description: "Les factures et leurs paiements sont transmis pour être comptabilisés.",
    },
    {
      moduleKey: "assets",
      title: "Assets",
      description: "Les événements financiers des équipements rejoignent la comptabilité.",
    },
    {
      moduleKey: "wifi",
      title: "Wi‑Fi",
      description: "Les opérations financières des ventes Wi‑Fi sont transmises.",
    },
    {
      moduleKey: "rh",
      title: "Ressources humaines",
      description: "Une paie clôturée est enregistrée selon les règles comptables configurées.",
    },
  ],
  cta: {
    title: "Réunissez votre comptabilité et votre suivi financier.",
    description: "Écritures, trésorerie, budgets et contrôles tiennent dans un seul module.",
    label: "Accéder à la comptabilité",
    link: "/espace/comptabilite",
  },
  seoTitle: "Comptabilité, trésorerie et rapports financiers | Brevantil",
  seoDescription:
    "Gérez journaux, écritures, plans comptables, taxes, trésorerie, budgets et rapports financiers avec Brevantil.",
};

/**
 * Importers share this one object, so a change made to it at run time would show wherever it is
 * used.
 */
export default comptabiliteLandingConfig;
