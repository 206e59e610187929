/*
 * Answers visitors who are not signed in, and so hands out a few chosen fields and no whole offer.
 * Both routes start from `openOffers`, so an offer disappears from both as soon as it is
 * suspended, closed or expired.
 */
import type { Area } from "@platform/core/area";
import { publicScope } from "@platform/core/scopes";
import type { RhPublicOffer } from "@/modules/rh/records/application";
import type { RecruitingCompany } from "@/modules/rh/records/rhPublication";
import { openOffers, toOffer } from "./offers";

export const offerNotOpen = "Cette offre n’existe pas ou ne reçoit plus de candidatures.";

/** What anybody may know of the job offers. */
export const publicOffers: Area = ({ get }) => {
  /** Each workspace that recruits, with its latest open offer. */
  get("/api/rh/recruitment/recruiting-companies", publicScope, ({ store }) => {
    // A later entry replaces an earlier one with the same key, so each workspace keeps its last
    // open offer: of offers 4 and 9, in that order, 9 remains.
    const latest = new Map(
      openOffers(store)
        .all()
        .map((offer) => [offer.espaceId, offer]),
    );
    return [...latest.values()].flatMap((stored): RecruitingCompany[] => {
      const { id, slug, companyName, companyLogoUrl } = toOffer(store, stored);
      return slug ? [{ offerId: id, offerSlug: slug, companyName, companyLogoUrl }] : [];
    });
  });

  // A draft or a closed offer gets the same answer as an id that does not exist, which tells a
  // visitor nothing about it.
  get("/api/rh/recruitment/offers/:id", publicScope, ({ store, params }): RhPublicOffer => {
    const { id, title, companyName } = toOffer(store, openOffers(store).require(params.id, offerNotOpen));
    return { id, title, companyName };
  });
};
