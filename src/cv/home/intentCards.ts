/*
 * Holds the cards that route a visitor from the landing page to an editor or an import, as plain
 * data without rendering. The choice takes two stages: an entry card opens one of the intent
 * addresses, and that address selects the list of three document types.
 */
import { FilePlus2, FileUp, FileUser, type LucideIcon, Mail, Send } from "lucide-react";
import { cvImportPath } from "@/core/navigation/appPaths";

/**
 * The icon is the component itself, not an element, so whoever renders the card sets its size. The
 * href also identifies the card within its list and must be unique there.
 */
export type IntentCard = {
  icon: LucideIcon;
  eyebrow: string;
  title: string;
  description: string;
  action: string;
  href: string;
};

/**
 * The value after intent= has to match what TasmioLandingPage compares with. If only one side is
 * renamed, the link still works but shows the full landing page instead of the chooser.
 */
export const createIntentPath = "/espace/tasmio?intent=create";
export const importIntentPath = "/espace/tasmio?intent=import";

/**
 * These lead to the choosers and not straight to an editor, since the type of document isn't known
 * yet.
 */
export const landingEntryCards: readonly IntentCard[] = [
  {
    icon: FilePlus2,
    eyebrow: "Nouveau document",
    title: "Créer avec TASMIO",
    description: "Commencez un CV, une lettre de motivation ou une demande d’emploi et avancez étape par étape.",
    action: "Choisir un type",
    href: createIntentPath,
  },
  {
    icon: FileUp,
    eyebrow: "Document existant",
    title: "Importer avec TASMIO",
    description: "Importez un document existant pour continuer à le modifier au sein de notre éditeur.",
    action: "Choisir un fichier",
    href: importIntentPath,
  },
];

export const createIntentCards: readonly IntentCard[] = [
  {
    icon: FileUser,
    eyebrow: "Curriculum vitæ",
    title: "Créer un CV",
    description: "Construisez votre CV section par section et choisissez ensuite la présentation qui vous correspond.",
    action: "Créer mon CV",
    href: "/espace/tasmio/assistant-cv/infos?new=1",
  },
  {
    icon: Mail,
    eyebrow: "Candidature",
    title: "Créer une lettre",
    description: "Préparez une lettre de motivation structurée avec l’assistant de document existant.",
    action: "Rédiger ma lettre",
    href: "/espace/tasmio/assistant-document/lettre/document?intent=create",
  },
  {
    icon: Send,
    eyebrow: "Emploi",
    title: "Créer une demande",
    description: "Rédigez une demande d’emploi claire à partir du parcours TASMIO existant.",
    action: "Rédiger ma demande",
    href: "/espace/tasmio/assistant-document/demande/document?intent=create",
  },
];

/**
 * The kind parameter tells the three imports apart, and keeps their addresses distinct as the card
 * list requires.
 */
export const importIntentCards: readonly IntentCard[] = [
  {
    icon: FileUser,
    eyebrow: "Curriculum vitæ",
    title: "Importer un CV",
    description: "Analysez un CV existant puis reprenez son contenu dans l’éditeur TASMIO.",
    action: "Importer mon CV",
    href: `${cvImportPath}?kind=cv`,
  },
  {
    icon: Mail,
    eyebrow: "Candidature",
    title: "Importer une lettre",
    description: "Analysez une lettre existante puis reprenez son contenu dans TASMIO.",
    action: "Importer ma lettre",
    href: `${cvImportPath}?kind=lettre`,
  },
  {
    icon: Send,
    eyebrow: "Emploi",
    title: "Importer une demande",
    description: "Analysez une demande existante puis reprenez son contenu dans TASMIO.",
    action: "Importer ma demande",
    href: "/espace/tasmio/importation-cv?kind=demande",
  },
];
