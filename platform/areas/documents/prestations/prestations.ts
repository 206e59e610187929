/*
 * Keeps the orders that a workspace takes from its clients, and guards how they change. The routes
 * parse the input and pass it to addPrestation or changePrestation, which check the linked
 * documents before they write. A revision number, raised by each change, stops one person from
 * overwriting what another has just saved. Answers go through toPrestation, which leaves out the
 * workspace's id.
 */
import { espaces } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { moduleScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import { wordOf } from "@/core/values/words";
import {
  documentRefKey,
  isClosedStatus,
  type Prestation,
  type PrestationDocumentRef,
  type PrestationInput,
  type PrestationUpdate,
  prestationInputSchema,
  prestationStatusTransitions,
  prestationStatusWords,
  prestationUpdateSchema,
} from "@/cv/records/prestation";
import { savedCvs, savedLetters } from "../savedDocuments";
import { creationDates, mayUseTasmio } from "../tasmioDocuments";

type StoredPrestation = Prestation & { espaceId: number };
export const clientOrders = collection<StoredPrestation>()("tasmioPrestations", "id");

/**
 * Creating and changing orders needs this right, while the list is open to whoever passes
 * mayUseTasmio.
 */
const mayManageOrders = moduleScope("tasmio", "tasmio.prestations.manage");

/** The orders of the clients for whom a workspace writes documents, the latest first. */
export const prestations: Area = ({ get, post, put }) => {
  get("/api/tasmio/prestations", mayUseTasmio, ({ own }) => own(clientOrders).all().map(toPrestation).reverse());

  post("/api/tasmio/prestations", mayManageOrders, ({ own, body }) =>
    toPrestation(addPrestation(own, parseInput(prestationInputSchema, body))),
  );

  put("/api/tasmio/prestations/:id", mayManageOrders, ({ own, params, body }) => {
    const before = own(clientOrders).require(params.id, "Cette prestation n’existe pas.");
    return toPrestation(changePrestation(own, before, parseInput(prestationUpdateSchema, body)));
  });
};

/**
 * A new order has no earlier links, so every document must exist in the workspace. The fields set
 * after the spread win over the input: an order starts as "recue" at revision 1, whatever was
 * sent.
 */
export const addPrestation = (own: Own, input: PrestationInput) => {
  checkDocuments(own, input.documents, []);
  // The currency is the workspace's own at the time of creation.
  const { devise } = own(espaces).require(own.espaceId);
  return own(clientOrders).add({
    ...input,
    devise,
    statut: "recue",
    revision: 1,
    dateLivraison: null,
    ...creationDates(),
  });
};

/**
 * All checks come before the write, so a refused change leaves the order as it was. If two people
 * load revision 2 and both save, the first makes it 3 and the second gets a 409, because 2 no
 * longer matches.
 */
export const changePrestation = (own: Own, before: StoredPrestation, update: PrestationUpdate) => {
  if (update.revision !== before.revision) {
    const message = "Quelqu’un a modifié cette prestation entre-temps. Rechargez la page avant de la modifier.";
    throw new Refusal(409, "concurrentUpdate", message);
  }
  // Checked before the transitions, so that a closed order gets this message and not one about the
  // two statuses.
  if (isClosedStatus(before.statut)) throw new Refusal(409, "invalidState", "Cette prestation est clôturée.");
  if (!prestationStatusTransitions[before.statut].includes(update.statut)) {
    const [from, to] = [before, update].map(({ statut }) => wordOf(prestationStatusWords, statut));
    throw invalidField("statut", `Une prestation ne passe pas de « ${from} » à « ${to} ».`);
  }
  checkDocuments(own, update.documents, before.documents);
  // The delivery date is set by the move to "livree" and is null for any other status.
  return own(clientOrders).change(before.id, {
    ...update,
    revision: before.revision + 1,
    dateModification: now(),
    dateLivraison: update.statut === "livree" ? now() : null,
  });
};

/** A document that is already linked may have been deleted since; a new one must be the workspace's. */
const checkDocuments = (own: Own, documents: PrestationDocumentRef[], linked: PrestationDocumentRef[]) => {
  const linkedKeys = linked.map(documentRefKey);
  const exists = ({ type, id }: PrestationDocumentRef) => (type === "cv" ? own(savedCvs) : own(savedLetters)).get(id);
  // An order linked to CV 1 can still be changed after that CV is deleted, because the key is
  // among those already linked. Adding a deleted CV anew fails, and an empty list passes.
  if (!documents.every((document) => linkedKeys.includes(documentRefKey(document)) || exists(document)))
    throw invalidField("documents", "Un des documents choisis n’existe plus dans cet espace.");
};

/**
 * Takes espaceId out, so the stored workspace id doesn't reach the client.
 */
const toPrestation = ({ espaceId, ...prestation }: StoredPrestation): Prestation => prestation;
