/*
 * Sorts the works a library holds under headings such as genre or country, and lists the works
 * under one heading. Both routes read a work's keys through the same table, so the count beside an
 * entry and the list it opens follow one rule. A library without works gets an empty list of
 * entries.
 */
import type { Area } from "@platform/core/area";
import * as v from "valibot";
import { parseInput, requiredText } from "@/core/records/inputs";
import { countryName } from "@/core/values/countryName";
import {
  type CatalogueItemPage,
  type ClassificationEntry,
  type ClassificationKind,
  classificationKinds,
  mediathequeGroupeTabs,
} from "@/modules/mediatheques/records/catalogue";
import { staffScope } from "../scopes";
import { heldWorks } from "./heldWorks";
import { type StoredWork, toStaffItem } from "./works";
import { worksPageOf, worksPageQuery } from "./worksPage";

const kindParams = v.object({ kind: v.picklist(classificationKinds) });
const worksQuery = v.object({ ...worksPageQuery, key: requiredText(500) });

/**
 * A work can have several keys, or none for a kind its record says nothing about; a group is a
 * single key, wrapped to fit the others.
 */
const keysOf: Record<ClassificationKind, (work: StoredWork) => string[]> = {
  genres: ({ genres }) => genres,
  pays: ({ countries }) => countries,
  groupes: ({ groupe }) => [groupe],
  companies: ({ companies }) => companies,
  plateformes: ({ networks }) => networks,
};

const labelOf = (kind: ClassificationKind, key: string) => {
  if (kind === "pays") return countryName(key);
  // Groups have a label of their own. Genres, companies and channels match no tab and are shown by
  // their key.
  return mediathequeGroupeTabs.find(({ groupe }) => groupe === key)?.label ?? key;
};

/** The works of a library by genre, country, group, company or channel. */
export const classificationRoutes: Area = ({ get }) => {
  get("/api/mediatheques/classifications/:kind", staffScope, (context): ClassificationEntry[] => {
    const { kind } = parseInput(kindParams, context.params);
    const counts = new Map<string, number>();
    // A work counts once under each of its keys: one with the genres Drame and Histoire adds 1 to
    // both, so the counts can sum to more than the number of works.
    for (const key of heldWorks(context).flatMap(keysOf[kind])) counts.set(key, (counts.get(key) ?? 0) + 1);
    return [...counts]
      .map(([key, count]) => ({ key, label: labelOf(kind, key), logoUrl: null, count }))
      .sort((one, other) => one.label.localeCompare(other.label, "fr"));
  });

  get("/api/mediatheques/classifications/:kind/works", staffScope, (context): CatalogueItemPage => {
    const { kind } = parseInput(kindParams, context.params);
    const { key, ...page } = parseInput(worksQuery, context.query);
    const found = heldWorks(context).filter((work) => keysOf[kind](work).includes(key));
    return worksPageOf(found, page, toStaffItem(context));
  });
};
