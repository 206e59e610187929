import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import type { RecordId } from "@platform/core/store";
import { parseInput } from "@/core/records/inputs";
import {
  type AccountingChartModel,
  type AccountingChartModelDefinition,
  type ChartModelAccount,
  chartModelCopySchema,
  chartModelDefinitionSchema,
  chartModelVersionSchema,
} from "@/modules/comptabilite/records/chartModel";
import { addModelAccount } from "../books/accounts";
import { chartModels, type StoredChartModel } from "../books/collections";
import { mayConfigure, mayRead } from "../scopes";
import { invalidAt, parseDefinition } from "./parseDefinition";

const path = "/api/comptabilite/chart-models";

export const chartModelRoutes: Area = ({ get, post, put }) => {
  get(path, mayRead, ({ own }) => own(chartModels).all().map(toChartModel));
  get(`${path}/:id/export`, mayRead, ({ own, params }) => toDefinition(requireModel(own, params.id)));

  post(path, mayConfigure, ({ own, body }) => addModel(own, body));

  put(`${path}/:id`, mayConfigure, ({ own, params, body }) => {
    const { chartModelId } = requireOwnModel(own, params.id);
    return toChartModel(own(chartModels).change(chartModelId, readDefinition(own, body, chartModelId)));
  });

  post(`${path}/:id/copy`, mayConfigure, ({ own, params, body }) => {
    const source = requireModel(own, params.id);
    const { code, name, version, description } = parseInput(chartModelCopySchema, body);
    return addModel(own, {
      ...source,
      code: code.trim() || `${source.code}-COPIE`,
      name: name.trim() || `${source.name} (copie)`,
      version: version.trim() || source.version,
      description: description.trim() || source.description,
      active: true,
    });
  });

  post(`${path}/:id/versions`, mayConfigure, ({ own, params, body }) => {
    const source = requireModel(own, params.id);
    const { version, description } = parseInput(chartModelVersionSchema, body);
    if (!version.trim()) throw invalidField("version", "Indiquez la nouvelle version du modèle.");
    return addModel(own, { ...source, version, description: description.trim() || source.description, active: true });
  });

  post(`${path}/:id/archive`, mayConfigure, ({ own, params }) =>
    toChartModel(own(chartModels).change(requireOwnModel(own, params.id).chartModelId, { active: false })),
  );

  // Only adds: an account that the workspace has already keeps its name, its nature and its entries.
  post(`${path}/:id/apply`, mayConfigure, ({ own, params }) => {
    const model = requireModel(own, params.id);
    if (!model.active) throw new Refusal(409, "invalidState", "Un modèle archivé ne peut pas être appliqué.");
    for (const account of parentsFirst(model.accounts)) addModelAccount(own, model.chartModelId, account);
    return toChartModel(model);
  });
};

const requireModel = (own: Own, id: RecordId) => own(chartModels).require(id, "Ce modèle comptable n’existe pas.");

const requireOwnModel = (own: Own, id: RecordId) => {
  const model = requireModel(own, id);
  if (model.systemModel)
    throw new Refusal(409, "invalidState", "Un modèle système ne peut être ni modifié ni archivé : copiez-le.");
  return model;
};

const addModel = (own: Own, input: unknown) =>
  toChartModel(own(chartModels).add({ ...readDefinition(own, input), systemModel: false }));

/** A definition that can be applied, under a code and version that no model but `chartModelId` has. */
const readDefinition = (own: Own, input: unknown, chartModelId?: number) => {
  const definition = parseDefinition(chartModelDefinitionSchema, input);
  const { code, version, accounts } = definition;
  const codes = new Set<string>();
  for (const [index, account] of accounts.entries()) {
    if (codes.has(account.code))
      throw invalidAt(`accounts.${index}.code`, `Le compte ${account.code} figure deux fois dans le modèle.`);
    codes.add(account.code);
  }
  const placed = new Set(parentsFirst(accounts));
  const orphan = accounts.findIndex((account) => !placed.has(account));
  if (orphan >= 0)
    throw invalidAt(`accounts.${orphan}.parentCode`, "Un compte parent est absent du modèle, ou dépend de lui-même.");

  const namesake = own(chartModels).find({ code, version });
  if (namesake && namesake.chartModelId !== chartModelId)
    throw invalidField("version", `Le modèle ${code} — ${version} existe déjà : changez son code ou sa version.`);
  return definition;
};

/** Level by level from the top. An account whose parents don’t lead there is left out. */
const parentsFirst = (accounts: readonly ChartModelAccount[]) => {
  const childrenOf = (code: string | null) => accounts.filter(({ parentCode }) => parentCode === code);
  const ordered = childrenOf(null);
  for (const { code } of ordered) ordered.push(...childrenOf(code));
  return ordered;
};

const toDefinition = ({
  espaceId,
  chartModelId,
  systemModel,
  ...definition
}: StoredChartModel): AccountingChartModelDefinition => definition;

const toChartModel = ({
  espaceId,
  description,
  metadata,
  accounts,
  ...model
}: StoredChartModel): AccountingChartModel => ({ ...model, accountCount: accounts.length });
