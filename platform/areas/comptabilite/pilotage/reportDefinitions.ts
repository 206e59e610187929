import { nextNumber } from "@platform/core/numbering";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import {
  accountPrefixesOf,
  type ReportDefinition,
  type ReportDefinitionInput,
  reportKinds,
} from "@/modules/comptabilite/records/report";
import { accounts } from "../books/collections";

export type StoredReportDefinition = ReportDefinition & { espaceId: number };
export const reportDefinitions = collection<StoredReportDefinition>()("accountingReportDefinitions", "definitionId");

export const addStandardReports = (own: Own) => {
  for (const { value: kind, label: name } of reportKinds) {
    const definition = { code: kind, name, kind, accountFilter: "" };
    own(reportDefinitions).add({ ...definition, version: 1, status: "active", systemDefinition: true });
  }
};

export const addReportDefinition = (own: Own, input: ReportDefinitionInput) =>
  addVersion(own, input, { code: nextNumber(own, "RAP"), version: 1 });

/** The new version takes the place of the previous one, which is kept as archived. */
export const versionReportDefinition = (own: Own, previous: StoredReportDefinition, input: ReportDefinitionInput) => {
  archiveReportDefinition(own, previous);
  return addVersion(own, input, { code: previous.code, version: previous.version + 1 });
};

export const archiveReportDefinition = (own: Own, definition: StoredReportDefinition) => {
  if (definition.systemDefinition)
    throw new Refusal(409, "invalidState", "Un rapport standard ne se modifie pas : faites-en une copie.");
  if (definition.status !== "active")
    throw new Refusal(409, "invalidState", "Ce rapport a déjà été archivé ou remplacé par une nouvelle version.");
  return own(reportDefinitions).change(definition.definitionId, { status: "archived" });
};

const addVersion = (own: Own, input: ReportDefinitionInput, identity: Pick<ReportDefinition, "code" | "version">) => {
  if (own(reportDefinitions).find({ name: input.name, status: "active" }))
    throw invalidField("name", "Un rapport porte déjà ce nom.");
  const prefixes = accountPrefixesOf(input.accountFilter);
  const unknown = prefixes.find((prefix) => !own(accounts).find(({ code }) => code.startsWith(prefix)));
  if (unknown) throw invalidField("accountFilter", `Aucun compte ne commence par « ${unknown} ».`);
  const definition = { ...input, ...identity, accountFilter: prefixes.join(", ") };
  return own(reportDefinitions).add({ ...definition, status: "active", systemDefinition: false });
};
