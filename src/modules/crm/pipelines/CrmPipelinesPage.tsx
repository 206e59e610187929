import { Lock, Plus } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Form } from "@/ui/form/Form";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Select } from "@/ui/inputs/Select";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { BackLink } from "../BackLink";
import { crmApi } from "../crmApi";
import { type CrmPipeline, crmPipelineInputSchema } from "../records/pipeline";
import { CrmPipelineStagesEditor } from "./CrmPipelineStagesEditor";

const CrmPipelinesPage = () => {
  const may = useMay();
  const mayConfigure = may("crm.settings.manage");
  // Not the board’s cached list: the editor copies the stages once, and would save old labels over newer ones.
  const pipelines = useEspaceQuery(["crm", "pipelines", "editing"], mayConfigure ? crmApi.pipelines : null, {
    noCache: true,
  });
  return (
    <PageHeader
      titre="Configuration du pipeline"
      infos="Créez des pipelines indépendants et personnalisez leurs étapes, sans autre module."
    >
      <div className="flex flex-wrap gap-x-6">
        <BackLink href="/espace/crm/opportunites">Retour au pipeline</BackLink>
        <BackLink href="/espace/crm/champs">Personnaliser les champs des clients</BackLink>
      </div>
      {mayConfigure ? (
        <QueryView query={pipelines} loading="Chargement des pipelines" errorTitle="Pipelines indisponibles">
          {(list) => <PipelineSettings pipelines={list} />}
        </QueryView>
      ) : (
        <EmptyState
          isAllowed={false}
          icon={Lock}
          titre="Accès refusé"
          text="La configuration nécessite la permission CRM."
        />
      )}
    </PageHeader>
  );
};

const PipelineSettings = ({ pipelines }: { pipelines: CrmPipeline[] }) => {
  const [chosen, setChosen] = useState<CrmPipeline>();
  // A new one is there before the list has reloaded: a stage that is added at once belongs to it.
  const selected = pipelines.find(({ id }) => id === chosen?.id) ?? chosen ?? pipelines[0];
  const form = useSchemaForm(
    crmPipelineInputSchema,
    { name: "" },
    {
      latest: undefined,
      submit: crmApi.createPipeline,
      success: "Pipeline créé.",
      failure: "Création impossible.",
      invalidates: [["crm"]],
      onSuccess: (list) => {
        form.reset();
        setChosen(list.at(-1));
      },
    },
  );

  return (
    <div className="@container">
      <div className="grid @3xl:grid-cols-[3fr_2fr] items-start gap-4">
        <div className="card col-span-full grid @3xl:grid-cols-[3fr_2fr] gap-x-8 gap-y-4">
          <Form form={form} aria-label="Création d’un pipeline" className="flex flex-wrap items-start gap-2">
            <div className="min-w-0 flex-1 basis-56">
              <TextField
                form={form}
                name="name"
                label="Nouveau pipeline"
                placeholder="Ex. Maintenance"
                maxLength={100}
                required
              />
            </div>
            <Button type="submit" icon={Plus} busy={form.isSending} className="@lg:mt-6">
              Ajouter un pipeline
            </Button>
          </Form>
          <Select
            mode="label"
            label="Modifier le pipeline"
            options={pipelines.map(({ id, name }) => ({ value: id, label: name }))}
            value={selected?.id}
            onChange={(value) => setChosen(pipelines.find(({ id }) => id === Number(value)))}
          />
        </div>
        {/* The answer replaces them by those of the new pipeline, with what is typed there. */}
        <fieldset disabled={form.isSending} className="contents">
          {selected && <CrmPipelineStagesEditor key={selected.id} pipeline={selected} />}
        </fieldset>
      </div>
    </div>
  );
};

export default CrmPipelinesPage;
