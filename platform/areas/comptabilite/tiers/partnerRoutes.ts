/*
 * Reads one accounting partner by id, or creates one from a parsed payload. Both routes pass a
 * list of one partner to toAccountingPartners and answer with its single item, so a partner has
 * the same shape whether it was just created or looked up later.
 */
import type { Area } from "@platform/core/area";
import { parseInput } from "@/core/records/inputs";
import { accountingPartnerPayloadSchema } from "@/modules/comptabilite/records/partner";
import { accountingPartners } from "../books/collections";
import { addAccountingPartner, toAccountingPartners } from "../books/partners";
import { mayCreate, mayRead } from "../scopes";

export const accountingPartnerRoutes: Area = ({ get, post }) => {
  get("/api/comptabilite/partners/:id", mayRead, ({ own, params }) => {
    const partner = own(accountingPartners).require(params.id, "Ce tiers n’existe pas.");
    return toAccountingPartners(own, [partner])[0];
  });

  post("/api/comptabilite/partners", mayCreate, ({ own, body }) => {
    const partner = addAccountingPartner(own, parseInput(accountingPartnerPayloadSchema, body));
    return toAccountingPartners(own, [partner])[0];
  });
};
