import * as v from "valibot";
import { optionalDate, optionalId, optionalText, requiredId, requiredText, wholeNumber } from "@/core/records/inputs";
import { amount } from "./fields";
import type { CrmAssignment } from "./member";

export const crmOpportunityStages = [
  "new",
  "qualified",
  "proposal",
  "negotiation",
  "won",
  "lost",
  "cancelled",
] as const;
export type CrmOpportunityStage = (typeof crmOpportunityStages)[number];

/** The platform names a new pipeline’s stages with them too. */
export const crmStageLabels: Record<CrmOpportunityStage, string> = {
  new: "À qualifier",
  qualified: "Qualifiée",
  proposal: "Proposition",
  negotiation: "Négociation",
  won: "Gagnée",
  lost: "Perdue",
  cancelled: "Annulée",
};

const crmClosedStages: readonly CrmOpportunityStage[] = ["won", "lost", "cancelled"];
export const isClosedStage = (stage: CrmOpportunityStage) => crmClosedStages.includes(stage);

/** The probability that a closed stage imposes; null for an open one. */
export const closingProbability = (stage: CrmOpportunityStage) => {
  if (!isClosedStage(stage)) return null;
  return stage === "won" ? 100 : 0;
};

/** The contacts that a deal can be made with. */
export const dealPartnerTypes = ["client", "prospect"] as const;

const opportunityFields = v.object({
  partnerId: requiredId("Choisissez un client ou un prospect."),
  pipelineId: optionalId,
  pipelineStageId: optionalId,
  title: requiredText(180),
  stage: v.picklist(crmOpportunityStages),
  expectedAmount: amount,
  /** In per cent. */
  probability: wholeNumber(0, 100),
  expectedCloseDate: optionalDate,
  assigneA: optionalId,
  outcomeReason: optionalText(4000),
  notes: optionalText(20_000),
});

export const crmOpportunityInputSchema = v.pipe(
  opportunityFields,
  v.forward(
    v.partialCheck(
      [["stage"], ["outcomeReason"]],
      ({ stage, outcomeReason }) => !isClosedStage(stage) || outcomeReason !== null,
      "Indiquez le motif de clôture.",
    ),
    ["outcomeReason"],
  ),
);
export type CrmOpportunityInput = v.InferOutput<typeof crmOpportunityInputSchema>;

export type CrmOpportunity = CrmOpportunityInput &
  CrmAssignment & { id: number; partnerName: string; currency: string; closedAt: string | null; revision: string };

/** What a move to another stage changes in a deal. */
export type CrmStageMove = Pick<CrmOpportunityInput, "stage" | "pipelineStageId" | "probability" | "outcomeReason">;

export type CrmOpportunityPage = { items: CrmOpportunity[]; total: number };
