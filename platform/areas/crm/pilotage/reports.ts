/*
 * Answers one route with a table of labelled counts and amounts, along the dimension that the
 * query names. `reports` maps each dimension to a function: stage and assignee group the deals
 * themselves, while source and status count contacts and add up their deals through
 * `groupContacts`. Deals of every stage are included, lost and cancelled ones too.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { crmPartnerStatusWords } from "@/business/partenaires/records/partnerLabels";
import { parseInput } from "@/core/records/inputs";
import { groupBy } from "@/core/values/groupBy";
import { wordOf } from "@/core/values/words";
import { crmStageLabels } from "@/modules/crm/records/opportunity";
import { type CrmReport, type CrmReportDimension, crmReportDimensions } from "@/modules/crm/records/report";
import { foldText } from "../../business/import/checkSheet";
import { allContacts, type Contact } from "../contacts/contactRecords";
import { toAssignment } from "../members";
import { mayRead } from "../scopes";
import { opportunities } from "../suivi/suiviRecords";
import { totalsByStage } from "./dashboard";
import { amountOf } from "./figures";

const querySchema = v.object({ dimension: v.picklist(crmReportDimensions) });

export const reportRoutes: Area = ({ get }) => {
  get("/api/crm/reports", mayRead, ({ own, store, query }): CrmReport => {
    const { dimension } = parseInput(querySchema, query);
    return { dimension, rows: reports[dimension](own, store) };
  });
};

type Row = CrmReport["rows"][number];

const reports: Record<CrmReportDimension, (own: Own, store: Store) => Row[]> = {
  // Keeps the order that `totalsByStage` gives instead of sorting by amount, and leaves out stages
  // without deals.
  stage: (own) =>
    totalsByStage(own(opportunities).all())
      .filter(({ count }) => count > 0)
      .map(({ stage, ...totals }) => ({ label: crmStageLabels[stage], ...totals })),

  // Groups by id, so two members with the same name keep separate rows.
  assignee: (own, store) =>
    [...groupBy(own(opportunities).all(), ({ assigneA }) => assigneA)]
      .map(([assigneA, deals]) => ({
        label: toAssignment(store, assigneA).assigneeName ?? "Non affecté",
        count: deals.length,
        amount: amountOf(deals),
      }))
      .sort(largestFirst),

  source: (own) => groupContacts(own, ({ leadSource }) => leadSource ?? "Non renseignée"),
  status: (own) => groupContacts(own, ({ status }) => wordOf(crmPartnerStatusWords, status)),
};

/** Counts contacts, and adds up their deals. Labels typed with another case or other accents are one group. */
const groupContacts = (own: Own, labelOf: (contact: Contact) => string) => {
  // Deals are indexed by contact once; a contact without deals still counts, with nothing added to
  // the amount. “Marché” and “marche” fold to one key, and the first contact’s spelling becomes
  // the label.
  const deals = groupBy(own(opportunities).all(), ({ partnerId }) => partnerId);
  const labelled = allContacts(own).map((contact) => ({ id: contact.id, label: labelOf(contact) }));
  return [...groupBy(labelled, ({ label }) => foldText(label))]
    .map(([key, contacts]) => ({
      label: contacts[0]?.label ?? key,
      count: contacts.length,
      amount: amountOf(contacts.flatMap(({ id }) => deals.get(id) ?? [])),
    }))
    .sort(largestFirst);
};

/**
 * Rows equal in both amount and count keep their earlier order, because the sort is stable.
 */
const largestFirst = (one: Row, other: Row) => other.amount - one.amount || other.count - one.count;
