/*
 * Keeps a workspace’s pipelines and the ordered stages inside them. Every route answers with the
 * full list from `listPipelines`, which first makes sure that the default pipeline exists. A new
 * pipeline starts with one stage for each category, and since stages are never removed or moved to
 * another category here, a deal can find a place in it whatever its category.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import { parseInput } from "@/core/records/inputs";
import { crmOpportunityStages, crmStageLabels } from "@/modules/crm/records/opportunity";
import {
  type CrmPipeline,
  type CrmPipelineStage,
  type CrmPipelineStageInput,
  crmPipelineInputSchema,
  crmPipelineStageInputSchema,
  crmPipelineStagesInputSchema,
  maxStages,
} from "@/modules/crm/records/pipeline";
import { foldText } from "../../business/import/checkSheet";
import { mayConfigure, mayRead } from "../scopes";

const pipelines = collection<Omit<CrmPipeline, "stages"> & { espaceId: number }>()("crmPipelines", "id");
const stages = collection<CrmPipelineStage & { pipelineId: number; espaceId: number }>()("crmPipelineStages", "id");

const notFound = "Ce pipeline n’existe pas.";

export const pipelineRoutes: Area = ({ get, post, put }) => {
  get("/api/crm/pipelines", mayRead, ({ own }) => listPipelines(own));

  post("/api/crm/pipelines", mayConfigure, ({ own, body }) => {
    addPipeline(own, parseInput(crmPipelineInputSchema, body).name);
    return listPipelines(own);
  });

  post("/api/crm/pipelines/:id/stages", mayConfigure, ({ own, params, body }) => {
    const { id } = own(pipelines).require(params.id, notFound);
    addStage(own, id, parseInput(crmPipelineStageInputSchema, body));
    return listPipelines(own);
  });

  put("/api/crm/pipelines/:id/stages", mayConfigure, ({ own, params, body }) => {
    const stored = stagesOf(own, own(pipelines).require(params.id, notFound).id);
    const sent = parseInput(crmPipelineStagesInputSchema, body).stages;
    // Deals stand on the stages: none is removed, and none changes category.
    const isSent = ({ id, stage }: CrmPipelineStage) => sent.some((one) => one.id === id && one.stage === stage);
    // Equal lengths plus every stored stage being found also rule out duplicates and unknown ids.
    // With 1, 2, 3 stored, sending 1, 2, 2 fails because 3 is not there. A stage added since the
    // page was loaded fails on the length.
    if (sent.length !== stored.length || !stored.every(isSent))
      throw new Refusal(
        409,
        "concurrentUpdate",
        "Les étapes de ce pipeline ont changé entre-temps. Rechargez la page.",
      );
    // Writes only the label and the position. Positions are stored as sent, so gaps and ties are
    // possible and `stagesOf` has to order them.
    for (const { id, label, position } of sent) own(stages).change(id, { label, position });
    return listPipelines(own);
  });
};

/** A workspace gets it when it first needs it. */
export const defaultPipeline = (own: Own) =>
  own(pipelines).find({ isDefault: true }) ?? createPipeline(own, "Pipeline principal", true);

const addPipeline = (own: Own, name: string) => {
  // Listing creates the default pipeline if needed, so its name is taken even in a new workspace.
  // Names are compared folded: “pipeline PRINCIPAL” clashes with “Pipeline principal”.
  if (listPipelines(own).some((other) => foldText(other.name) === foldText(name)))
    throw invalidField("name", "Un pipeline porte déjà ce nom.");
  return createPipeline(own, name, false);
};

const createPipeline = (own: Own, name: string, isDefault: boolean) => {
  const pipeline = own(pipelines).add({ name, isDefault });
  // Positions start at 1 and follow the order of `crmOpportunityStages`.
  for (const [index, stage] of crmOpportunityStages.entries())
    addStage(own, pipeline.id, { stage, label: crmStageLabels[stage], position: index + 1 });
  return pipeline;
};

const addStage = (own: Own, pipelineId: number, input: CrmPipelineStageInput) => {
  // Counted before adding, so a pipeline can reach `maxStages` but not pass it. The starting
  // stages go through the same check.
  if (own(stages).where({ pipelineId }).length >= maxStages)
    throw new Refusal(409, "invalidState", `Un pipeline compte ${maxStages} étapes au plus.`);
  return own(stages).add({ ...input, pipelineId });
};

/** In the board’s order; none for another workspace’s pipeline. A stage added at a taken position comes before the older one. */
export const stagesOf = (own: Own, pipelineId: number) =>
  own(stages)
    .where({ pipelineId })
    .sort((one, other) => one.position - other.position || other.id - one.id)
    .map(({ id, stage, label, position }): CrmPipelineStage => ({ id, stage, label, position }));

/**
 * A read can therefore write: the first listing of a workspace stores its default pipeline and
 * stages.
 */
const listPipelines = (own: Own): CrmPipeline[] => {
  defaultPipeline(own);
  return own(pipelines)
    .all()
    .map(({ id, name, isDefault }) => ({ id, name, isDefault, stages: stagesOf(own, id) }));
};
