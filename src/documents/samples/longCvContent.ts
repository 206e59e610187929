import { type CvContent, defaultSignatureOptions } from "../records/cv";
import { sampleSignature } from "./samplePictures";
import { bullets, period, shortCvContent } from "./shortCvContent";

/** Every section filled: about three pages. */
export const longCvContent = {
  ...shortCvContent,
  titre: "Directrice de la chaîne logistique",
  telephones: ["+261 34 12 345 67", "+261 32 98 765 43"],
  postal: "101",
  dateNaissance: "1986-04-17",
  lieuNaissance: "Fianarantsoa",
  sexe: "Femme",
  etatCivil: "Mariée",
  cin: "201 012 034 567",
  champsPersonnalises: [{ id: "mobilite", label: "Mobilité", value: "Océan Indien" }],
  profil:
    "<p>Quinze ans d’expérience dans l’agroalimentaire, le textile et l’export. J’organise les flux du producteur jusqu’au port, y compris pendant la saison cyclonique, avec <strong>des équipes soudées et des délais tenus</strong>.</p><p>Je souhaite aujourd’hui accompagner une entreprise malgache dans son développement régional.</p>",
  experiences: [
    {
      titre: "Directrice logistique",
      lieu: "Épices de l’Est",
      ville: "Antananarivo",
      ...period("03/2021"),
      description: `<p>Exportateur de vanille, de girofle et de poivre : 900 tonnes par an vers quatorze pays.</p>${bullets(
        "Direction de trois entrepôts et d’une équipe de 28 personnes.",
        "Délais d’expédition réduits de <strong>30 %</strong> en deux ans, grâce au groupage des conteneurs à Toamasina.",
        "Traçabilité de chaque lot, de la parcelle au client, pour 2 400 planteurs.",
        "Plan de continuité appliqué lors de deux cyclones, sans rupture de livraison.",
      )}`,
    },
    {
      titre: "Responsable des achats",
      lieu: "Laiterie du Vakinankaratra",
      ville: "Antsirabe",
      ...period("09/2016", "02/2021"),
      description: bullets(
        "Négociation des contrats annuels avec 60 fournisseurs, pour un budget de 4 milliards d’ariary.",
        "Refonte des tournées de collecte : pertes de lait ramenées de 6 % à 2 %.",
        "Mise en place de l’inventaire tournant et formation de douze magasiniers.",
      ),
    },
    {
      titre: "Cheffe d’entrepôt",
      lieu: "Tissages de l’Imerina",
      ville: "Ivato",
      ...period("01/2013", "08/2016"),
      description: bullets(
        "Réception, stockage et préparation des commandes sur 5 000 m² en zone franche.",
        "Réorganisation des allées : temps de préparation réduit d’un quart.",
        "Trois années sans accident du travail.",
      ),
    },
    {
      titre: "Agente de transit",
      lieu: "Transit Océan Indien",
      ville: "Toamasina",
      ...period("10/2010", "12/2012"),
      description:
        "<p>Constitution des dossiers d’importation et d’exportation, déclarations en douane et suivi des escales. Interlocutrice des compagnies maritimes pour une quarantaine de clients, dont la filière du <em>litchi</em> pendant la campagne de novembre.</p>",
    },
  ],
  diplomes: [
    {
      titre: "Master en logistique",
      lieu: "Université de Toamasina",
      ...period("2008", "2010"),
      description: "<p>Mention très bien. Mémoire sur le transport frigorifique le long de la RN2.</p>",
    },
    { titre: "Licence en gestion", lieu: "Université d’Antananarivo", ...period("2005", "2008") },
  ],
  formations: [
    {
      titre: "Management d’équipe",
      lieu: "Institut des cadres",
      ville: "Antananarivo",
      ...period("02/2020", "06/2020"),
      description: "<p>Conduite du changement, entretiens annuels et prévention des conflits.</p>",
    },
    {
      titre: "Réglementation douanière",
      lieu: "École du commerce extérieur",
      ville: "Toamasina",
      ...period("04/2012", "07/2012"),
    },
  ],
  competences: [
    "Gestion des stocks",
    "Transit et douane",
    "Négociation",
    "Tableaux de bord",
    "Prévision de la demande",
    "Chaîne du froid",
  ],
  langues: [...shortCvContent.langues, { nom: "Allemand", niveau: 2, mode: "text", text: "Notions" }],
  qualites: ["Rigueur", "Sens de l’écoute", "Sang-froid", "Esprit d’équipe"],
  centreInterets: ["Randonnée", "Chant choral", "Cuisine betsileo", "Photographie"],
  certificats: [
    { titre: "Auditrice ISO 22000", lieu: "Qualité Océan Indien", finAnnee: "2022" },
    { titre: "Sécurité au travail", lieu: "Prévention Analamanga", finAnnee: "2018" },
  ],
  projets: [
    {
      titre: "Entrepôt solaire de Sambava",
      role: "Cheffe de projet",
      contexte: "Région Sava",
      technologies: "Panneaux solaires, batteries",
      lien: "https://solaire.exemple.mg/Sambava",
      ...period("03/2022", "11/2023"),
      description:
        "<p>Construction d’un site de 1 200 m² autonome en énergie, livré dans les délais et 5 % sous le budget.</p>",
    },
  ],
  references: [
    { nom: "Tojo Andrianarisoa", poste: "Directeur général", espace: "Épices de l’Est", email: "tojo.a@exemple.mg" },
    {
      nom: "Lalaina Razafy",
      poste: "Directrice d’usine",
      espace: "Laiterie du Vakinankaratra",
      telephone: "+261 33 11 222 33",
    },
  ],
  benevolats: [
    {
      organisation: "Association Tanana Mifanampy",
      role: "Coordinatrice des secours",
      ...period("2017"),
      description: "<p>Acheminement de vivres et de médicaments vers les villages isolés de la côte est.</p>",
    },
  ],
  publications: [
    {
      titre: "Exporter pendant la saison des pluies",
      editeur: "Cahiers du commerce malgache",
      dateMois: "10",
      dateAnnee: "2023",
    },
  ],
  realisations: [
    { titre: "Certification biologique de la filière", resultat: "Trois nouveaux marchés", dateAnnee: "2024" },
  ],
  prixDistinctions: [
    { titre: "Trophée de la logistique durable", organisme: "Forum des exportateurs", dateAnnee: "2023" },
  ],
  portfolio: [{ label: "Études de cas", url: "hanitra.exemple.mg", type: "site" }],
  sectionsPersonnalisees: [
    {
      id: "disponibilite",
      titre: "Disponibilité",
      contenu: "<p>Libre sous deux mois. Déplacements possibles dans toute l’île, à Maurice et à La Réunion.</p>",
    },
  ],
  footer: "<p>Je certifie sur l’honneur l’exactitude de ces renseignements.</p>",
  signatureImage: sampleSignature,
  signatureOptions: {
    ...defaultSignatureOptions,
    showInterestedLabel: true,
    interestedLabel: "L’intéressée",
    showNameBelow: true,
  },
} satisfies Partial<CvContent>;
