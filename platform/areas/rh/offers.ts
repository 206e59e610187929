import { espaces } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { isModuleActive } from "@platform/core/modules";
import { type Own, ownedBy } from "@platform/core/own";
import { publicScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { isPast } from "@platform/core/time";
import type { RecruitingCompany } from "@/modules/rh/records/rhPublication";

type StoredOffer = {
  id: number;
  espaceId: number;
  title: string;
  status: "draft" | "published" | "suspended" | "closed";
  /** Null until the offer is first published. */
  slug: string | null;
  /** Null keeps the offer open until it is closed. */
  expiresAt: string | null;
};

export const offers = collection<StoredOffer>()("rhOffers", "id");

const latestOpenOffer = (own: Own) =>
  own(offers)
    .where(({ status, expiresAt }) => status === "published" && !(expiresAt && isPast(expiresAt)))
    .at(-1);

/** What anybody may know of the job offers: each company that recruits, with its latest open offer. */
export const publicOffers: Area = ({ get }) => {
  get("/api/rh/recruitment/recruiting-companies", publicScope, ({ store }) =>
    store(espaces)
      .all()
      .flatMap(({ espaceId, nom, logoUrl }): RecruitingCompany[] => {
        const own = ownedBy(store, espaceId);
        const offer = latestOpenOffer(own);
        if (!offer?.slug || !isModuleActive(own, "rh")) return [];
        return [{ offerId: offer.id, offerSlug: offer.slug, companyName: nom, companyLogoUrl: logoUrl }];
      }),
  );
};
