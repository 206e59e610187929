/*
 * Keeps a workspace's automation rules and turns an event into planned activities. The routes
 * list, create and switch rules, and toRule takes the workspace id out of each answer. addContact
 * calls runAutomationRules for a new prospect, with the same own, so that the rules read and the
 * activities written belong to one workspace.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import { inMinutes } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import type { CrmActivityInput } from "@/modules/crm/records/activity";
import {
  type CrmAutomationEvent,
  type CrmAutomationRule,
  type CrmAutomationRuleInput,
  crmActivationSchema,
  crmAutomationRuleInputSchema,
} from "@/modules/crm/records/capture";
import { mayConfigure } from "../scopes";
import { addActivity } from "../suivi/activities";

type StoredRule = CrmAutomationRule & { espaceId: number };
const rules = collection<StoredRule>()("crmAutomationRules", "id");

export const automationRuleRoutes: Area = ({ get, post, patch }) => {
  get("/api/crm/automation/rules", mayConfigure, ({ own }) => own(rules).all().map(toRule));

  post("/api/crm/automation/rules", mayConfigure, ({ own, body }) =>
    toRule(addAutomationRule(own, parseInput(crmAutomationRuleInputSchema, body))),
  );

  patch("/api/crm/automation/rules/:id", mayConfigure, ({ own, params, body }) => {
    // An unknown id is refused before the body is parsed. The change then uses the stored record's
    // id, not the text from the path.
    const { id } = own(rules).require(params.id, "Cette règle n’existe pas.");
    return toRule(own(rules).change(id, parseInput(crmActivationSchema, body)));
  });
};

const toRule = ({ espaceId, ...rule }: StoredRule): CrmAutomationRule => rule;

export const addAutomationRule = (own: Own, input: CrmAutomationRuleInput) => own(rules).add(input);

/** Plans one follow-up for each active rule of the event. It is listed at once, and due after the rule’s delay. */
export const runAutomationRules = (
  own: Own,
  event: CrmAutomationEvent,
  subject: Pick<CrmActivityInput, "partnerId" | "opportunityId" | "assigneA">,
) => {
  // A rule that is switched off stays stored but plans nothing. Without a matching rule the loop
  // does nothing, and the event still succeeds.
  for (const { title, delayMinutes } of own(rules).where({ event, active: true })) {
    const followUp: CrmActivityInput = {
      ...subject,
      title,
      body: null,
      interactionType: "follow_up",
      interactionDate: inMinutes(delayMinutes),
      activityStatus: "planned",
    };
    addActivity(own, followUp, "crm");
  }
};
