/** Every model that a stored CV may name. The catalogue shows them in an order of its own. */
export const cvRegistryModelIds = [
  "classique",
  "moderne",
  "corail",
  "elegant",
  "ats",
  "signature",
  "timeline",
  "rubis",
  "diagonal",
  "prisme",
  "azur",
  "nocturne",
  "studio",
] as const;

export type CvModelId = (typeof cvRegistryModelIds)[number];

export const defaultCvModelId: CvModelId = "moderne";

export const publicCvModelName = (id: CvModelId) => {
  if (id === "ats") return "ATS";
  return id === "elegant" ? "Élégant" : id.charAt(0).toUpperCase() + id.slice(1);
};

export const isCvModelId = (value: unknown): value is CvModelId => cvRegistryModelIds.some((id) => id === value);

export const assertCvModelId = (id: string): CvModelId => {
  if (!id) throw new Error("L’identifiant du modèle CV est requis.");
  if (id !== id.trim()) throw new Error("L’identifiant du modèle CV ne doit contenir aucun espace périphérique.");
  if (!isCvModelId(id)) throw new Error(`Le modèle CV ${id} est inconnu.`);
  return id;
};

/** Only an absent model takes the default: null counts as a wrong one. */
export const resolveCvModelId = (modelCv: unknown, defaultModelId: string): CvModelId => {
  if (modelCv === undefined) {
    if (!isCvModelId(defaultModelId)) throw new Error(`Le modèle CV par défaut ${defaultModelId} est invalide.`);
    return defaultModelId;
  }
  if (!isCvModelId(modelCv)) throw new Error("Le modèle CV est absent ou invalide.");
  return modelCv;
};
