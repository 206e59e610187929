/*
 * Gives the staff two read-only views of the people in the catalogue: a searchable list, read page
 * by page, and the profile of one person with their credits. Both go through the films and series
 * and ask rolesOf what the person did in each, so credits held by seasons or episodes are left
 * out.
 */
import type { Area } from "@platform/core/area";
import { queryNumber } from "@platform/core/http/inputs";
import * as v from "valibot";
import { parseInput, trimmedText } from "@/core/records/inputs";
import type { MediathequePeoplePage, MediathequePerson } from "@/modules/mediatheques/records/people";
import { staffScope } from "../scopes";
import { hasWords } from "./searchWorks";
import {
  filmsAndSeries,
  type PictureUrl,
  people,
  type StoredPerson,
  type StoredWork,
  staffPicturesOf,
  toImage,
  toReference,
} from "./works";

const peopleQuery = v.object({
  q: v.optional(trimmedText(200), ""),
  limit: v.optional(v.pipe(queryNumber, v.minValue(1), v.maxValue(100)), "30"),
  /** The last person of the page before. */
  cursor: v.optional(queryNumber),
});

/** The profile shows the date as it comes. */
const frenchDate = new Intl.DateTimeFormat("fr", { dateStyle: "medium", timeZone: "UTC" });

/**
 * The id separates namesakes, so that a cursor has one exact place in the order.
 */
const byName = (one: StoredPerson, other: StoredPerson) =>
  one.nom.localeCompare(other.nom, "fr") || one.acteurId - other.acteurId;

/** The people whom the catalogue's works name. All workspaces share them. */
export const peopleRoutes: Area = ({ get }) => {
  get("/api/mediatheques/acteurs", staffScope, (context): MediathequePeoplePage => {
    const { store, query } = context;
    const { q, limit, cursor } = parseInput(peopleQuery, query);
    // Without a cursor, or with 0, this is falsy and the list starts at its beginning.
    const last = cursor && store(people).require(cursor, "La suite de cette liste n’existe plus.");
    // The cursor is a person and not an offset: somebody added earlier in the alphabet between two
    // calls shifts nothing. The strict comparison leaves out the cursor's own person, already
    // shown.
    const following = store(people)
      .where((person) => hasWords([person.nom], q) && (!last || byName(person, last) > 0))
      .sort(byName);
    // The rest of the list stays whole in "following" so that the lengths tell whether more
    // remains: with a limit of 30, 31 matches give the 30th person as the next cursor, 30 matches
    // give null.
    const items = following.slice(0, limit);
    const works = filmsAndSeries(store);
    return {
      items: items.map(({ acteurId, nom, pictureId }) => ({
        acteurId,
        nom,
        ...toPhoto(pictureId, staffPicturesOf(context)),
        count: works.filter((work) => rolesOf(work, acteurId).length > 0).length,
      })),
      nextCursor: following.length > items.length ? String(items.at(-1)?.acteurId) : null,
    };
  });

  get("/api/mediatheques/acteurs/:acteur", staffScope, (context): MediathequePerson => {
    const { store, params } = context;
    const urlOf = staffPicturesOf(context);
    const person = store(people).require(params.acteur, "Cette personne n’est pas dans le catalogue.");
    const { acteurId, nom, dateNaissance, biographie, pictureId } = person;
    // One entry for each role: somebody who both plays in a film and directs it has it twice here,
    // whereas the list counts it once.
    const credits = filmsAndSeries(store).flatMap((work) =>
      rolesOf(work, acteurId).map((role) => {
        const { titrePrincipal, anneeSortie } = work;
        return { ...toReference(work), titrePrincipal, anneeSortie, role, ...toImage(work.pictureId, urlOf) };
      }),
    );
    // Works of the same year keep the order of filmsAndSeries, since the sort is stable.
    return {
      nom,
      ...toPhoto(pictureId, urlOf),
      dateNaissance: dateNaissance && frenchDate.format(new Date(dateNaissance)),
      biographie,
      credits: credits.sort((one, other) => Number(other.anneeSortie) - Number(one.anneeSortie)),
    };
  });
};

/** Somebody may have several in one work. */
const rolesOf = ({ credits, creators }: StoredWork, acteurId: number) => [
  ...credits.filter((credit) => credit.acteurId === acteurId).map(({ role }) => role),
  ...(creators.includes(acteurId) ? ["Création"] : []),
];

const toPhoto = (pictureId: number | null, urlOf: PictureUrl) => {
  const { imageUrl: photoUrl, imageSource: photoSource } = toImage(pictureId, urlOf);
  return { photoUrl, photoSource };
};
