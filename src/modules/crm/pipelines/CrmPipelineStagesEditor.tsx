import { Plus } from "lucide-react";
import { useState } from "react";
import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
import { mergeChanges } from "@/ui/form/mergeChanges";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { crmApi } from "../crmApi";
import { crmStageLabels } from "../records/opportunity";
import {
  type CrmPipeline,
  type CrmPipelineStage,
  crmPipelineStageInputSchema,
  crmPipelineStagesInputSchema,
} from "../records/pipeline";

const newStageAfter = (stages: CrmPipelineStage[]) => ({
  label: "",
  stage: "qualified" as const,
  position: stages.length + 1,
});

/** By their ids: each field of a stage then merges by itself with what a colleague has changed. */
const byId = (stages: CrmPipelineStage[]) => ({
  stages: Object.fromEntries(stages.map((stage) => [stage.id, stage])),
});

const stageKey = v.custom<`${number}`>((key) => Number(key) > 0);

const formSchema = v.pipe(
  v.object({ stages: v.record(stageKey, v.object({ id: recordId(), ...crmPipelineStageInputSchema.entries })) }),
  v.transform(({ stages }) => ({ stages: Object.values(stages) })),
  crmPipelineStagesInputSchema,
);

export const CrmPipelineStagesEditor = ({ pipeline }: { pipeline: CrmPipeline }) => {
  /** What the first form started from. Its rows keep this order until the next answer. */
  const [saved, setSaved] = useState(pipeline.stages);
  const stagesIn = (pipelines: CrmPipeline[]) => pipelines.find(({ id }) => id === pipeline.id)?.stages;

  const editing = useSchemaForm(formSchema, byId(saved), {
    submit: (input) => crmApi.savePipelineStages(pipeline.id, input),
    latest: async () => byId(stagesIn(await crmApi.pipelines()) ?? saved),
    success: "Étapes enregistrées.",
    failure: "Modification impossible.",
    invalidates: [["crm"]],
    onSuccess: (pipelines, input) => {
      const stages = stagesIn(pipelines) ?? input.stages;
      editing.reset(byId(stages));
      setSaved(stages);
    },
  });
  const adding = useSchemaForm(crmPipelineStageInputSchema, newStageAfter(saved), {
    latest: undefined,
    submit: async (input, creationId) => {
      // The answer starts the other form again, and would take an unclear text with it.
      if (!(await editing.areSettled())) throw new Error("Corrigez d’abord les étapes du pipeline.");
      return crmApi.addPipelineStage(pipeline.id, input, creationId);
    },
    failure: "Impossible d’ajouter l’étape.",
    invalidates: [["crm"]],
    onSuccess: (pipelines) => {
      const stages = stagesIn(pipelines);
      adding.reset(newStageAfter(stages ?? saved));
      if (!stages) return;
      const { values } = mergeChanges(byId(saved), editing.getValues(), byId(stages));
      editing.reset(byId(stages));
      editing.setValues(values);
      setSaved(stages);
    },
  });

  return (
    <>
      <SectionHeader
        mode="card"
        titre={`Étapes de ${pipeline.name}`}
        infos="Les catégories sont utilisées pour les prévisions et les affaires gagnées ou perdues. Vous pouvez ajouter plusieurs étapes dans chaque catégorie."
      >
        <Form form={editing} aria-label={`Étapes de ${pipeline.name}`}>
          {saved.map(({ id, stage }) => (
            <div key={id} className="grid grid-cols-[minmax(0,1fr)_6rem] gap-2">
              <TextField
                form={editing}
                name={`stages.${id}.label`}
                label={`Libellé (${crmStageLabels[stage]})`}
                maxLength={80}
              />
              <NumberField form={editing} name={`stages.${id}.position`} label="Ordre" />
            </div>
          ))}
          <Button
            type="submit"
            look="main"
            busy={editing.isSending}
            disabled={adding.isSending}
            className="sm:self-end"
          >
            {editing.isSending ? "Enregistrement…" : "Enregistrer les étapes"}
          </Button>
        </Form>
      </SectionHeader>
      <SectionHeader mode="card" titre="Ajouter une étape personnalisée" infos="">
        <Form form={adding} aria-label="Ajouter une étape personnalisée">
          <TextField form={adding} name="label" label="Nom" maxLength={80} required />
          <SelectField form={adding} name="stage" label="Catégorie commerciale" options={toOptions(crmStageLabels)} />
          <NumberField form={adding} name="position" label="Position" required />
          <Button
            type="submit"
            icon={Plus}
            busy={adding.isSending}
            disabled={editing.isSending}
            className="sm:self-end"
          >
            {adding.isSending ? "Ajout…" : "Ajouter"}
          </Button>
        </Form>
      </SectionHeader>
    </>
  );
};
