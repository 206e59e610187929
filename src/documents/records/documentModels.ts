/*
 * Holds a fixed catalogue that pairs the French texts describing each document model with a
 * ready-made appearance: colour, font, text size, line spacing, margins and alignment. Each entry
 * is a plain literal, and the margins helper is spread into it so that four numbers become the
 * four named margin fields. Nothing is computed later, so a change to an entry reaches every
 * reader of the list.
 */
import type { TasmioDocumentAppearance } from "./tasmioDocument";

export type DocumentModel = {
  /**
   * These ids are a set apart from the CV model ids: "classique", "moderne" and "elegant" exist in
   * both, but assertCvModelId refuses "executif" and "minimaliste".
   */
  model: string;
  nom: string;
  description: string;
  /** The fields of work that the model suits. */
  usage: string;
  /**
   * Readonly covers only the first level and only at compile time. The object is shared, so copy
   * it before changing a value.
   */
  apparence: Readonly<TasmioDocumentAppearance>;
};

/**
 * The arguments run clockwise from the top, as in CSS: margins(20, 22, 22, 22) sets margeHaut to
 * 20 and the other three to 22.
 */
const margins = (margeHaut: number, margeDroite: number, margeBas: number, margeGauche: number) => ({
  margeHaut,
  margeDroite,
  margeBas,
  margeGauche,
});

/** The models of letters and job requests, in the order in which the pickers show them. */
export const documentModels: readonly DocumentModel[] = [
  {
    model: "classique",
    nom: "Classique",
    description: "Une composition formelle et équilibrée.",
    usage: "Administration, finance et candidatures institutionnelles",
    apparence: {
      couleurPrincipale: "#1f2937",
      police: "Lora",
      tailleTexte: 11,
      interligne: 1.55,
      espacementParagraphes: 5,
      ...margins(24, 23, 24, 23),
      alignement: "justify",
    },
  },
  {
    model: "moderne",
    nom: "Moderne",
    description: "Un en-tête net et une lecture très structurée.",
    usage: "Technologie, services et métiers opérationnels",
    apparence: {
      couleurPrincipale: "#0f766e",
      police: "Inter",
      tailleTexte: 10.8,
      interligne: 1.5,
      espacementParagraphes: 5,
      ...margins(20, 22, 22, 22),
      alignement: "left",
    },
  },
  {
    model: "executif",
    nom: "Exécutif",
    description: "Une présence affirmée, sobre et hiérarchisée.",
    usage: "Management, direction et profils expérimentés",
    apparence: {
      couleurPrincipale: "#7f1d1d",
      police: "Source Sans Pro",
      tailleTexte: 11,
      interligne: 1.55,
      espacementParagraphes: 5.5,
      ...margins(22, 24, 24, 24),
      alignement: "justify",
    },
  },
  {
    model: "minimaliste",
    nom: "Minimaliste",
    description: "Une page calme centrée sur le contenu.",
    usage: "Candidatures spontanées et profils polyvalents",
    apparence: {
      couleurPrincipale: "#111827",
      police: "Raleway",
      tailleTexte: 10.8,
      interligne: 1.6,
      espacementParagraphes: 5,
      ...margins(26, 25, 26, 25),
      alignement: "left",
    },
  },
  {
    model: "elegant",
    nom: "Élégant",
    description: "Une signature éditoriale raffinée et professionnelle.",
    usage: "Communication, conseil et métiers créatifs",
    apparence: {
      couleurPrincipale: "#8a6116",
      police: "Montserrat",
      tailleTexte: 10.7,
      interligne: 1.55,
      espacementParagraphes: 5,
      ...margins(23, 24, 24, 24),
      alignement: "justify",
    },
  },
];
