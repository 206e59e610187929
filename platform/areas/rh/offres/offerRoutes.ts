/*
 * Lets a workspace write its job offers and take them through their states. An offer starts as a
 * draft, can be edited as a draft or while suspended, and changes state through a route of its own
 * that accepts just the moves listed for the current state. Publishing goes through
 * `publishOffer`, which adds conditions and fixes the date and address. `addOffer` and
 * `publishOffer` take no request, so the demo data builds its offers by the same rules.
 */
import type { StoredEspace } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { type EspaceCaller, moduleScope } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import {
  mayEditRhOffer,
  type RhOfferInput,
  type RhOfferStatus,
  rhOfferCompanyIdentity,
  rhOfferInput,
  rhOfferMoves,
  rhOfferStatusLabels,
} from "@/modules/rh/records/offer";
import { lieuRecords } from "../../workspace/lieux";
import { announceChange } from "../announceChange";
import { offers, requireOffer, type StoredOffer, toOffer } from "./offers";
import { removePoster, storePoster } from "./poster";

const mayRead = moduleScope("rh", "rh.recruitment.read");
const mayManage = moduleScope("rh", "rh.recruitment.manage");

const statusInput = v.object({ status: v.picklist(Object.keys(rhOfferStatusLabels) as RhOfferStatus[]) });
const removalInput = v.object({ removePoster: v.optional(v.boolean(), false) });
const unreadable = "Les informations de l’offre sont illisibles.";
/**
 * Unwraps the JSON text only; the offer inside still has to pass `rhOfferInput`. Text that is
 * missing or cannot be parsed gets the same sentence.
 */
const offerPart = v.object({ offer: v.pipe(v.string(unreadable), v.parseJson(undefined, unreadable)) });

/** With a poster the offer comes as the JSON text of a form's part. */
const offerBody = ({ body, files }: RouteContext) => (files.length > 0 ? parseInput(offerPart, body).offer : body);

export const offerRoutes: Area = ({ get, post }) => {
  get("/api/rh/offers", mayRead, ({ store, own }) =>
    own(offers)
      .all()
      .map((offer) => toOffer(store, offer))
      .reverse(),
  );

  get("/api/rh/offers/:id", mayRead, ({ store, own, params }) => toOffer(store, requireOffer(own, params.id)));

  post("/api/rh/offers", mayManage, (context) => {
    const { store, own, espace, files } = context;
    const offer = addOffer(own, espace, parseInput(rhOfferInput, offerBody(context)));
    // The poster comes in a second write, once the offer has its id. A refused poster must leave
    // no offer behind, which the tests check.
    if (files[0]) own(offers).change(offer.id, { poster: storePoster(store, files[0]) });
    announceChange(context);
    return { id: offer.id };
  });

  post("/api/rh/offers/:id", mayManage, (context) => {
    const { own, espace, params } = context;
    const before = requireOffer(own, params.id);
    // A published offer has to be suspended before it can be changed, so its text does not change
    // while candidates can apply.
    if (!mayEditRhOffer(before))
      throw new Refusal(409, "invalidState", "Seule une offre en brouillon ou suspendue peut être modifiée.");
    const body = offerBody(context);
    const input = parseInput(rhOfferInput, body);
    checkLieu(own, input, before);
    // The company’s identity is spread after the input and so wins over the fields of the same
    // name. `changePoster` removes the old file, which is why it is called after the state, the
    // input and the place have been checked.
    own(offers).change(before.id, {
      ...input,
      ...rhOfferCompanyIdentity(input, espace, before),
      poster: changePoster(context, before, parseInput(removalInput, body)),
    });
    announceChange(context);
  });

  post("/api/rh/offers/:id/status", mayManage, (context) => {
    const { own, espace, params, body } = context;
    const { id, status } = requireOffer(own, params.id);
    const next = parseInput(statusInput, body).status;
    // Checked on the server against the stored state: a closed offer, for example, cannot be
    // published again.
    if (!rhOfferMoves[status].some((move) => move.status === next))
      throw new Refusal(409, "invalidState", "L’état actuel de cette offre ne permet pas ce changement.");
    // Publishing is more than a new status, so it must not take the plain change below.
    if (next === "published") publishOffer(own, espace, id);
    else own(offers).change(id, { status: next });
    announceChange(context);
  });
};

export const addOffer = (own: Own, espace: StoredEspace, input: RhOfferInput) => {
  // No earlier offer is passed, so a place that is given must be active.
  checkLieu(own, input);
  return own(offers).add({
    ...input,
    ...rhOfferCompanyIdentity(input, espace),
    poster: null,
    status: "draft",
    publishedAt: null,
    slug: null,
  });
};

/** The first publication fixes the company that candidates see, and the public address. */
export const publishOffer = (own: Own, espace: StoredEspace, id: number, publishedAt = now()) => {
  const offer = requireOffer(own, id);
  // A draft may lack its type of employment; this is where it becomes compulsory.
  if (!offer.employmentType)
    throw invalidField("employmentType", "Précisez le type d’emploi proposé avant de publier l’offre.");
  // Both are ISO timestamps in text, which sort by time when they share one format. The comparison
  // is with the date of publication, which the demo sets in the past, and an expiry at that very
  // moment is refused too.
  if (offer.expiresAt && offer.expiresAt <= publishedAt)
    throw invalidField("expiresAt", "La date d’expiration est passée : changez-la avant de publier l’offre.");
  // On a later publication `??` keeps the first date and the first slug, so a title changed in
  // between does not move the public address.
  own(offers).change(id, {
    ...rhOfferCompanyIdentity(offer, espace, offer),
    status: "published",
    publishedAt: offer.publishedAt ?? publishedAt,
    slug: offer.slug ?? slugOf(offer.title),
  });
};

/**
 * Joins the runs of letters and digits: “Livreur·se — à vélo” becomes “livreur-se-à-vélo”. Accents
 * stay. NFC matters because a separate combining accent is neither a letter nor a digit and would
 * cut the word in two. A title without any letter or digit gives “offre”.
 */
const slugOf = (title: string) =>
  title
    .normalize("NFC")
    .toLowerCase()
    .match(/[\p{L}\p{N}]+/gu)
    ?.join("-") ?? "offre";

/** An offer may keep a place that has been archived since. */
const checkLieu = (own: Own, { lieuId }: RhOfferInput, before?: StoredOffer) => {
  // Passes without a place, or with the one that the offer already had. Any other place must
  // belong to the workspace and not be archived.
  if (lieuId && lieuId !== before?.lieuId && !own(lieuRecords).find({ id: lieuId, archiveLe: null }))
    throw invalidField("lieuId", "Choisissez un lieu actif de votre espace.");
};

const changePoster = (
  { store, files: [file] }: RouteContext & EspaceCaller,
  { poster }: StoredOffer,
  removal: v.InferOutput<typeof removalInput>,
) => {
  // Neither a file nor a wish to remove: the poster stays. A new file replaces it, even if removal
  // is also asked for; removal alone leaves null.
  if (!file && !removal.removePoster) return poster;
  removePoster(store, poster);
  return file ? storePoster(store, file) : null;
};
