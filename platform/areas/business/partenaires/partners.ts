import type { Area } from "@platform/core/area";
import { invalidField } from "@platform/core/refusal";
import { storePicture } from "@platform/core/uploads";
import { partnerCreateSchema, searchedPartnerTexts } from "@/business/references/records/partner";
import { parseInput } from "@/core/records/inputs";
import { searchRows } from "@/core/records/searchRows";
import { referenceScope, references } from "../articles/referenceScope";
import { addPartner, partners } from "./partnerRecords";

const compareNames = new Intl.Collator("fr").compare;

export const partnerRoutes: Area = ({ get, post }) => {
  get(`${references}/partenaires`, referenceScope("read"), ({ own, query }) =>
    searchRows(own(partners).all(), query.search, searchedPartnerTexts).toSorted((one, other) =>
      compareNames(one.name, other.name),
    ),
  );

  get(`${references}/partenaires/:id`, referenceScope("read"), ({ own, params }) =>
    own(partners).require(params.id, "Ce partenaire n’existe pas."),
  );

  post(`${references}/partenaires`, referenceScope("create"), ({ own, store, body }) => {
    const partner = parseInput(partnerCreateSchema, body);
    // Any other text would be loaded as a picture by everybody who opens the partner.
    if (partner.photoProfil && !store.files.get(`image/${partner.photoProfil}`))
      throw invalidField("photoProfil", "Cette photo n’a pas été envoyée. Choisissez-la de nouveau.");
    return addPartner(own, partner);
  });

  post(`${references}/partenaires/photo`, referenceScope("create"), ({ store, files }) => ({
    success: true,
    photoProfil: storePicture(store, "partenaires", files[0], "photo"),
  }));
};
