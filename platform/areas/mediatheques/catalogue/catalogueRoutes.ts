/*
 * Gives the staff the recent works, the trends, the search, the pictures and a way to ask for a
 * work the catalogue lacks. Queries are parsed first; the work lists come from helpers and are cut
 * here to the size to show. toStaffItem, bound to the request's context, then turns stored works
 * into what the client receives.
 */
import type { Area } from "@platform/core/area";
import { createDelays } from "@platform/core/createDelays";
import { queryNumber } from "@platform/core/http/inputs";
import * as v from "valibot";
import { parseInput, trimmedText } from "@/core/records/inputs";
import { type CatalogueSearchResult, mediathequeGroupes } from "@/modules/mediatheques/records/catalogue";
import { heldWorkIds } from "../ordinateurs/computers";
import { staffScope } from "../scopes";
import { recentWorks, trendingWorks } from "./heldWorks";
import { pictures, sendPicture } from "./pictures";
import { searchWorks } from "./searchWorks";
import { requestWork, suggestWorks } from "./simulatedFilmDatabase";
import { toStaffItem } from "./works";
import { worksPageOf, worksPageQuery } from "./worksPage";

const groupe = v.picklist(mediathequeGroupes);
/**
 * The default is the text "12", not a number, because it goes through the same conversion as a
 * value from the query.
 */
const recentQuery = v.object({ groupe, limit: v.optional(v.pipe(queryNumber, v.minValue(1), v.maxValue(100)), "12") });
const searchQuery = v.object({
  ...worksPageQuery,
  q: v.optional(trimmedText(200), ""),
  groupe: v.optional(groupe),
  localOnly: v.optional(v.string()),
});

const trendsShown = 12;

/** What the staff browses and searches. */
export const catalogueRoutes: Area = ({ get, post, onClose }) => {
  const root = "/api/mediatheques";
  const after = createDelays(onClose);

  get(`${root}/recent`, staffScope, (context) => {
    const { groupe, limit } = parseInput(recentQuery, context.query);
    return recentWorks(context, groupe).slice(0, limit).map(toStaffItem(context));
  });
  get(`${root}/catalogues/trends`, staffScope, (context) =>
    trendingWorks(context).slice(0, trendsShown).map(toStaffItem(context)),
  );

  get(`${root}/search`, staffScope, (context): CatalogueSearchResult => {
    const { store, own, query } = context;
    const { localOnly, ...search } = parseInput(searchQuery, query);
    // Just the value "1" limits the search to held works; "0" or "true" leaves it open.
    const isLocal = localOnly === "1";
    // Read once per request, then used both to filter the works and to mark each item as available
    // or not.
    const held = heldWorkIds(own);
    const found = searchWorks(store, search).filter(({ entityId }) => !isLocal || held.has(entityId));
    const toItem = toStaffItem(context);
    const page = worksPageOf(found, search, (work) => ({ ...toItem(work), availableInSpace: held.has(work.entityId) }));
    // Suggestions come with the first page of a search that has words and isn't limited to the
    // library. Otherwise the externalItems field is absent, which differs from an empty list.
    return search.page === 1 && search.q && !isLocal ? { ...page, externalItems: suggestWorks(store, search.q) } : page;
  });
  post(`${root}/catalogues/external/:entityType/:tmdbId/enrich`, staffScope, (context) => {
    const { entityType = "", tmdbId } = context.params;
    // The id arrives as text from the path; one that isn't numeric becomes NaN here and is passed
    // on as such.
    return requestWork(context, after, { entityType, tmdbId: Number(tmdbId) });
  });

  get(`${root}/media/:picture`, staffScope, ({ store, params, reply }) =>
    sendPicture(reply, store(pictures).require(params.picture, "Cette image n’existe pas.")),
  );
};
