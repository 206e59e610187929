import { useId, useState } from "react";
import * as v from "valibot";
import type { JsonObject } from "@/core/records/json";
import { saveFile } from "@/core/shell/saveFile";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { Field } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import { Select } from "@/ui/inputs/Select";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { showToast } from "@/ui/toasts/showToast";
import { accountingApi } from "../accountingApi";
import { type AccountingChartModel, chartModelCopySchema, chartModelVersionSchema } from "../records/chartModel";
import { JsonField } from "./JsonField";
import { parseJsonObject, toJsonText } from "./jsonText";
import { ChartModelsTable } from "./SettingsTables";
import type { SettingsRunner } from "./useSettingsRunner";

export const toChartModelOption = ({ chartModelId, code, version }: AccountingChartModel) => ({
  value: chartModelId,
  label: `${code} — ${version}`,
});

/** A version may be called “2026/2027”, which no file can. */
const saveJsonFile = (name: string, value: unknown) =>
  saveFile(new Blob([toJsonText(value)], { type: "application/json" }), name.replace(/[\\/:*?"<>|\p{Cc}]/gu, "-"));

const noModel = "Sélectionnez un modèle comptable.";

/** The selected model, and the kinds of action around it. */
const useModelSelection = (runner: SettingsRunner) => {
  const [modelId, select] = useState<number | null>(null);
  return {
    modelId,
    select,
    /** For a button: refuses the action while no model is selected. */
    withModel: (action: (modelId: number) => unknown) =>
      modelId === null ? showToast("error", noModel) : action(modelId),
    /** For a form, which shows the refusal. */
    requireModel: () => {
      if (modelId === null) throw new Error(noModel);
      return modelId;
    },
    /** Adds a model, which becomes the selected one. Two can’t have the same code and version. */
    add: (name: string, success: string, readModel: () => JsonObject | Promise<JsonObject>) =>
      runner.run({
        name,
        success,
        reloads: "chartModels",
        perform: async () =>
          select((await accountingApi.createChartModel(await readModel(), crypto.randomUUID())).chartModelId),
      }),
  };
};

type ModelTools = { selection: ReturnType<typeof useModelSelection>; runner: SettingsRunner };

type ChartModelsSectionProps = { chartModels: AccountingChartModel[] | undefined; runner: SettingsRunner };

export const ChartModelsSection = ({ chartModels, runner }: ChartModelsSectionProps) => {
  const selection = useModelSelection(runner);
  const fileId = useId();

  const importFile = (file: File) =>
    selection.add("importModel", "Modèle importé.", async () =>
      parseJsonObject(await file.text(), "Le modèle importé doit être un objet JSON."),
    );

  return (
    <section aria-label="Modèles de plan" className="flex flex-col gap-3">
      <SectionHeader mode="card" titre="Modèles de plan" infos="">
        <div className="grid @3xl:grid-cols-2 grid-cols-1 gap-x-6 gap-y-3">
          <Select
            mode="label"
            label="Modèle administré"
            placeholder="Sélectionner"
            options={chartModels?.map(toChartModelOption)}
            value={selection.modelId}
            onChange={(id) => selection.select(id ? Number(id) : null)}
          />
          <div className="@3xl:row-span-2">
            <FileDropZone
              id={fileId}
              label="Importer un modèle JSON"
              accept={{ "application/json": [".json"] }}
              showIcon={false}
              onFile={importFile}
            />
          </div>
          <ModelButtons
            selection={selection}
            runner={runner}
            model={chartModels?.find(({ chartModelId }) => chartModelId === selection.modelId)}
          />
        </div>
        <div className="grid @3xl:grid-cols-2 grid-cols-1 gap-x-6 gap-y-4 border-line border-y py-4">
          <CopyForm selection={selection} runner={runner} />
          <VersionForm selection={selection} runner={runner} />
        </div>
        <ModelEditor selection={selection} runner={runner} />
      </SectionHeader>
      <ChartModelsTable chartModels={chartModels} />
    </section>
  );
};

type ModelButtonsProps = ModelTools & { model: AccountingChartModel | undefined };

const ModelButtons = ({ selection: { withModel, select }, runner, model }: ModelButtonsProps) => {
  const apply = (modelId: number) =>
    runner.run({
      name: "applyModel",
      perform: () => accountingApi.applyChartModel(modelId),
      success: "Modèle appliqué : ses comptes figurent dans votre plan comptable.",
    });
  const exportModel = useAction(
    async (modelId: number) => {
      const model = await accountingApi.chartModelExport(modelId);
      await saveJsonFile(`${model.code}-${model.version}.json`, model);
    },
    { failure: "Export du modèle impossible." },
  );
  const archive = (modelId: number) =>
    runner.run({
      name: "archiveModel",
      perform: () => accountingApi.archiveChartModel(modelId).then(() => select(null)),
      success: "Modèle archivé.",
      reloads: "chartModels",
    });

  return (
    <div className="flex flex-wrap items-start gap-2">
      <Button disabled={model?.active === false} onClick={() => withModel(apply)}>
        Appliquer
      </Button>
      <Button onClick={() => withModel(exportModel.run)}>Exporter</Button>
      <Button className="text-danger" disabled={model?.systemModel} onClick={() => withModel(archive)}>
        Archiver
      </Button>
    </div>
  );
};

const CopyForm = ({ selection: { requireModel, select }, runner }: ModelTools) => {
  const form = useSchemaForm(
    chartModelCopySchema,
    { code: "", name: "", version: "", description: "" },
    {
      latest: undefined,
      submit: async (copy, creationId) => {
        const id = requireModel();
        return runner.watch(() => accountingApi.copyChartModel(id, copy, creationId));
      },
      success: "Modèle copié.",
      invalidates: [["comptabilite", "chartModels"]],
      onSuccess: ({ chartModelId }): void => {
        select(chartModelId);
        form.reset();
      },
    },
  );
  return (
    <Form form={form} aria-label="Copie du modèle" className="grid @xs:grid-cols-2 grid-cols-1 gap-3">
      <TextField form={form} name="code" label="Nouveau code" />
      <TextField form={form} name="name" label="Nouveau nom" />
      <TextField form={form} name="version" label="Version" />
      <TextField form={form} name="description" label="Description" />
      <Button type="submit" busy={form.isSending} className="col-span-full justify-self-start">
        Copier le modèle
      </Button>
    </Form>
  );
};

const VersionForm = ({ selection: { requireModel, select }, runner }: ModelTools) => {
  const form = useSchemaForm(
    chartModelVersionSchema,
    { version: "", description: "" },
    {
      latest: undefined,
      submit: async (version, creationId) => {
        const id = requireModel();
        return runner.watch(() => accountingApi.versionChartModel(id, version, creationId));
      },
      success: "Version du modèle créée.",
      invalidates: [["comptabilite", "chartModels"]],
      onSuccess: ({ chartModelId }): void => {
        select(chartModelId);
        form.reset();
      },
    },
  );
  return (
    <Form form={form} aria-label="Versionnement du modèle">
      <TextField form={form} name="version" label="Nouvelle version" />
      <TextField form={form} name="description" label="Description de version" />
      <Button type="submit" busy={form.isSending} className="self-start">
        Créer la version
      </Button>
    </Form>
  );
};

const loadDefinition = async (modelId: number) => {
  const { code, name, standard, version, description, active, accounts, metadata } =
    await accountingApi.chartModelExport(modelId);
  return { text: toJsonText({ code, name, standard, version, description, active, accounts, metadata }) };
};

const readDefinition = (text: string) => parseJsonObject(text, "Le modèle doit être un objet JSON.");

const ModelEditor = ({ selection: { modelId, withModel, requireModel, add }, runner }: ModelTools) => {
  /** The model whose definition was loaded or saved here. */
  const [editedId, setEditedId] = useState<number | null>(null);
  const form = useSchemaForm(
    v.object({ text: v.string() }),
    { text: "" },
    {
      submit: async ({ text }) => {
        const id = requireModel();
        await runner.watch(() => accountingApi.updateChartModel(id, readDefinition(text)));
        return id;
      },
      // Any definition can be written over the selected model, but only its own can have changed since.
      latest: modelId !== null && modelId === editedId ? () => loadDefinition(modelId) : undefined,
      success: "Modèle enregistré.",
      invalidates: [["comptabilite", "chartModels"]],
      onSuccess: (id) => load(id),
    },
  );

  const load = (id: number) =>
    runner.run({
      name: "loadModel",
      perform: async () => {
        form.reset(await loadDefinition(id));
        setEditedId(id);
      },
    });
  const create = async () => {
    const { text } = form.getValues();
    if (await add("createModel", "Modèle créé.", () => readDefinition(text))) form.reset({ text });
  };

  return (
    <Form form={form} aria-label="Définition du modèle">
      <Field form={form} name="text">
        {(field) => (
          <JsonField
            label="Définition modifiable du modèle"
            placeholder="Chargez un modèle dans l’éditeur pour partir de sa définition."
            rows={16}
            {...field}
          />
        )}
      </Field>
      <div className="flex flex-wrap gap-2">
        <Button onClick={() => withModel(load)}>Charger dans l’éditeur</Button>
        <Button onClick={create}>Créer depuis l’éditeur</Button>
        <Button type="submit" busy={form.isSending}>
          Enregistrer le modèle
        </Button>
      </div>
    </Form>
  );
};
