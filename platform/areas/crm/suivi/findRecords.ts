/*
 * Narrows rows by contact, assignee and search text, then cuts out one page. Callers sort the rows
 * first, and `total` counts the matches before the cut.
 */
import type { Own } from "@platform/core/own";
import { searchRows } from "@/core/values/searchRows";
import { type CrmRecordQuery, crmRecordPageSize } from "@/modules/crm/records/recordQuery";
import { partners } from "../../business/partenaires/partnerRecords";

/** The filters and the paging that opportunities and activities share. Adds the contact’s name. */
export const findRecords = <Row extends { title: string; partnerId: number; assigneA: number | null }>(
  own: Own,
  rows: Row[],
  { search, partnerId, assigneA, offset = 0, limit = crmRecordPageSize }: CrmRecordQuery,
  /** One more text to search in. */
  kindOf?: (row: Row) => string,
) => {
  const contacts = own(partners);
  // A missing or zero filter lets all rows pass, so `assigneA` cannot ask for unassigned rows. The
  // name is added first because the search reads it.
  const named = rows
    .filter((row) => (!partnerId || row.partnerId === partnerId) && (!assigneA || row.assigneA === assigneA))
    .map((row) => ({ ...row, partnerName: contacts.require(row.partnerId).name }));
  const found = searchRows(named, search, (row) => [
    row.title,
    row.partnerName,
    contacts.get(row.partnerId)?.societe,
    kindOf?.(row),
  ]);
  return { items: found.slice(offset, offset + limit), total: found.length };
};
