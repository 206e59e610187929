/*
 * Lets a reader gather a selection of works, submit it as a request, then list their requests or
 * cancel one. The selection is a list of work ids, which each change hands whole to selectWorks;
 * submitting turns it into a request and empties it. A changed selection is signalled to the
 * reader concerned, a new or cancelled request through announceToLibrary.
 */
import type { Area } from "@platform/core/area";
import { invalidRequest, orRefuse } from "@platform/core/refusal";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { parseId } from "@/core/records/parseId";
import { type ReaderSelection, selectionChange } from "@/modules/mediatheques/records/requests";
import { announceToLibrary } from "../announce";
import { works } from "../catalogue/works";
import { requireHeldWork } from "../lecteurs/readerCatalogue";
import { readerScope } from "../lecteurs/readerScope";
import { hasMovedOn, listRequests, requests, submitRequest } from "./requests";
import { selectedWorks, selectWorks } from "./selections";

const submissionInput = v.object({ idempotencyKey: v.pipe(v.string(), v.uuid()) });

/** What a reader selects and asks for. */
export const readerRequestRoutes: Area = ({ get, post, put }) => {
  const root = "/api/mediatheques/client";

  get(
    `${root}/selection`,
    readerScope,
    ({ store, own, utilisateur }): ReaderSelection => ({
      items: selectedWorks(own, utilisateur.utilisateurId).map((id) => {
        const { entityType, entityId, titrePrincipal, anneeSortie, groupe } = store(works).require(id);
        return { entityType, entityId, titrePrincipal, anneeSortie, groupe };
      }),
    }),
  );
  put(`${root}/selection`, readerScope, ({ store, own, realtime, utilisateur: { utilisateurId }, body }) => {
    const { reference, add } = parseInput(selectionChange, body);
    // The work is taken out first in both cases, so adding it twice never doubles it but moves it
    // to the end: 4, 7, 9 with 7 added becomes 4, 9, 7. Only an addition goes through
    // requireHeldWork; a removal needs no such check.
    const others = selectedWorks(own, utilisateurId).filter((entityId) => entityId !== reference.entityId);
    selectWorks(own, utilisateurId, add ? [...others, requireHeldWork(store, own, reference).entityId] : others);
    realtime.toUser(utilisateurId, "mediathequeSelectionChanged", { espaceId: own.espaceId });
  });

  get(`${root}/requests`, readerScope, ({ store, own, utilisateur: { utilisateurId } }) =>
    listRequests(store, own(requests).where({ utilisateurId })),
  );
  post(`${root}/requests`, readerScope, (context) => {
    const { own, realtime, utilisateur, body } = context;
    const { utilisateurId } = utilisateur;
    const { idempotencyKey } = parseInput(submissionInput, body);
    // The answer to a first try may have been lost.
    if (own(requests).find({ utilisateurId, idempotencyKey })) return;
    // Read after the look for the key: a first try that succeeded has emptied the selection, and
    // its repetition would otherwise be refused as empty.
    const selected = selectedWorks(own, utilisateurId);
    if (selected.length === 0) throw invalidRequest("Votre sélection est vide.");
    submitRequest(own, utilisateurId, idempotencyKey, selected);
    // Emptied only once the request is submitted, so that a failure there leaves the reader their
    // selection.
    selectWorks(own, utilisateurId, []);
    realtime.toUser(utilisateurId, "mediathequeSelectionChanged", { espaceId: own.espaceId });
    announceToLibrary(context, "mediathequeRequestChanged");
  });
  post(`${root}/requests/:id/cancel`, readerScope, (context) => {
    const { own, utilisateur, params } = context;
    const id = parseId(params.id) ?? 0;
    // The search includes the reader, so another reader's request gets the same answer as one that
    // does not exist.
    const request = own(requests).find({ id, utilisateurId: utilisateur.utilisateurId });
    const { status } = orRefuse(request, "Cette demande n’existe pas.");
    // Cancelling twice succeeds quietly, without a second announcement. Any other status than
    // "received" is refused.
    if (status === "cancelled") return;
    if (status !== "received") throw hasMovedOn(status);
    own(requests).change(id, { status: "cancelled" });
    announceToLibrary(context, "mediathequeRequestChanged");
  });
};
