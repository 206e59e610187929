/*
 * Holds the texts and links of the landing page that presents the assets module, as one constant
 * object with no logic of its own. It goes from the headline and the first actions through the
 * features, a spotlight, the daily steps and the link with accounting, down to the closing call
 * and the search engine texts. `module.ts` loads it on demand through its `landing` entry.
 */
import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

/**
 * `moduleKey` repeats the `key` given in `module.ts`, and the routes are plain strings repeated
 * from the menu and the page table. `/espace/assets` alone appears here three times: in
 * `primaryAction`, in the "immobilisations" screen and in `cta`. A renamed route has to be changed
 * in each place. `features` nests two levels under the same name: the outer entries are groups,
 * and the inner ones are the features, with their `details`. The condition on automation is worded
 * twice, in `connectionsDescription` and in the accounting entry of `connections`, so both must
 * change together.
 */
const assetsLandingConfig: ModuleLandingConfig = {
  moduleKey: "assets",
  page: {
    titre: "Suivre vos biens",
    infos: "Découvrez comment suivre vos biens, leurs affectations et leur entretien.",
  },
  category: "Équipements et patrimoine",
  title: "Assets",
  headline: "Suivez chaque équipement, de son enregistrement à son retour, son transfert ou sa sortie du parc.",
  description:
    "Brevantil Assets vous aide à tenir l’inventaire de vos biens, à savoir où ils se trouvent et à qui ils sont confiés, et à garder la trace des interventions et de leurs coûts.",
  primaryAction: { label: "Ouvrir Assets", link: "/espace/assets" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Inventaire", label: "biens et équipements" },
    { value: "Affectations", label: "responsables et emplacements" },
    { value: "Maintenance", label: "réparations et historique" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/assets" },
    { id: "immobilisations", label: "Immobilisations", route: "/espace/assets" },
    { id: "categories", label: "Catégories", route: "/espace/assets/categories" },
    { id: "transferts", label: "Transferts", route: "/espace/assets/transferts" },
  ],
  featuresLabel: "Le cycle de vie de vos équipements",
  featuresTitle: "Sachez ce que vous possédez, où il se trouve et ce qui lui est arrivé.",
  featuresDescription:
    "Chaque bien a sa fiche, qui garde ses déplacements, ses réparations, ses documents et ses coûts.",
  features: [
    {
      title: "Parc et référentiels",
      description: "Enregistrez vos biens et classez-les à votre manière.",
      features: [
        {
          title: "Inventaire des biens",
          description: "Retrouvez tous vos équipements dans une seule liste.",
          details: ["Créez une fiche pour chaque bien.", "Filtrez le parc par statut, type ou catégorie."],
        },
        {
          title: "Catégories et natures",
          description: "Classez les biens par catégorie et par nature.",
          details: [
            "Regroupez les équipements qui se ressemblent.",
            "Appliquez-leur les mêmes règles et informations.",
          ],
        },
        {
          title: "Champs personnalisés",
          description: "Définissez les informations propres à votre activité.",
          details: ["Choisissez le type de chaque champ.", "Réservez-le à un type ou à une catégorie de biens."],
        },
        {
          title: "Import et export",
          description: "Reprenez votre parc depuis un tableur, ou emportez-le.",
          details: ["Chargez plusieurs biens en une seule fois.", "Exportez la liste pour la partager."],
        },
      ],
    },
    {
      title: "Affectations et déplacements",
      description: "Sachez à tout moment où se trouve un bien et qui s’en sert.",
      features: [
        {
          title: "Affectations et restitutions",
          description: "Confiez un équipement à une personne et notez son retour.",
          details: ["Indiquez le responsable et la date.", "Notez l’état du bien à son retour."],
        },
        {
          title: "Emplacements",
          description: "Rattachez chaque bien au lieu où il se trouve.",
          details: ["Lisez l’emplacement de chaque bien sur sa fiche.", "Gardez la trace des emplacements précédents."],
        },
        {
          title: "Transferts",
          description: "Organisez le déplacement d’un bien d’un lieu à un autre.",
          details: [
            "Indiquez la destination, la date et le motif.",
            "Retrouvez tous les transferts dans une seule liste.",
          ],
        },
      ],
    },
    {
      title: "Entretien et traçabilité",
      description: "Gardez vos équipements en état et leur histoire à portée de main.",
      features: [
        {
          title: "Maintenance et réparations",
          description: "Suivez les interventions, de la panne à la remise en service.",
          details: ["Signalez ce qui doit être réparé.", "Notez le travail effectué et son coût."],
        },
        {
          title: "Documents et identification",
          description: "Joignez les factures et garanties, et reconnaissez un bien à son QR code.",
          details: ["Conservez les documents avec la fiche.", "Scannez l’étiquette pour retrouver le bien."],
        },
        {
          title: "Historique du bien",
          description: "Relisez tout ce qui est arrivé à un équipement.",
          details: [
            "Parcourez ses affectations, transferts et réparations.",
            "Retrouvez la date et le coût de chaque événement.",
          ],
        },
      ],
    },
    {
      title: "Valeur et pilotage",
      description: "Mesurez ce que vaut votre parc et ce qu’il coûte.",
      features: [
        {
          title: "Suivi financier",
          description: "Suivez le prix d’achat, la valeur et les dépenses de chaque bien.",
          details: ["Additionnez les coûts d’entretien.", "Comparez-les à la valeur du bien avant de le remplacer."],
        },
        {
          title: "Tableau de bord du parc",
          description: "Voyez l’état du parc et les points à traiter.",
          details: ["Retrouvez les principaux indicateurs.", "Repérez les biens qui demandent une action."],
        },
      ],
    },
  ],
  spotlight: {
    label: "La fiche équipement",
    title: "Toute l’histoire d’un bien sur une seule page.",
    description: "La fiche dit où se trouve l’équipement, qui en répond et ce qui lui est arrivé.",
    points: [
      "Lieu, responsable et état",
      "Historique des affectations, transferts et réparations",
      "Documents, QR code et données financières",
    ],
  },
  processLabel: "Au quotidien",
  processTitle: "Chaque événement s’ajoute à la fiche du bien.",
  processDescription: "Enregistrez un équipement une fois, puis notez ce qui change au fil de son utilisation.",
  steps: [
    { title: "Enregistrer", description: "Créez la fiche du bien avec sa catégorie et son emplacement." },
    { title: "Affecter", description: "Confiez-le à la personne qui l’utilise." },
    { title: "Entretenir", description: "Suivez les réparations et leurs coûts." },
    { title: "Faire évoluer", description: "Transférez, restituez ou sortez le bien du parc." },
  ],
  connectionsLabel: "Avec la comptabilité",
  connectionsTitle: "Les événements financiers peuvent rejoindre vos comptes.",
  connectionsDescription:
    "Assets fonctionne seul ; rien n’est transmis à Comptabilité tant que l’automatisation correspondante n’est pas activée.",
  connections: [
    {
      moduleKey: "comptabilite",
      title: "Comptabilité",
      description: "Les événements financiers de vos équipements sont transmis lorsque l’automatisation est activée.",
    },
  ],
  cta: {
    title: "Gardez un parc connu, suivi et entretenu.",
    description: "Enregistrez vos équipements et retrouvez leur histoire à tout moment.",
    label: "Accéder à Assets",
    link: "/espace/assets",
  },
  seoTitle: "Gestion des équipements et du patrimoine | Brevantil Assets",
  seoDescription:
    "Suivez inventaire, affectations, emplacements, transferts, réparations, documents et coûts de vos équipements avec Brevantil Assets.",
};

/**
 * The `import("./landing")` in `module.ts` resolves to a module object, and this value is its
 * `default`.
 */
export default assetsLandingConfig;
