/*
 * Holds the texts and links that present the Wi-Fi module on its landing page, as one constant
 * object without logic or state. `module.ts` imports it on demand and reaches it by the default
 * export. The declared type checks its shape here, but nothing checks that the routes exist or
 * that the French texts still match what the module does, so both need a look when a page moves or
 * a feature changes.
 */
import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

/**
 * `moduleKey` is the same key as in `module.ts` and `wifiMenus.ts`. The main action and the
 * closing call to action both lead to `/espace/wifi`, so a new home address has to be changed in
 * both. Among the `screens`, the sites and plans routes are keys of `pages.ts`, while the
 * dashboard route lies outside `/espace/wifi`. `features` nests under its own name: the outer
 * entries are groups, the inner ones are features with their `details`. The condition that sales
 * reach the accounts only with automation on is written twice, in `connectionsDescription` and in
 * the entry of `connections`.
 */
const wifiLandingConfig: ModuleLandingConfig = {
  moduleKey: "wifi",
  page: {
    titre: "Gérer votre Wi‑Fi",
    infos: "Retrouvez les outils pour gérer vos sites, vos routeurs et vos accès Wi‑Fi.",
  },
  category: "Sites et accès Wi‑Fi",
  title: "Wi‑Fi",
  headline: "Gérez vos accès Wi‑Fi, vos postes de cybercafé et leurs ventes depuis un même espace.",
  description:
    "Brevantil Wi‑Fi relie vos sites, vos routeurs et vos tickets d’accès. Vous savez qui est connecté, ce qui se vend et ce qui demande une intervention.",
  primaryAction: { label: "Ouvrir Wi‑Fi", link: "/espace/wifi" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Multi-site", label: "plusieurs zones gérées" },
    { value: "MikroTik", label: "routeurs pris en charge" },
    { value: "Tickets", label: "accès et ventes suivis" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/wifi" },
    { id: "sites", label: "Sites", route: "/espace/wifi/sites" },
    { id: "plans", label: "Plans", route: "/espace/wifi/plans" },
  ],
  featuresLabel: "Exploiter vos zones Wi‑Fi",
  featuresTitle: "Du routeur au ticket vendu, chaque zone se suit au même endroit.",
  featuresDescription: "Le module réunit l’installation des sites, la vente des accès et la surveillance du réseau.",
  features: [
    {
      title: "Sites et équipements",
      description: "Installez vos zones Wi‑Fi et gardez un œil sur leur matériel.",
      features: [
        {
          title: "Sites",
          description: "Créez un site pour chaque lieu où vous proposez un accès.",
          details: ["Rattachez-lui ses routeurs et ses réseaux.", "Retrouvez ses ventes et ses sessions à part."],
        },
        {
          title: "Routeurs MikroTik",
          description: "Reliez vos routeurs et vérifiez qu’ils répondent.",
          details: ["Suivez les étapes pour ajouter un routeur.", "Consultez son état et son trafic."],
        },
        {
          title: "Réseaux",
          description: "Préparez les réseaux auxquels vos clients se connectent.",
          details: ["Donnez un nom à chaque réseau.", "Choisissez le routeur qui le diffuse."],
        },
      ],
    },
    {
      title: "Offres d’accès et tickets",
      description: "Décidez de ce que vous vendez et remettez-le à vos clients.",
      features: [
        {
          title: "Plans d’accès",
          description: "Fixez la durée, le débit et le prix de chaque offre.",
          details: ["Préparez plusieurs offres pour vos clients.", "Adaptez leurs limites à chaque routeur."],
        },
        {
          title: "Tickets et lots",
          description: "Créez des tickets à l’unité ou par lots, prêts à imprimer.",
          details: ["Imprimez les cartes d’un lot avec leur QR code.", "Sachez quels tickets sont vendus ou utilisés."],
        },
        {
          title: "Portail hotspot",
          description: "Composez la page qui accueille vos clients à la connexion.",
          details: ["Choisissez un modèle et vos couleurs.", "Vérifiez le résultat avant de le publier."],
        },
      ],
    },
    {
      title: "Sessions et activité des clients",
      description: "Suivez les connexions, les postes et les ventes de la journée.",
      features: [
        {
          title: "Sessions Wi‑Fi",
          description: "Voyez qui est connecté, depuis quand et avec quel ticket.",
          details: ["Consultez la durée et le trafic d’une session.", "Retrouvez les sessions terminées."],
        },
        {
          title: "Postes du cybercafé",
          description: "Suivez l’occupation de vos postes Windows.",
          details: ["Repérez les postes libres.", "Ouvrez ou terminez une session."],
        },
        {
          title: "Tarifs des postes",
          description: "Définissez le prix du temps passé sur un poste.",
          details: ["Fixez un tarif par durée.", "Appliquez-le aux postes du site."],
        },
        {
          title: "Ventes par site",
          description: "Retrouvez les ventes de tickets, site par site.",
          details: ["Consultez les montants encaissés.", "Comparez l’activité de vos zones."],
        },
      ],
    },
    {
      title: "Exploitation et contrôle",
      description: "Soyez prévenu de ce qui ne va pas et retrouvez ce qui a changé.",
      features: [
        {
          title: "Alertes d’exploitation",
          description: "Repérez les incidents avant vos clients.",
          details: ["Voyez les routeurs qui ne répondent plus.", "Suivez l’alerte jusqu’à sa résolution."],
        },
        {
          title: "Audit Wi‑Fi",
          description: "Sachez qui a modifié un site, un plan ou un routeur.",
          details: ["Consultez les actions enregistrées.", "Retrouvez leur date et leur auteur."],
        },
        {
          title: "Tableau de bord Wi‑Fi",
          description: "Suivez le réseau et les ventes depuis une vue synthétique.",
          details: ["Retrouvez les chiffres de la journée.", "Accédez aux sites qui demandent une action."],
        },
      ],
    },
  ],
  spotlight: {
    label: "Le tableau de bord",
    title: "Voyez l’état du réseau et l’activité de vos zones Wi‑Fi.",
    description: "Les routeurs, les connexions et les ventes se lisent ensemble, sans passer d’un écran à l’autre.",
    points: ["Sites et routeurs à surveiller", "Sessions, trafic et tickets actifs", "Ventes et alertes récentes"],
  },
  processLabel: "Du site au client connecté",
  processTitle: "Configurez l’accès puis suivez son utilisation.",
  processDescription: "Quelques étapes suffisent pour ouvrir une zone et vendre ses premiers tickets.",
  steps: [
    { title: "Installer", description: "Créez le site et reliez son routeur." },
    { title: "Préparer", description: "Définissez les offres et le portail d’accueil." },
    { title: "Distribuer", description: "Vendez ou imprimez les tickets." },
    { title: "Superviser", description: "Suivez les sessions, les ventes et les alertes." },
  ],
  connectionsLabel: "Avec la comptabilité",
  connectionsTitle: "Vos ventes Wi‑Fi peuvent rejoindre vos comptes.",
  connectionsDescription:
    "Wi‑Fi fonctionne seul et ne transmet ses opérations financières que lorsque l’automatisation est activée.",
  connections: [
    {
      moduleKey: "comptabilite",
      title: "Comptabilité",
      description: "Les ventes de tickets sont transmises lorsque l’automatisation est activée.",
    },
  ],
  cta: {
    title: "Centralisez la gestion de vos zones Wi‑Fi.",
    description: "Sites, routeurs, tickets et ventes se suivent dans un même module.",
    label: "Accéder à Wi‑Fi",
    link: "/espace/wifi",
  },
  seoTitle: "Gestion de zones Wi‑Fi, tickets et portails | Brevantil",
  seoDescription:
    "Gérez sites, routeurs MikroTik, réseaux, plans d’accès, tickets, sessions, portails hotspot, ventes et alertes avec Brevantil Wi‑Fi.",
};

/**
 * The texts above write the module's name with a non-breaking hyphen, unlike `wifiMenus.ts`, which
 * has a plain one: a search for one spelling misses the other.
 */
export default wifiLandingConfig;
