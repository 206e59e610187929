import type { ConsumerModule } from "@/core/records/consumerModules";
import { fold } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { partnerTypeLabels } from "../partenaires/records/partnerLabels";
import { businessReferencesApi } from "../references/businessReferencesApi";
import { type Article, articleTypeWords } from "../references/records/article";
import { type BusinessPartner, type PartnerType, searchPartners } from "../references/records/partner";

/** What a picker needs to know of the records that it picks. */
export type ReferenceKind<Item> = {
  /** Holds all that `search` depends on. */
  queryKey: readonly unknown[];
  /** The first records that can be chosen. */
  search: (text: string) => Promise<Item[]>;
  load: (id: number) => Promise<Item>;
  labelOf: (item: Item) => string;
  /** What else a person may type to name the record: its name and its codes. */
  namesOf: (item: Item) => readonly (string | null)[];
  /** Whether the text is this record's alone, so that no other is created under it. */
  isTaken: (item: Item, text: string) => boolean;
  detailOf: (item: Item) => string;
  texts: { list: string; searching: string; empty: string; create: string; unknown: string };
};

const isSameText = (one: string | null, other: string) => Boolean(one && fold(one) === fold(other));

const onlyOne = <Item>(items: readonly Item[]) => (items.length === 1 ? items[0] : undefined);

/** The one record that has the text as its label, or else as its name or code. */
export const findNamed = <Item>({ labelOf, namesOf }: ReferenceKind<Item>, found: readonly Item[], text: string) => {
  return (
    onlyOne(found.filter((item) => isSameText(labelOf(item), text))) ??
    onlyOne(found.filter((item) => namesOf(item).some((name) => isSameText(name, text))))
  );
};

export const mostEntries = 8;

/** No record holds the dash of its label. */
const withoutDash = (text: string) => text.replace(" — ", " ");

/** Thousands of records would hold up a phone, to show the first few. Those that are called so come first. */
const searchFilter = (text: string) => ({ search: withoutDash(text), limit: mostEntries });

const partnerLabel = ({ name, societe }: BusinessPartner) => (societe?.trim() ? `${name} — ${societe}` : name);

export const partnerKind = (
  module: ConsumerModule,
  allowedTypes: readonly PartnerType[],
): ReferenceKind<BusinessPartner> => ({
  queryKey: ["references", "partners", module, { picker: allowedTypes }],
  search: async (text) => {
    const filter = { ...searchFilter(text), types: allowedTypes.join(",") };
    const found = await businessReferencesApi.partners(module, filter);
    const allowed = found.filter(({ actif, type }) => actif && allowedTypes.includes(type));
    return [...searchPartners(allowed, filter.search)];
  },
  load: (id) => businessReferencesApi.partner(module, id),
  labelOf: partnerLabel,
  namesOf: ({ name }) => [name],
  isTaken: (partner, text) => isSameText(partnerLabel(partner), text),
  detailOf: ({ email, telephone, type }) =>
    [email, telephone, wordOf(partnerTypeLabels, type)].filter(Boolean).join(" — "),
  texts: {
    list: "Partenaires proposés",
    searching: "Recherche des partenaires...",
    empty: "Aucun partenaire trouvé.",
    create: "Créer",
    unknown: "Choisissez dans la liste, ou effacez ce texte.",
  },
});

const articleLabel = ({ reference, name }: Article) => (reference?.trim() ? `${reference} — ${name}` : name);

export const articleKind = (module: ConsumerModule): ReferenceKind<Article> => ({
  queryKey: ["references", "articles", module, "picker"],
  search: async (text) => {
    const found = await businessReferencesApi.articles(module, searchFilter(text));
    return found.filter(({ active }) => active);
  },
  load: (id) => businessReferencesApi.article(module, id),
  labelOf: articleLabel,
  namesOf: ({ name, sku, reference, barcode }) => [name, sku, reference, barcode],
  isTaken: (article, text) =>
    [articleLabel(article), article.reference, article.barcode].some((name) => isSameText(name, text)),
  detailOf: ({ articleType, sku }) => `${wordOf(articleTypeWords, articleType)} — Réf. interne ${sku}`,
  texts: {
    list: "Articles proposés",
    searching: "Recherche des articles...",
    empty: "Aucun article trouvé.",
    create: "Créer l’article",
    unknown: "Choisissez dans la liste, ou effacez ce texte : une description suffit.",
  },
});
