/*
 * Lists, creates and edits the activities of a workspace. Both writing paths go through
 * `checkActivity`, which ties an activity to an existing contact, and to a deal only if that deal
 * is the same contact’s. `addActivity` is also there for callers other than the route, and expects
 * input that already has the schema’s shape. An edit must carry the revision it was read with.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import {
  type CrmActivityInput,
  type CrmActivityPage,
  crmActivityInputSchema,
  crmInteractionTypeLabels,
  isEditableActivity,
  isOverdue,
} from "@/modules/crm/records/activity";
import { crmRecordQuerySchema } from "@/modules/crm/records/recordQuery";
import { partners } from "../../business/partenaires/partnerRecords";
import { createOnce } from "../createOnce";
import { checkAssignee, toAssignment } from "../members";
import { firstRevision, nextRevision } from "../revisions";
import { mayChange, mayCreate, mayRead } from "../scopes";
import { findRecords } from "./findRecords";
import { activities, opportunities, type StoredActivity } from "./suiviRecords";

export const activityRoutes: Area = ({ get, post, patch }) => {
  get("/api/crm/activities", mayRead, ({ own, store, query }): CrmActivityPage => {
    const filters = parseInput(crmRecordQuerySchema, query);
    // Rows are sorted here, before `findRecords` cuts a page out of them. A missing
    // `activityStatus` lets every status pass, and `overdue` counts only as the text "true".
    const rows = own(activities)
      .where(({ activityStatus }) => !filters.activityStatus || activityStatus === filters.activityStatus)
      .filter((activity) => filters.overdue !== "true" || isOverdue(activity))
      .sort(mostUrgentFirst);
    const { items, total } = findRecords(own, rows, filters, kindOf);
    return {
      items: items.map(({ espaceId, ...activity }) => ({
        ...activity,
        ...toAssignment(store, activity.assigneA),
        opportunityTitle: own(opportunities).get(activity.opportunityId)?.title ?? null,
      })),
      total,
    };
  });

  post("/api/crm/activities", mayCreate, (context) => {
    const input = parseInput(crmActivityInputSchema, context.body);
    return createOnce(context, () => addActivity(context.own, input));
  });

  patch("/api/crm/activities/:id", mayChange, ({ own, params, body }) => {
    const before = own(activities).require(params.id, "Cette activité n’existe pas.");
    const input = parseInput(crmActivityInputSchema, body);
    // Checked before the other rules, so a form filled in from an old state is told to reload
    // rather than shown an error about its fields.
    const revision = nextRevision(before, body);
    if (!isEditableActivity(before))
      throw new Refusal(409, "invalidState", "Une activité créée par un autre module se modifie dans ce module.");
    if (input.partnerId !== before.partnerId) throw invalidField("partnerId", "Une activité ne change pas de contact.");
    own(activities).change(before.id, { ...checkActivity(own, input, before), revision });
    return { saved: true };
  });
};

const kindOf = ({ interactionType }: StoredActivity) => crmInteractionTypeLabels[interactionType];

/** `sourceModule` names what made it, when no person did. */
export const addActivity = (own: Own, input: CrmActivityInput, sourceModule: string | null = null) =>
  own(activities).add({ ...checkActivity(own, input), sourceModule, revision: firstRevision });

/** Gives the input with its date in UTC, so that stored dates compare as texts. */
const checkActivity = (own: Own, input: CrmActivityInput, before?: StoredActivity) => {
  const { partnerId, opportunityId, assigneA, interactionDate } = input;
  if (!own(partners).get(partnerId)) throw invalidField("partnerId", "Ce contact n’existe pas.");
  // A deal that is not found gives undefined, which differs from any contact id, so it is refused
  // just like another contact’s deal.
  if (opportunityId && own(opportunities).get(opportunityId)?.partnerId !== partnerId)
    throw invalidField("opportunityId", "Cette opportunité ne concerne pas ce contact.");
  checkAssignee(own, assigneA, before?.assigneA);
  // For example, "2025-03-01T09:30:00+03:00" becomes "2025-03-01T06:30:00.000Z". `mostUrgentFirst`
  // relies on this one format.
  return { ...input, interactionDate: new Date(interactionDate).toISOString() };
};

/** What is still to do, from the earliest; then the history, from the latest. */
const mostUrgentFirst = (one: StoredActivity, other: StoredActivity) => {
  const isPlanned = one.activityStatus === "planned";
  if (isPlanned !== (other.activityStatus === "planned")) return isPlanned ? -1 : 1;
  // The id settles equal dates, so that pages do not shuffle between requests. Negating the result
  // for the history puts the latest date first and, on the same date, the highest id. Done and
  // cancelled activities are mixed there.
  const byDate = one.interactionDate.localeCompare(other.interactionDate) || one.id - other.id;
  return isPlanned ? byDate : -byDate;
};
