/**
 * Gives French names to style properties and to their choices, keyed by CSS property and then by
 * CSS value. This table is shared by four flex properties, so a change here shows in all of them.
 * It is the union of their values: "space-between", for instance, is no value of align-items.
 */
const alignments = {
  auto: "Automatique",
  "flex-start": "Début",
  "flex-end": "Fin",
  center: "Centre",
  baseline: "Ligne de base",
  stretch: "Étiré",
  "space-between": "Espacé entre",
  "space-around": "Espacé autour",
  "space-evenly": "Espacé également",
};

const sides = { top: "Haut", right: "Droite", bottom: "Bas", left: "Gauche" };
/**
 * Expands one property into its four sides: "margin" gives "margin-top-sub" for "Haut" through
 * "margin-left-sub" for "Gauche". The corner radii are written out by hand, because their names
 * join two sides and end in "radius".
 */
const sidesOf = (property: string) =>
  Object.fromEntries(Object.entries(sides).map(([side, name]) => [`${property}-${side}-sub`, name]));

/** What the page builder’s own French leaves in English. */
export const styleNames = {
  properties: {
    "min-height": "Hauteur min.",
    opacity: "Opacité",
    ...sidesOf("margin"),
    ...sidesOf("padding"),
    "border-width-sub": "Largeur",
    "border-style-sub": "Style",
    "border-color-sub": "Couleur",
    "border-top-left-radius-sub": "Haut gauche",
    "border-top-right-radius-sub": "Haut droite",
    "border-bottom-right-radius-sub": "Bas droite",
    "border-bottom-left-radius-sub": "Bas gauche",
  },
  options: {
    display: {
      block: "Bloc",
      inline: "Dans la ligne",
      "inline-block": "Bloc dans la ligne",
      flex: "Flex",
      none: "Masqué",
    },
    "flex-direction": {
      row: "Ligne",
      "row-reverse": "Ligne inversée",
      column: "Colonne",
      "column-reverse": "Colonne inversée",
    },
    "flex-wrap": { nowrap: "Sur une ligne", wrap: "Sur plusieurs lignes", "wrap-reverse": "Lignes inversées" },
    "justify-content": alignments,
    "align-items": alignments,
    "align-content": alignments,
    "align-self": alignments,
    "font-weight": {
      100: "Très fin",
      200: "Extra-léger",
      300: "Léger",
      400: "Normal",
      500: "Moyen",
      600: "Demi-gras",
      700: "Gras",
      800: "Extra-gras",
      900: "Très gras",
    },
    "border-style-sub": {
      none: "Aucune",
      solid: "Continue",
      dotted: "Pointillée",
      dashed: "Tirets",
      double: "Double",
      groove: "Gravée",
      ridge: "En relief",
      inset: "Enfoncée",
      outset: "Surélevée",
    },
  },
};
