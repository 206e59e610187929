/*
 * Serves the partners that several modules share: search, reading, creation and photo upload. A
 * photo is uploaded first, and the path it gets is then sent with the new partner, which is
 * refused if no such picture is stored.
 */
import type { Area } from "@platform/core/area";
import { queryNumber } from "@platform/core/http/inputs";
import { storePicture } from "@platform/core/http/uploads";
import * as v from "valibot";
import { partnerCreateSchema, searchPartners } from "@/business/references/records/partner";
import { parseInput } from "@/core/records/inputs";
import { closestFirst } from "@/core/values/searchRows";
import { referenceScope, references } from "../articles/referenceScope";
import { addPartner, byName, checkPartnerPhoto, partners } from "./partnerRecords";

const partnersQuery = v.object({
  search: v.optional(v.string()),
  /** For a choice: the active partners of these types, separated by commas. */
  types: v.optional(v.string()),
  limit: v.optional(queryNumber),
});

export const partnerRoutes: Area = ({ get, post }) => {
  get(`${references}/partenaires`, referenceScope("read"), ({ own, query }) => {
    const { search, types, limit } = parseInput(partnersQuery, query);
    // `types` stays one text and is searched as such, which works as long as no type's name is
    // part of another's. Without it, inactive partners are listed too.
    const listed = own(partners).where(types ? ({ actif, type }) => actif && types.includes(type) : {});
    const found = searchPartners(listed, search).toSorted(byName);
    // The limit comes last, so it keeps the closest matches; when it is absent, slice returns them
    // all.
    return closestFirst(found, search, ({ name, societe }) => [name, societe]).slice(0, limit);
  });

  get(`${references}/partenaires/:id`, referenceScope("read"), ({ own, params }) =>
    own(partners).require(params.id, "Ce partenaire n’existe pas."),
  );

  post(`${references}/partenaires`, referenceScope("create"), ({ own, store, body }) => {
    const partner = parseInput(partnerCreateSchema, body);
    // Checked before addPartner, so a refused photo leaves no partner behind.
    checkPartnerPhoto(store, partner.photoProfil);
    return addPartner(own, partner);
  });

  post(`${references}/partenaires/photo`, referenceScope("create"), ({ store, files }) => ({
    success: true,
    photoProfil: storePicture(store, "partenaires", files[0], "photo"),
  }));
};
