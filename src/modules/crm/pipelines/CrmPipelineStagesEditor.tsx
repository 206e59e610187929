import { Plus } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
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

/** The answered stages, with the labels and positions that were typed over `before` and not saved yet. */
const keepEdits = (answered: CrmPipelineStage[], before: CrmPipelineStage[], typed: CrmPipelineStage[]) =>
  answered.map((stage) => {
    const [old, edited] = [before, typed].map((stages) => stages.find(({ id }) => id === stage.id));
    return edited && (edited.label !== old?.label || edited.position !== old.position) ? edited : stage;
  });

export const CrmPipelineStagesEditor = ({ pipeline }: { pipeline: CrmPipeline }) => {
  /** What the first form started from. Its rows keep this order until the next answer. */
  const [saved, setSaved] = useState(pipeline.stages);
  const stagesIn = (pipelines: CrmPipeline[]) => pipelines.find(({ id }) => id === pipeline.id)?.stages;

  const editing = useSchemaForm(
    crmPipelineStagesInputSchema,
    { stages: saved },
    {
      submit: (input) => crmApi.savePipelineStages(pipeline.id, input),
      latest: async () => ({ stages: stagesIn(await crmApi.pipelines()) ?? saved }),
      success: "Étapes enregistrées.",
      failure: "Modification impossible.",
      inlineError: true,
      invalidates: [["crm"]],
      onSuccess: (pipelines, input) => {
        const stages = stagesIn(pipelines) ?? input.stages;
        editing.reset({ stages });
        setSaved(stages);
      },
    },
  );
  const adding = useSchemaForm(crmPipelineStageInputSchema, newStageAfter(saved), {
    submit: (input, creationId) => crmApi.addPipelineStage(pipeline.id, input, creationId),
    failure: "Impossible d’ajouter l’étape.",
    inlineError: true,
    invalidates: [["crm"]],
    onSuccess: (pipelines) => {
      const stages = stagesIn(pipelines);
      if (!stages) return;
      const typed = editing.getValues("stages");
      editing.reset({ stages });
      editing.setValues({ stages: keepEdits(stages, saved, typed) });
      adding.reset(newStageAfter(stages));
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
          {saved.map(({ id, stage }, index) => (
            <div key={id} className="grid grid-cols-[minmax(0,1fr)_6rem] gap-2">
              <TextField
                form={editing}
                name={`stages.${index}.label`}
                label={`Libellé (${crmStageLabels[stage]})`}
                maxLength={80}
              />
              <NumberField form={editing} name={`stages.${index}.position`} label="Ordre" min={1} max={100} />
            </div>
          ))}
          <Button
            type="submit"
            look="main"
            busy={editing.isPending}
            disabled={adding.isPending}
            className="sm:self-end"
          >
            {editing.isPending ? "Enregistrement…" : "Enregistrer les étapes"}
          </Button>
        </Form>
      </SectionHeader>
      <SectionHeader mode="card" titre="Ajouter une étape personnalisée" infos="">
        <Form form={adding} aria-label="Ajouter une étape personnalisée">
          <TextField form={adding} name="label" label="Nom" maxLength={80} required />
          <SelectField form={adding} name="stage" label="Catégorie commerciale" options={toOptions(crmStageLabels)} />
          <NumberField form={adding} name="position" label="Position" min={1} max={100} required />
          <Button
            type="submit"
            icon={Plus}
            busy={adding.isPending}
            disabled={editing.isPending}
            className="sm:self-end"
          >
            {adding.isPending ? "Ajout…" : "Ajouter"}
          </Button>
        </Form>
      </SectionHeader>
    </>
  );
};
