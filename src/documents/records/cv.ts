import type { Words } from "@/core/values/words";
import type { CvLayout } from "./cvLayout";
import type { CvModelId } from "./cvModelIds";
import type { CvRender, StoredCvRender } from "./cvRender";

type CvPeriod = {
  debutJour: string;
  debutMois: string;
  debutAnnee: string;
  finJour: string;
  finMois: string;
  finAnnee: string;
  /** The item runs to today. */
  finAujourdHui: boolean;
};

type CvDay = { dateJour: string; dateMois: string; dateAnnee: string };

/** A degree, course, job or certificate. Stored items may lack any field. */
export type CvDatedItem = Partial<
  CvPeriod & { id: unknown; titre: string; lieu: string; ville: string; description: string }
>;

export const portfolioTypeWords = {
  site: "Site",
  github: "GitHub",
  linkedin: "LinkedIn",
  behance: "Behance",
  dribbble: "Dribbble",
  autre: "Autre",
} satisfies Words;

type CvComplexItems = {
  projets: CvPeriod & Record<"titre" | "role" | "contexte" | "technologies" | "lien" | "description", string>;
  /** `espace` is the referee's organisation. */
  references: Record<"nom" | "poste" | "espace" | "email" | "telephone" | "relation", string>;
  benevolats: CvPeriod & Record<"organisation" | "role" | "description", string>;
  publications: CvDay & Record<"titre" | "editeur" | "lien" | "description", string>;
  realisations: CvDay & Record<"titre" | "resultat" | "description", string>;
  prixDistinctions: CvDay & Record<"titre" | "organisme" | "description", string>;
  portfolio: { label: string; url: string; type: keyof typeof portfolioTypeWords };
};

export type CvComplexItem<Section extends keyof CvComplexItems = keyof CvComplexItems> = Partial<
  CvComplexItems[Section]
>;

/** `niveau` runs from 1 to 5, 0 when not set. In mode "text", `text` is shown in its place. */
export type CvLanguage = { nom: string; niveau?: number; mode?: "level" | "text"; text?: string };

export type CvCustomField = { id: string; label: string; value: string };

export type CvCustomSection = { id: string | number; titre?: string; contenu?: string };

export type SignatureOptions = {
  position: "left" | "center" | "right";
  placement: "section-end" | "page-bottom";
  showInterestedLabel: boolean;
  interestedLabel: string;
  showNameBelow: boolean;
};

/**
 * Everything the person wrote. `profil`, `footer`, descriptions and custom sections are HTML.
 * Older records hold lists as JSON text, so read every list through `parseListValue`.
 */
export type CvContent = {
  nom: string;
  prenom: string;
  photo: string;
  titre: string;
  telephones: string[];
  email: string;
  adresse: string;
  postal: string;
  ville: string;
  dateNaissance: string;
  lieuNaissance: string;
  permisConduire: string;
  sexe: string;
  nationalite: string;
  etatCivil: string;
  cin: string;
  champsPersonnalises: CvCustomField[];
  profil: string;
  competences: string[];
  qualites: string[];
  centreInterets: string[];
  langues: CvLanguage[];
  diplomes: CvDatedItem[];
  formations: CvDatedItem[];
  experiences: CvDatedItem[];
  certificats: CvDatedItem[];
  projets: CvComplexItem<"projets">[];
  references: CvComplexItem<"references">[];
  benevolats: CvComplexItem<"benevolats">[];
  publications: CvComplexItem<"publications">[];
  realisations: CvComplexItem<"realisations">[];
  prixDistinctions: CvComplexItem<"prixDistinctions">[];
  portfolio: CvComplexItem<"portfolio">[];
  footer: string;
  signatureImage: string;
  signatureOptions: SignatureOptions;
  sectionsPersonnalisees: CvCustomSection[];
  /** Other keys travel unchanged, among them the flat `custom_…` fields of older records. */
  [key: string]: unknown;
};

type CvStamp = {
  /** A server id, "local-…" for a draft or "demo-…" for a gallery CV; absent until first saved. */
  id?: number | string;
  dateCreation?: string;
  dateModification?: string;
};

/** A complete CV, as `normalizeCv` returns it. */
export type Cv = CvStamp & { modelCv: CvModelId; content: CvContent; render: CvRender; layout: CvLayout };

/** A CV as it is stored, imported or half built. */
export type StoredCv = CvStamp & {
  modelCv?: string | null;
  content?: Partial<CvContent> | null;
  render?: StoredCvRender | null;
  layout?: Partial<CvLayout> | null;
};

export const defaultSignatureOptions: SignatureOptions = {
  position: "right",
  placement: "section-end",
  showInterestedLabel: false,
  interestedLabel: "L’intéressé",
  showNameBelow: false,
};

export const defaultCvContent: CvContent = {
  nom: "",
  prenom: "",
  photo: "",
  titre: "",
  telephones: [],
  email: "",
  adresse: "",
  postal: "",
  ville: "",
  dateNaissance: "",
  lieuNaissance: "",
  permisConduire: "",
  sexe: "",
  nationalite: "",
  etatCivil: "",
  cin: "",
  champsPersonnalises: [],
  profil: "",
  competences: [],
  qualites: [],
  centreInterets: [],
  langues: [],
  diplomes: [],
  formations: [],
  experiences: [],
  certificats: [],
  projets: [],
  references: [],
  benevolats: [],
  publications: [],
  realisations: [],
  prixDistinctions: [],
  portfolio: [],
  footer: "",
  signatureImage: "",
  signatureOptions: defaultSignatureOptions,
  sectionsPersonnalisees: [],
};
