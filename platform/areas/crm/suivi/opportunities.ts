/*
 * Lists, opens and edits deals, and keeps each one consistent with the stage it stands on. Adding
 * and changing both pass through `placeInPipeline`, which finds the stage and sets the
 * probability, closing date and outcome reason that follow from it. A deal that becomes won also
 * turns its prospect into a client. The contact and the pipeline of a deal are fixed once it
 * exists.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import {
  type CrmOpportunityInput,
  type CrmOpportunityPage,
  closingProbability,
  crmOpportunityInputSchema,
  isClosedStage,
} from "@/modules/crm/records/opportunity";
import { crmRecordQuerySchema } from "@/modules/crm/records/recordQuery";
import { partners } from "../../business/partenaires/partnerRecords";
import { runAutomationRules } from "../capture/automationRules";
import { changeProfile, requireContact } from "../contacts/contactRecords";
import { createOnce } from "../createOnce";
import { checkAssignee, toAssignment } from "../members";
import { firstRevision, nextRevision, revisionAfter } from "../revisions";
import { mayChangeDeals, mayOpenDeals, mayRead } from "../scopes";
import { findRecords } from "./findRecords";
import { defaultPipeline, stagesOf } from "./pipelines";
import { opportunities, type StoredOpportunity, unattendedOpportunities } from "./suiviRecords";

export const opportunityRoutes: Area = ({ get, post, patch }) => {
  get("/api/crm/opportunities", mayRead, ({ own, store, espace, query }): CrmOpportunityPage => {
    const filters = parseInput(crmRecordQuerySchema, query);
    const { pipelineId, stage, unattended } = filters;
    // `unattended` swaps the starting list; the pipeline and stage filters then apply to either
    // one.
    const rows = (unattended === "true" ? unattendedOpportunities(own) : own(opportunities).all())
      .filter((deal) => (!pipelineId || deal.pipelineId === pipelineId) && (!stage || deal.stage === stage))
      // Open deals first: the closed ones of years past must not push them off the first page.
      .sort((one, other) => Number(isClosedStage(one.stage)) - Number(isClosedStage(other.stage)) || other.id - one.id);
    const { items, total } = findRecords(own, rows, filters);
    return {
      items: items.map(({ espaceId, ...deal }) => ({
        ...deal,
        ...toAssignment(store, deal.assigneA),
        currency: espace.devise,
      })),
      total,
    };
  });

  post("/api/crm/opportunities", mayOpenDeals, (context) => {
    const input = parseInput(crmOpportunityInputSchema, context.body);
    return createOnce(context, () => addOpportunity(context.own, input));
  });

  patch("/api/crm/opportunities/:id", mayChangeDeals, ({ own, params, body }) => {
    const before = own(opportunities).require(params.id, "Cette opportunité n’existe pas.");
    const input = parseInput(crmOpportunityInputSchema, body);
    // `nextRevision` runs as an argument, so a stale body is refused before `changeOpportunity`
    // checks or writes anything.
    changeOpportunity(own, before, input, nextRevision(before, body));
    return { saved: true };
  });
};

/** Without a pipeline it goes to the default one, and without a stage id to the first stage of its category. */
export const addOpportunity = (own: Own, input: CrmOpportunityInput, closedAt = now()) => {
  // An unknown contact has no type and is refused by the same test as a supplier.
  const type = own(partners).get(input.partnerId)?.type;
  if (type !== "client" && type !== "prospect") throw invalidField("partnerId", "Choisissez un client ou un prospect.");
  checkAssignee(own, input.assigneA);
  // The stage is found before the contact is converted, so a refused stage leaves the prospect as
  // it was.
  const placed = placeInPipeline(own, input, input.pipelineId ?? defaultPipeline(own).id, closedAt);
  if (input.stage === "won") convertProspect(own, input.partnerId);
  const deal = own(opportunities).add({ ...placed, revision: firstRevision });
  const { id: opportunityId, partnerId, assigneA } = deal;
  // Runs after the deal is stored, because the rules receive its id.
  runAutomationRules(own, "opportunity_created", { partnerId, opportunityId, assigneA });
  return deal;
};

const changeOpportunity = (own: Own, before: StoredOpportunity, input: CrmOpportunityInput, revision: string) => {
  if (input.partnerId !== before.partnerId)
    throw invalidField("partnerId", "Une opportunité ne change pas de contact.");
  if (input.pipelineId && input.pipelineId !== before.pipelineId)
    throw invalidField("pipelineId", "Une opportunité ne change pas de pipeline.");
  checkAssignee(own, input.assigneA, before.assigneA);
  // Compares categories, not stage ids: moving between two stages of the same category counts as
  // keeping it.
  const keepsCategory = input.stage === before.stage;
  // Correcting a won deal must not move it into this month’s results.
  const closedAt = (keepsCategory && before.closedAt) || now();
  // The old stage id survives only within its category. After a change from proposal to won it
  // could not match any more, so null lets the first won stage be chosen.
  const pipelineStageId = input.pipelineStageId ?? (keepsCategory ? before.pipelineStageId : null);
  const placed = placeInPipeline(own, { ...input, pipelineStageId }, before.pipelineId, closedAt);
  // Only the step into won converts. Later corrections of a won deal leave the contact alone.
  if (input.stage === "won" && !keepsCategory) convertProspect(own, input.partnerId);
  own(opportunities).change(before.id, { ...placed, revision });
};

/** The input with its stage, and with what that stage imposes. */
const placeInPipeline = (own: Own, input: CrmOpportunityInput, pipelineId: number, closedAt: string) => {
  const { pipelineStageId } = input;
  // Category and id must both fit. Without an id, the first match in the board’s order is taken; a
  // pipeline that yields no stages ends in the refusal below.
  const found = stagesOf(own, pipelineId).find(
    ({ id, stage }) => stage === input.stage && (!pipelineStageId || id === pipelineStageId),
  );
  if (!found) throw invalidField("pipelineStageId", "Choisissez une étape de ce pipeline.");
  // The later keys override what the input sent. A won deal gets 100 whatever the form said, while
  // an open one keeps the probability it was sent with, even the 100 left over from a win that is
  // reopened.
  return {
    ...input,
    pipelineId,
    pipelineStageId: found.id,
    probability: closingProbability(input.stage) ?? input.probability,
    ...(isClosedStage(input.stage) ? { closedAt } : { closedAt: null, outcomeReason: null }),
  };
};

const convertProspect = (own: Own, partnerId: number) => {
  const contact = requireContact(own, partnerId);
  // Someone who is already a client keeps both status and revision, so forms open on that contact
  // stay valid.
  if (contact.type !== "prospect") return;
  own(partners).change(partnerId, { type: "client", actif: true });
  // A new revision, or a form opened before the win would turn the client back into a prospect.
  changeProfile(own, partnerId, { status: "active", revision: revisionAfter(contact) });
};
