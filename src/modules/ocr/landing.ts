import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

const ocrLandingConfig: ModuleLandingConfig = {
  moduleKey: "ocr",
  page: {
    titre: "Numériser vos documents",
    infos: "Découvrez comment récupérer le texte et les informations de vos documents.",
  },
  category: "Lecture de documents",
  title: "OCR",
  headline: "Récupérez le texte d’un document scanné ou photographié, sans le recopier.",
  description:
    "Brevantil OCR analyse vos documents, montre l’avancement du traitement et rend le texte reconnu avec la structure que permet le profil choisi.",
  primaryAction: { label: "Analyser un document", link: "/espace/ocr" },
  secondaryAction: { label: "Créer un compte", link: "/inscriptions" },
  proofs: [
    { value: "Import", label: "images et documents" },
    { value: "Lecture", label: "structurée par pages" },
    { value: "Suivi", label: "avancement visible" },
  ],
  screens: [{ id: "analyse", label: "Analyse de document", route: "/espace/ocr" }],
  featuresLabel: "Du document au texte",
  featuresTitle: "Importez, laissez lire, puis emportez le texte.",
  featuresDescription:
    "Le module lit vos documents page par page et vous laisse vérifier le résultat avant de l’utiliser.",
  features: [
    {
      title: "Import et préparation",
      description: "Choisissez le document et la façon de le lire.",
      features: [
        {
          title: "Import de documents",
          description: "Ajoutez un PDF ou une image depuis votre appareil.",
          details: ["Choisissez un PDF, un scan ou une photo.", "Les images PNG, JPG et WEBP sont acceptées."],
        },
        {
          title: "Profils d’analyse",
          description: "Adaptez la lecture au type de document.",
          details: [
            "Choisissez un profil simple pour du texte courant.",
            "Prenez un profil plus complet pour une mise en page riche.",
          ],
        },
        {
          title: "Choix de la langue",
          description: "Indiquez la langue du document pour une lecture plus juste.",
          details: ["Sélectionnez la langue avant l’analyse.", "Relancez la lecture si une autre convient mieux."],
        },
      ],
    },
    {
      title: "Reconnaissance et correction",
      description: "Relisez le texte reconnu, page après page.",
      features: [
        {
          title: "Lecture page par page",
          description: "Retrouvez le texte de chaque page séparément.",
          details: ["Passez d’une page à l’autre.", "Repérez celles qui demandent une relecture."],
        },
        {
          title: "Correction du texte",
          description: "Rectifiez le texte reconnu dans votre traitement de texte.",
          details: ["Téléchargez-le en fichier Word ou texte.", "Reprenez-y les mots mal lus."],
        },
        {
          title: "Structures avancées",
          description: "Retrouvez les tableaux et autres structures lorsque le profil le permet.",
          details: ["Choisissez un profil qui prend en compte les tableaux.", "Parcourez les données de chaque page."],
        },
      ],
    },
    {
      title: "Résultats et réutilisation",
      description: "Suivez le traitement et emportez le texte où vous en avez besoin.",
      features: [
        {
          title: "Suivi du traitement",
          description: "Voyez où en est l’analyse pendant qu’elle avance.",
          details: ["Consultez l’étape en cours.", "Soyez informé si la lecture échoue."],
        },
        {
          title: "Résultat détaillé",
          description: "Consultez le texte avec ses statistiques de lecture.",
          details: ["Voyez le nombre de pages et de mots.", "Sachez si le document a été lu comme un scan."],
        },
        {
          title: "Copie du texte",
          description: "Copiez le texte reconnu en un geste.",
          details: ["Copiez toutes les pages à la fois.", "Collez-le dans l’outil de votre choix."],
        },
        {
          title: "Export Word",
          description: "Téléchargez le résultat dans un document Word.",
          details: ["Reprenez le texte dans votre traitement de texte.", "Continuez la mise en forme à votre façon."],
        },
      ],
    },
  ],
  spotlight: {
    label: "Le résultat",
    title: "Un texte que vous pouvez contrôler avant de l’utiliser.",
    description: "Le résultat garde le lien avec les pages du document et montre comment la lecture s’est passée.",
    points: [
      "Avancement visible pendant l’analyse",
      "Texte et structure, page par page",
      "Statistiques pour vérifier la lecture",
    ],
  },
  processLabel: "Analyser un document",
  processTitle: "Quatre étapes, du fichier au texte vérifié.",
  processDescription:
    "Vous choisissez le document et les réglages\u00a0; l’analyse fait le reste et vous montre son avancement.",
  steps: [
    { title: "Importer", description: "Ajoutez un PDF ou une image." },
    { title: "Configurer", description: "Choisissez le profil et la langue." },
    { title: "Analyser", description: "Suivez la lecture du document." },
    { title: "Vérifier", description: "Relisez le texte, puis copiez-le ou téléchargez-le." },
  ],
  connectionsLabel: "Import de CV",
  connectionsTitle: "Un CV existant n’a pas besoin d’être saisi à nouveau.",
  connectionsDescription: "La lecture de documents sert aussi à reprendre un CV dans son éditeur.",
  connections: [
    {
      moduleKey: "tasmio",
      title: "TASMIO",
      description: "L’import de TASMIO analyse un CV existant avec OCR avant de le reconstruire dans son éditeur.",
    },
  ],
  cta: {
    title: "Transformez vos documents en texte utilisable.",
    description: "Importez un document et récupérez son contenu en quelques étapes.",
    label: "Ouvrir OCR",
    link: "/espace/ocr",
  },
  seoTitle: "OCR et lecture de documents | Brevantil",
  seoDescription: "Récupérez, vérifiez et exportez le texte de vos images et documents PDF avec Brevantil OCR.",
};

export default ocrLandingConfig;
