import type { Area } from "@platform/core/area";
import { storePicture } from "@platform/core/http/uploads";
import { partnerCreateSchema, searchPartners } from "@/business/references/records/partner";
import { parseInput } from "@/core/records/inputs";
import { referenceScope, references } from "../articles/referenceScope";
import { addPartner, byName, checkPartnerPhoto, partners } from "./partnerRecords";

export const partnerRoutes: Area = ({ get, post }) => {
  get(`${references}/partenaires`, referenceScope("read"), ({ own, query }) =>
    searchPartners(own(partners).all(), query.search).toSorted(byName),
  );

  get(`${references}/partenaires/:id`, referenceScope("read"), ({ own, params }) =>
    own(partners).require(params.id, "Ce partenaire n’existe pas."),
  );

  post(`${references}/partenaires`, referenceScope("create"), ({ own, store, body }) => {
    const partner = parseInput(partnerCreateSchema, body);
    checkPartnerPhoto(store, partner.photoProfil);
    return addPartner(own, partner);
  });

  post(`${references}/partenaires/photo`, referenceScope("create"), ({ store, files }) => ({
    success: true,
    photoProfil: storePicture(store, "partenaires", files[0], "photo"),
  }));
};
