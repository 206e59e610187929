import * as v from "valibot";
import { optionalId, optionalText, requiredId, requiredText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import type { CrmAssignment } from "./member";

export const crmInteractionTypes = ["note", "call", "email", "meeting", "task", "message", "follow_up"] as const;
export type CrmInteractionType = (typeof crmInteractionTypes)[number];

export const crmInteractionTypeLabels = {
  note: "Note",
  call: "Appel",
  email: "Email",
  meeting: "Rendez-vous",
  task: "Tâche",
  message: "Message",
  follow_up: "Relance",
} satisfies Words<CrmInteractionType>;

export const crmActivityStatuses = ["planned", "done", "cancelled"] as const;
export type CrmActivityStatus = (typeof crmActivityStatuses)[number];

export const crmActivityStatusLabels = {
  planned: ["À faire", "info"],
  done: ["Terminée", "good"],
  cancelled: "Annulée",
} satisfies Words<CrmActivityStatus>;

const invalidMoment = "Saisissez une date et une heure valides.";

const activityFields = v.object({
  partnerId: requiredId("Choisissez un contact."),
  opportunityId: optionalId,
  interactionType: v.picklist(crmInteractionTypes),
  title: requiredText(180),
  body: optionalText(20_000),
  interactionDate: v.pipe(
    v.string(invalidMoment),
    v.isoTimestamp(invalidMoment),
    v.check((moment) => !Number.isNaN(Date.parse(moment)), invalidMoment),
  ),
  activityStatus: v.picklist(crmActivityStatuses),
  assigneA: optionalId,
});

export const crmActivityInputSchema = v.pipe(
  activityFields,
  v.forward(
    v.partialCheck(
      [["activityStatus"], ["assigneA"]],
      ({ activityStatus, assigneA }) => activityStatus !== "planned" || assigneA !== null,
      "Choisissez un responsable pour une activité à faire.",
    ),
    ["assigneA"],
  ),
);
export type CrmActivityInput = v.InferOutput<typeof crmActivityInputSchema>;

export type CrmActivity = CrmActivityInput &
  CrmAssignment & {
    id: number;
    partnerName: string;
    opportunityTitle: string | null;
    /** The module that produced the activity. */
    sourceModule: string | null;
    revision: string;
  };

/** What another module wrote follows that module; the follow-ups of the CRM’s own rules are the team’s to do. */
export const isEditableActivity = ({ sourceModule }: Pick<CrmActivity, "sourceModule">) =>
  sourceModule === null || sourceModule === "crm";

export type CrmActivityPage = { items: CrmActivity[]; total: number };

export const isOverdue = (activity: Pick<CrmActivityInput, "activityStatus" | "interactionDate">) =>
  activity.activityStatus === "planned" && Date.parse(activity.interactionDate) < Date.now();
