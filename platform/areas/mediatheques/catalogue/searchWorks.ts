import type { Store } from "@platform/core/store";
import type { MediathequeGroupe } from "@/modules/mediatheques/records/catalogue";
import { filmsAndSeries, people, type StoredWork } from "./works";

const wordsOf = (text: string) =>
  text
    .normalize("NFKD")
    .replace(/\p{M}/gu, "")
    .toLowerCase()
    .replaceAll("œ", "oe")
    .match(/[\p{L}\p{N}]+/gu) ?? [];

/** Whether each word of the search begins a word of the texts, whatever its accents and its case. */
export const hasWords = (texts: readonly (string | null)[], search: string) => {
  const wanted = wordsOf(search);
  // A search of mere signs finds nothing, a blank one everything.
  if (wanted.length === 0) return search.trim() === "";
  const words = wordsOf(texts.join(" "));
  return wanted.every((start) => words.some((word) => word.startsWith(start)));
};

type WorkSearch = { q: string; groupe?: MediathequeGroupe | null };

/** Films and series by title, genre or person; those whose title matches first, then the latest additions. */
export const searchWorks = (store: Store, { q, groupe = null }: WorkSearch) => {
  const titlesOf = ({ titrePrincipal, titreOriginal, aliases }: StoredWork) => [
    titrePrincipal,
    titreOriginal,
    ...aliases,
  ];
  const peopleOf = ({ credits, creators }: StoredWork) =>
    [...credits.map(({ acteurId }) => acteurId), ...creators].map((acteurId) => store(people).require(acteurId).nom);
  const found = filmsAndSeries(store).filter(
    (work) =>
      (groupe === null || work.groupe === groupe) &&
      hasWords([...titlesOf(work), ...work.genres, ...peopleOf(work)], q),
  );
  const hasTitle = (work: StoredWork) => hasWords(titlesOf(work), q);
  return found.sort((one, other) => Number(hasTitle(other)) - Number(hasTitle(one)));
};
