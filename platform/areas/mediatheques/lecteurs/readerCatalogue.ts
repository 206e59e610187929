/*
 * Lets a reader browse, search and open the works that their library holds. Each route runs in
 * readerScope, which settles the person and the library before the handler starts. Works leave
 * through toReaderItem, which gives their pictures addresses bound to that library, and the last
 * route turns such an address back into the picture. A work named by the caller goes through
 * requireHeldWork first.
 */
import type { Area, RouteContext } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { parseInput, trimmedText, wholeNumber } from "@/core/records/inputs";
import {
  type CatalogueReference,
  catalogueReference,
  mediathequeGroupes,
} from "@/modules/mediatheques/records/catalogue";
import type { ReaderContext, ReaderDiscoverResult, ReaderWorkDetails } from "@/modules/mediatheques/records/requests";
import { recentWorks, recommendedWorks } from "../catalogue/heldWorks";
import { pictures, sendPicture } from "../catalogue/pictures";
import { searchWorks } from "../catalogue/searchWorks";
import { type StoredWork, toCatalogueItem, toImage, works } from "../catalogue/works";
import { worksPageOf } from "../catalogue/worksPage";
import { requests } from "../demandes/requests";
import { selectedWorks } from "../demandes/selections";
import { similarWorks } from "../oeuvre/workDetails";
import { heldWorkIds } from "../ordinateurs/computers";
import { pictureToken, readPictureToken } from "./readerPictures";
import { type ReaderCaller, readerScope } from "./readerScope";

const recentQuery = v.object({ groupe: v.picklist(mediathequeGroupes) });
const searchInput = v.object({ query: trimmedText(200), page: wholeNumber(1, 100_000) });

/** Enough to browse: readers have no other list than this one. */
const recentShown = 60;
const recommendationsShown = 12;
const pageSize = 24;

/** What a reader sees of the catalogue: the works that their library holds, and nothing else. */
export const readerCatalogue: Area = ({ get, post }) => {
  const root = "/api/mediatheques/client";

  get(`${root}/context`, readerScope, ({ espace: { espaceId, nom } }): ReaderContext => ({ espaceId, nom }));

  get(`${root}/recent`, readerScope, (context) =>
    recentWorks(context, parseInput(recentQuery, context.query).groupe)
      .slice(0, recentShown)
      .map(toReaderItem(context)),
  );
  get(`${root}/recommendations`, readerScope, (context) => {
    const { own, utilisateur } = context;
    const { utilisateurId } = utilisateur;
    const asked = own(requests).where({ utilisateurId });
    // What the reader has selected comes first, then the works of all their requests, whatever
    // became of them. A work that is in both appears twice in this list.
    const chosen = [...selectedWorks(own, utilisateurId), ...asked.flatMap(({ works }) => works)];
    return recommendedWorks(context, chosen).slice(0, recommendationsShown).map(toReaderItem(context));
  });
  post(`${root}/discover`, readerScope, (context): ReaderDiscoverResult => {
    const { query, page } = parseInput(searchInput, context.body);
    const held = heldWorkIds(context.own);
    // Filters before paging, so that the pages are cut from held works only. Filtering afterwards
    // would leave gaps in them and let the total betray works that the library lacks.
    const found = searchWorks(context.store, { q: query }).filter(({ entityId }) => held.has(entityId));
    return worksPageOf(found, { page, pageSize }, toReaderItem(context));
  });

  post(`${root}/details`, readerScope, (context): ReaderWorkDetails => {
    const { store, own, body } = context;
    // Comes before anything else is built, so a work that isn't held is refused without a detail
    // of it being sent.
    const work = requireHeldWork(store, own, parseInput(catalogueReference, body));
    const { pictureId, synopsis, genres } = work;
    return {
      content: toReaderItem(context)(work),
      metadata: { ...toImage(pictureId, readerPicturesOf(context)), synopsis: synopsis ?? "", genres },
      similar: similarWorks(store, own, work).map(toReaderItem(context)),
    };
  });

  get("/mediatheques-reader-media/:token", readerScope, ({ store, own, params, reply }) => {
    // Read with the caller's own library, so a token made for another one gives null, and the
    // lookup below then refuses it as an unknown picture.
    const pictureId = readPictureToken(store, own.espaceId, params.token);
    return sendPicture(reply, store(pictures).require(pictureId, "Cette image n’existe pas."));
  });
};

/**
 * Builds a full address from the protocol and host of the current request, so it leads back to the
 * host on which the reader called. The token depends on the library as well as the picture, so the
 * same picture has another address in another library.
 */
const readerPicturesOf =
  ({ request, store, own }: RouteContext & ReaderCaller) =>
  (pictureId: number) =>
    `${request.protocol}://${request.host}/mediatheques-reader-media/${pictureToken(store, own.espaceId, pictureId)}`;

/**
 * Takes the context first, so that the result can be handed straight to map.
 */
const toReaderItem = (context: RouteContext & ReaderCaller) => (work: StoredWork) =>
  toCatalogueItem(work, readerPicturesOf(context));

/**
 * Finds a work by its reference or refuses. The id must be among the held ones and the type must
 * fit too, so a held id sent with the wrong type is refused just like a work that the library
 * lacks.
 */
export const requireHeldWork = (store: Store, own: Own, { entityType, entityId }: CatalogueReference) => {
  const work = heldWorkIds(own).has(entityId) ? store(works).get(entityId) : null;
  return orRefuse(work?.entityType === entityType ? work : null, "Cette médiathèque n’a pas ce contenu.");
};
