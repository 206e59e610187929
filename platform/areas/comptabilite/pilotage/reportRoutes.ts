import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { dateRangeSchema } from "@/modules/comptabilite/records/period";
import { type ReportDefinition, reportDefinitionInputSchema } from "@/modules/comptabilite/records/report";
import { mayChange, mayCreate, mayRead } from "../scopes";
import { computeReport } from "./computeReport";
import {
  addReportDefinition,
  archiveReportDefinition,
  reportDefinitions,
  type StoredReportDefinition,
  versionReportDefinition,
} from "./reportDefinitions";

const notFound = "Ce rapport n’existe pas.";

const requireDefinition = (own: Own, id: string | undefined) => own(reportDefinitions).require(id, notFound);
const readDefinition = (body: unknown) => parseInput(reportDefinitionInputSchema, body);
const toDefinition = ({ espaceId, ...definition }: StoredReportDefinition): ReportDefinition => definition;

export const reportRoutes: Area = ({ get, post }) => {
  get("/api/comptabilite/report-definitions", mayRead, ({ own }) =>
    own(reportDefinitions).where({ status: "active" }).map(toDefinition),
  );

  post("/api/comptabilite/report-definitions", mayCreate, ({ own, body }) =>
    toDefinition(addReportDefinition(own, readDefinition(body))),
  );

  // The body is the copy as the person has adjusted it.
  post("/api/comptabilite/report-definitions/:id/copy", mayCreate, ({ own, params, body }) => {
    requireDefinition(own, params.id);
    return toDefinition(addReportDefinition(own, readDefinition(body)));
  });

  post("/api/comptabilite/report-definitions/:id/versions", mayChange, ({ own, params, body }) =>
    toDefinition(versionReportDefinition(own, requireDefinition(own, params.id), readDefinition(body))),
  );

  post("/api/comptabilite/report-definitions/:id/archive", mayChange, ({ own, params }) =>
    toDefinition(archiveReportDefinition(own, requireDefinition(own, params.id))),
  );

  get("/api/comptabilite/reports/:code", mayRead, ({ own, params, query }) => {
    const definition = orRefuse(own(reportDefinitions).find({ code: params.code, status: "active" }), notFound);
    return computeReport(own, definition, parseInput(dateRangeSchema, query));
  });
};
