/*
 * Gives the rows of a CRM export for one subject: contacts, opportunities or activities. The route
 * checks the subject, has the matching function of rowsOf build every row, then cuts the list to a
 * maximum size. The rows are meant for reading: codes become French labels, dates become text, and
 * ids of clients and assignees become names.
 */
import type { Area, RouteContext } from "@platform/core/area";
import type { EspaceCaller } from "@platform/core/scopes";
import * as v from "valibot";
import { crmPartnerStatusWords, partnerTypeLabels } from "@/business/partenaires/records/partnerLabels";
import { parseInput } from "@/core/records/inputs";
import { frenchDay, frenchTime } from "@/core/values/frenchDates";
import { wordOf } from "@/core/values/words";
import { crmActivityStatusLabels, crmInteractionTypeLabels } from "@/modules/crm/records/activity";
import { crmStageLabels } from "@/modules/crm/records/opportunity";
import {
  type CrmExport,
  type CrmExportRow,
  type CrmExportSubject,
  crmExportSubjects,
} from "@/modules/crm/records/report";
import { partners } from "../../business/partenaires/partnerRecords";
import { allContacts } from "../contacts/contactRecords";
import { toAssignment } from "../members";
import { mayRead } from "../scopes";
import { activities, opportunities } from "../suivi/suiviRecords";

const mostRows = 5000;

/**
 * Once this has passed, the subject is one of the keys of rowsOf, so the lookup in the route
 * always finds a function.
 */
const querySchema = v.object({ subject: v.picklist(crmExportSubjects) });

export const exportRoutes: Area = ({ get }) => {
  get("/api/crm/reports/export", mayRead, (context): CrmExport => {
    const { subject } = parseInput(querySchema, context.query);
    const rows = rowsOf[subject](context);
    // The end of the list is kept: of 5,200 rows the first 200 are dropped and limited is true.
    // Exactly 5,000 rows are given whole, with limited false.
    return { subject, rows: rows.slice(-mostRows), limited: rows.length > mostRows };
  });
};

/**
 * The mapped type ties each function to the row type of its own subject, and a subject added to
 * the list won't compile until it has a function here.
 */
const rowsOf: { [Subject in CrmExportSubject]: (context: RouteContext & EspaceCaller) => CrmExportRow<Subject>[] } = {
  // Inactive contacts are exported too, unlike in the dashboard's totals. The tags are joined with
  // commas to fit in one cell.
  partners: ({ own, store }) =>
    allContacts(own).map(({ id, name, type, status, societe, email, telephone, leadSource, tags, assigneA }) => ({
      ...{ id, name, societe, email, telephone, leadSource },
      type: partnerTypeLabels[type],
      status: wordOf(crmPartnerStatusWords, status),
      tags: tags.join(", "),
      responsable: toAssignment(store, assigneA).assigneeName,
    })),

  // Every row carries the workspace's currency, as a deal holds only an amount. A deal without a
  // closing date keeps its empty value instead of being formatted.
  opportunities: ({ own, store, espace }) =>
    own(opportunities)
      .all()
      .map((deal) => ({
        id: deal.id,
        client: own(partners).require(deal.partnerId).name,
        title: deal.title,
        stage: crmStageLabels[deal.stage],
        montant: deal.expectedAmount,
        devise: espace.devise,
        probabilite: deal.probability,
        echeance: deal.expectedCloseDate && frenchDay(deal.expectedCloseDate),
        responsable: toAssignment(store, deal.assigneA).assigneeName,
      })),

  // The date of an activity is a moment, so it is written in the workspace's time zone, whereas
  // the closing date of an opportunity is formatted as a plain day.
  activities: ({ own, store, espace }) =>
    own(activities)
      .all()
      .map((activity) => ({
        id: activity.id,
        client: own(partners).require(activity.partnerId).name,
        title: activity.title,
        type: wordOf(crmInteractionTypeLabels, activity.interactionType),
        statut: wordOf(crmActivityStatusLabels, activity.activityStatus),
        date: frenchTime(activity.interactionDate, espace.fuseauHoraire),
        responsable: toAssignment(store, activity.assigneA).assigneeName,
      })),
};
