/*
 * Computes the CRM dashboard in one request from the workspace's contacts, opportunities and
 * activities. Nothing is stored: each figure is worked out again from the records. Open and won
 * are decided by the shared helpers of figures, and the two breakdowns, by stage and by member,
 * start from the full list of opportunities.
 */
import type { Area } from "@platform/core/area";
import { countByMonth, monthCaption } from "@platform/core/calendar/months";
import type { Store } from "@platform/core/store";
import { roundMoney } from "@/business/commercial/records/totals";
import { crmPartnerStatuses } from "@/business/partenaires/records/crmPartner";
import { sumAmounts } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import { isOverdue } from "@/modules/crm/records/activity";
import { crmOpportunityStages } from "@/modules/crm/records/opportunity";
import type { CrmDashboard } from "@/modules/crm/records/report";
import { allContacts } from "../contacts/contactRecords";
import { toAssignment } from "../members";
import { mayRead } from "../scopes";
import { activities, opportunities, type StoredOpportunity, unattendedOpportunities } from "../suivi/suiviRecords";
import { amountOf, isOpen, isWon } from "./figures";

export const dashboardRoutes: Area = ({ get }) => {
  get("/api/crm/dashboard", mayRead, ({ own, store, espace }): CrmDashboard => {
    const contacts = allContacts(own);
    // The totals by type and status leave inactive contacts out. The monthly acquisition takes
    // them all, so archiving a contact doesn't alter the months gone by.
    const active = contacts.filter(({ actif }) => actif);
    const deals = own(opportunities).all();
    const [open, won] = [deals.filter(isOpen), deals.filter(isWon)];
    // The weighted amount multiplies each open deal by its probability in percent: 1,000,000 at 30
    // and 500,000 at 50 give 300,000 + 250,000 = 550,000. Rounding comes once, on the sum, so that
    // small differences don't add up deal by deal.
    return {
      total: active.length,
      clients: active.filter(({ type }) => type === "client").length,
      prospects: active.filter(({ type }) => type === "prospect").length,
      currency: espace.devise,
      amount: amountOf(open),
      weightedAmount: roundMoney(sumAmounts(open.map((deal) => (deal.expectedAmount * deal.probability) / 100))),
      wonAmount: amountOf(won),
      won: won.length,
      lost: deals.filter(({ stage }) => stage === "lost").length,
      overdueActivities: own(activities).where(isOverdue).length,
      unattendedOpportunities: unattendedOpportunities(own).length,
      stages: totalsByStage(deals),
      monthlyAcquisition: countByMonth(contacts, espace.fuseauHoraire).map(({ month, total }) => ({
        month: monthCaption(month),
        total,
      })),
      statuses: crmPartnerStatuses
        .map((status) => ({ status, total: active.filter((contact) => contact.status === status).length }))
        .filter(({ total }) => total > 0),
      team: totalsByMember(store, deals),
    };
  });
};

/**
 * Going through the known stages rather than the deals keeps their order and gives a stage without
 * deals a line with a count of 0.
 */
export const totalsByStage = (deals: StoredOpportunity[]) =>
  crmOpportunityStages.map((stage) => {
    const inStage = deals.filter((deal) => deal.stage === stage);
    return { stage, count: inStage.length, amount: amountOf(inStage) };
  });

/**
 * Deals without an assignee form a group of their own, whose name is null. A member without any
 * deal gets no line, but one whose deals are all lost does, with 0 open.
 */
const totalsByMember = (store: Store, deals: StoredOpportunity[]) =>
  [...groupBy(deals, ({ assigneA }) => assigneA)]
    .map(([assigneA, assigned]) => {
      const open = assigned.filter(isOpen);
      const name = toAssignment(store, assigneA).assigneeName;
      return { assigneA, name, open: open.length, amount: amountOf(open), wonAmount: amountOf(assigned.filter(isWon)) };
    })
    .sort((one, other) => other.wonAmount - one.wonAmount || other.amount - one.amount);
