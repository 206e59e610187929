import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import {
  type BusinessPartner,
  mapPartnerTexts,
  type PartnerCreatePayload,
} from "@/business/references/records/partner";

export const partners = collection<BusinessPartner>()("partners", "id");

export type PartnerDraft = Pick<PartnerCreatePayload, "name" | "type"> & Partial<PartnerCreatePayload>;

/** An active company, unless the draft says otherwise. */
export const addPartner = (own: Own, draft: PartnerDraft) =>
  own(partners).add({ naturePartenaire: "societe", actif: true, ...mapPartnerTexts(() => null), ...draft });
