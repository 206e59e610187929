/*
 * Keeps the monthly sales targets of the team and its members, and sets them against what was won.
 * A stored goal holds just its target; reading adds the assignee's name, the currency and the won
 * amount, so a deal won or reopened shows at once. Creation and change share saveGoal, where the
 * revision sent decides between the two.
 */
import type { Area } from "@platform/core/area";
import { monthsIn } from "@platform/core/calendar/months";
import type { Own } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { type CrmGoal, type CrmGoalInput, crmGoalInputSchema, goalPeriod } from "@/modules/crm/records/goal";
import { checkAssignee, toAssignment } from "../members";
import { firstRevision, nextRevision } from "../revisions";
import { mayConfigure, mayRead } from "../scopes";
import { opportunities } from "../suivi/suiviRecords";
import { amountOf, isWon } from "./figures";

type StoredGoal = Omit<CrmGoal, "assigneeName" | "currency" | "wonAmount"> & { espaceId: number };
const goals = collection<StoredGoal>()("crmGoals", "id");

export const goalRoutes: Area = ({ get, put }) => {
  get("/api/crm/goals", mayRead, ({ own, store, espace, query }): CrmGoal[] => {
    const { period } = parseInput(v.object({ period: goalPeriod }), query);
    // The month is that of the workspace's time zone: at UTC+3, a deal closed on 31 March at 22:00
    // UTC counts for April.
    const monthOf = monthsIn(espace.fuseauHoraire);
    const won = own(opportunities)
      .where(isWon)
      .filter(({ closedAt }) => closedAt && monthOf(closedAt) === period);
    // The team's goal counts every deal won in the month, those without an assignee included,
    // while a member's counts their own. Having no name, the team's goal sorts first.
    return own(goals)
      .where({ period })
      .map(({ espaceId, ...goal }) => ({
        ...goal,
        ...toAssignment(store, goal.assigneA),
        currency: espace.devise,
        wonAmount: amountOf(won.filter(({ assigneA }) => goal.assigneA === null || assigneA === goal.assigneA)),
      }))
      .sort((one, other) => (one.assigneeName ?? "").localeCompare(other.assigneeName ?? "", "fr"));
  });

  put("/api/crm/goals", mayConfigure, ({ own, body }) => {
    saveGoal(own, parseInput(crmGoalInputSchema, body));
    return { saved: true };
  });
};

/** A month has one goal for the team and one for each member. */
export const saveGoal = (own: Own, input: CrmGoalInput) => {
  const { period, assigneA, targetAmount } = input;
  const existing = own(goals).find({ period, assigneA });
  // With a revision, the month and assignee serve to find the goal and only its target changes.
  // The assignee isn't checked again, so the goal of a member who has since lost the CRM can still
  // be corrected.
  if (input.revision !== null) {
    const before = orRefuse(existing, "Cet objectif n’existe pas.");
    return own(goals).change(before.id, { targetAmount, revision: nextRevision(before, input) });
  }
  // Without a revision the caller believes the goal is new, so an existing one is refused rather
  // than overwritten.
  if (existing) {
    const owner = assigneA === null ? "L’équipe" : "Ce responsable";
    throw new Refusal(409, "conflict", `${owner} a déjà un objectif pour ce mois. Modifiez-le depuis la liste.`);
  }
  checkAssignee(own, assigneA);
  return own(goals).add({ period, assigneA, targetAmount, revision: firstRevision });
};
