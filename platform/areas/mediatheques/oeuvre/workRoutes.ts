/*
 * Serves the details of a work, the works that resemble it, and the request to get it. Each route
 * first turns the path into a work through requireWork, which refuses an unknown id or a type that
 * doesn't match. The building of the answers is left to the details and request modules.
 */
import type { Area } from "@platform/core/area";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { announceToLibrary } from "../announce";
import { staffPicturesOf, toStaffItem } from "../catalogue/works";
import { submitRequest } from "../demandes/requests";
import { staffScope } from "../scopes";
import { requireWork } from "./requireWork";
import { createVideoSite } from "./simulatedVideoSite";
import { similarWorks, toWorkDetails } from "./workDetails";

/**
 * The client makes this key and sends it again with a retry, which then gets the id of the first
 * request.
 */
const requestInput = v.object({ idempotencyKey: v.pipe(v.string(), v.uuid()) });

/** What the page of a work shows, and the request for one that the library doesn't hold. */
export const workRoutes: Area = ({ get, post, withoutTransaction, onClose }) => {
  const root = "/api/mediatheques/catalogues/:entityType/:entityId";
  // Created once for the area, so that all requests share one site. No port is opened until
  // somebody reads a work that has a trailer.
  const openVideoSite = createVideoSite(onClose);

  // The first trailer has to wait for a port to open, and no transaction is held during that wait.
  withoutTransaction.get(`${root}/details`, staffScope, async (context) => {
    const work = requireWork(context.store, context.params);
    const videoSite = work.hasTrailer ? await openVideoSite() : "";
    return toWorkDetails({ ...context, urlOf: staffPicturesOf(context), videoSite }, work);
  });
  get(`${root}/similar`, staffScope, (context) => {
    const { store, own, params } = context;
    return similarWorks(store, own, requireWork(store, params)).map(toStaffItem(context));
  });

  post(`${root}/request`, staffScope, (context) => {
    const { store, own, utilisateur, params, body } = context;
    const { entityId } = requireWork(store, params);
    const { idempotencyKey } = parseInput(requestInput, body);
    const { id } = submitRequest(own, utilisateur.utilisateurId, idempotencyKey, [entityId]);
    announceToLibrary(context, "mediathequeRequestChanged");
    return { requestId: id };
  });
};
