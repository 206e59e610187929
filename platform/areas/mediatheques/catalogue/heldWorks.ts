import type { Own } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import type { MediathequeGroupe } from "@/modules/mediatheques/records/catalogue";
import { requests } from "../demandes/requests";
import { heldWorkIds } from "../ordinateurs/computers";
import { filmsAndSeries, type StoredWork } from "./works";

type Library = { store: Store; own: Own };

/** The films and series that a library holds, the latest additions first. */
export const heldWorks = ({ store, own }: Library) => {
  const held = heldWorkIds(own);
  return filmsAndSeries(store).filter(({ entityId }) => held.has(entityId));
};

export const recentWorks = (library: Library, groupe: MediathequeGroupe) =>
  heldWorks(library).filter((work) => work.groupe === groupe);

/** The works that readers ask for most, then the latest releases. */
export const trendingWorks = (library: Library) => {
  const asked = library
    .own(requests)
    .all()
    .flatMap(({ works }) => works);
  const demandFor = ({ entityId }: StoredWork) => asked.filter((id) => id === entityId).length;
  return heldWorks(library).sort(
    (one, other) => demandFor(other) - demandFor(one) || (other.releasedOn ?? "").localeCompare(one.releasedOn ?? ""),
  );
};

/** For somebody who has chosen these works: others of the same genres, those that share most first. */
export const recommendedWorks = (library: Library, chosenIds: readonly number[]) => {
  const chosen = filmsAndSeries(library.store).filter(({ entityId }) => chosenIds.includes(entityId));
  const liked = chosen.flatMap(({ genres }) => genres);
  const likingOf = ({ genres }: StoredWork) => liked.filter((genre) => genres.includes(genre)).length;
  return trendingWorks(library)
    .filter((work) => !chosen.includes(work) && (liked.length === 0 || likingOf(work) > 0))
    .sort((one, other) => likingOf(other) - likingOf(one));
};
