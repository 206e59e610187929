import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import type { StoredPartner } from "../partenaires/partnerRecords";
import { customerDetails } from "./documentContent";
import { invoices } from "./invoices";
import { sales } from "./sales";

/** After a change of the customer. */
export const updateDraftsOf = (own: Own, partner: StoredPartner) => {
  const drafts = { partnerId: partner.id, status: "draft" } as const;
  const changes = { ...customerDetails(partner), updatedAt: now() };
  for (const { id } of own(sales).where(drafts)) own(sales).change(id, changes);
  for (const { id } of own(invoices).where(drafts)) own(invoices).change(id, changes);
};
