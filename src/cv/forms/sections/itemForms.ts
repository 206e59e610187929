import { wordOf } from "@/core/values/words";
import { joinFilled } from "@/documents/model/cvText";
import { portfolioTypeWords } from "@/documents/records/cv";
import type { complexSections, datedSections } from "@/documents/records/sectionKeys";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { textOf } from "../cvStepData";
import { emptyPeriod, type ListItem } from "./listItems";

export type DatedSection = (typeof datedSections)[number];
export type ComplexSection = (typeof complexSections)[number];

export type ItemField = { name: string; label: string; wide?: boolean } & (
  | { kind?: "url" | "phone" | "rich"; placeholder?: string }
  | { kind: "select"; options: SelectOption[] }
  | { kind: "period" | "date" }
);

export const datedSectionLabels = {
  diplomes: {
    itemLabel: "Diplôme",
    fieldLabel: "Diplôme",
    fieldPlaceholder: "Ex : Licence en droit",
    establishmentLabel: "Établissement",
    establishmentPlaceholder: "Ex : Université d’Antananarivo",
    descriptionPlaceholder: "Décrivez brièvement le diplôme obtenu",
    addLabel: "Ajouter un diplôme",
  },
  formations: {
    itemLabel: "Formation",
    fieldLabel: "Formation",
    fieldPlaceholder: "Ex : Formation en gestion administrative",
    establishmentLabel: "Établissement",
    establishmentPlaceholder: "Ex : Centre de formation professionnelle",
    descriptionPlaceholder: "Décrivez le contenu ou l’objectif de la formation",
    addLabel: "Ajouter une formation",
  },
  experiences: {
    itemLabel: "Expérience",
    fieldLabel: "Poste",
    fieldPlaceholder: "Ex : Assistant administratif",
    establishmentLabel: "Employeur",
    establishmentPlaceholder: "Ex : Épicerie Hanta",
    descriptionPlaceholder: "Décrivez vos missions / réalisations",
    addLabel: "Ajouter une expérience",
  },
  certificats: {
    itemLabel: "Certificat",
    fieldLabel: "Certificat",
    fieldPlaceholder: "Ex : Certificat en bureautique",
    establishmentLabel: "Organisme",
    establishmentPlaceholder: "Ex : Organisme certificateur",
    descriptionPlaceholder: "Décrivez la certification obtenue",
    addLabel: "Ajouter un certificat",
  },
} satisfies Record<DatedSection, object>;

const period: ItemField = { name: "periode", label: "Période", kind: "period" };
const date: ItemField = { name: "date", label: "Date", kind: "date" };
const description = (placeholder = "Ajoutez les détails utiles"): ItemField => ({
  name: "description",
  label: "Description",
  kind: "rich",
  placeholder,
  wide: true,
});

export const datedSectionFields = (section: DatedSection): ItemField[] => {
  const labels = datedSectionLabels[section];
  return [
    { name: "titre", label: labels.fieldLabel, placeholder: labels.fieldPlaceholder, wide: true },
    { name: "lieu", label: labels.establishmentLabel, placeholder: labels.establishmentPlaceholder },
    { name: "ville", label: "Ville", placeholder: "Ex : Antananarivo" },
    period,
    description(labels.descriptionPlaceholder),
  ];
};

type ComplexSectionForm = {
  description: string;
  addLabel: string;
  fields: ItemField[];
  /** The fields that a closed row shows, before its period or date. */
  summary: string[];
};

export const complexSectionForms: Record<ComplexSection, ComplexSectionForm> = {
  projets: {
    description: "Présentez les projets utiles pour comprendre votre niveau, votre rôle et vos résultats.",
    addLabel: "Ajouter un projet",
    fields: [
      { name: "titre", label: "Projet", wide: true },
      { name: "role", label: "Rôle" },
      { name: "contexte", label: "Contexte" },
      { name: "technologies", label: "Technologies", wide: true },
      { name: "lien", label: "Lien", kind: "url", wide: true },
      period,
      description(),
    ],
    summary: ["titre", "role", "contexte"],
  },
  references: {
    description: "Ajoutez les personnes pouvant recommander votre travail.",
    addLabel: "Ajouter une référence",
    fields: [
      { name: "nom", label: "Nom", wide: true },
      { name: "poste", label: "Poste" },
      { name: "espace", label: "Entreprise", placeholder: "Ex : Épicerie Hanta" },
      { name: "email", label: "Email" },
      { name: "telephone", label: "Téléphone", kind: "phone" },
      { name: "relation", label: "Relation" },
    ],
    summary: ["nom", "poste", "espace"],
  },
  benevolats: {
    description: "Ajoutez vos engagements associatifs, communautaires ou citoyens.",
    addLabel: "Ajouter une expérience de bénévolat",
    fields: [
      { name: "organisation", label: "Organisation", wide: true },
      { name: "role", label: "Rôle" },
      period,
      description(),
    ],
    summary: ["role", "organisation"],
  },
  publications: {
    description: "Listez vos articles, rapports, interventions ou contenus publiés.",
    addLabel: "Ajouter une publication",
    fields: [
      { name: "titre", label: "Titre", wide: true },
      { name: "editeur", label: "Éditeur" },
      { name: "lien", label: "Lien", kind: "url", wide: true },
      date,
      description(),
    ],
    summary: ["titre", "editeur"],
  },
  realisations: {
    description: "Mettez en avant vos résultats concrets, livrables ou impacts mesurables.",
    addLabel: "Ajouter une réalisation",
    fields: [
      { name: "titre", label: "Réalisation", wide: true },
      { name: "resultat", label: "Résultat", wide: true },
      date,
      description(),
    ],
    summary: ["titre", "resultat"],
  },
  prixDistinctions: {
    description: "Ajoutez les prix, concours, distinctions ou reconnaissances obtenus.",
    addLabel: "Ajouter une distinction",
    fields: [
      { name: "titre", label: "Prix ou distinction", wide: true },
      { name: "organisme", label: "Organisme" },
      date,
      description(),
    ],
    summary: ["titre", "organisme"],
  },
  portfolio: {
    description: "Ajoutez vos liens professionnels : site, code, profil créatif ou réseau.",
    addLabel: "Ajouter un lien au portfolio",
    fields: [
      { name: "label", label: "Libellé", wide: true },
      { name: "url", label: "URL", kind: "url", wide: true },
      { name: "type", label: "Type", kind: "select", options: toOptions(portfolioTypeWords) },
    ],
    summary: ["label", "type", "url"],
  },
};

const emptyValuesOf = (field: ItemField): ListItem => {
  if (field.kind === "period") return emptyPeriod;
  if (field.kind === "date") return { dateJour: "", dateMois: "", dateAnnee: "" };
  return { [field.name]: field.kind === "select" ? field.options[0]?.value : "" };
};

export const emptyItemOf = (fields: ItemField[]): ListItem => Object.assign({}, ...fields.map(emptyValuesOf));

/** What a closed row shows: the named fields, then the item's period or date. */
export const itemSummary = (names: string[], item: ListItem, position: number) => {
  const text = (name: string) => textOf(item[name]).trim();
  const shownText = (name: string) => (name === "type" ? wordOf(portfolioTypeWords, text(name)) : text(name));
  const day = (prefix: string) =>
    joinFilled(
      ["Jour", "Mois", "Annee"].map((part) => text(prefix + part)),
      "/",
    );
  const end = item.finAujourdHui ? "Aujourd’hui" : day("fin");
  return (
    joinFilled([...names.map(shownText), day("debut"), end, day("date")], " - ") || `Nouvelle entrée ${position + 1}`
  );
};
