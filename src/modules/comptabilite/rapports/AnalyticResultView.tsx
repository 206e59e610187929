/*
 * Splits the result by analytic dimension: overall totals first, then a titled table for each
 * dimension. Without dimensions, it shows an explanation in place of both. It computes nothing;
 * the totals and rows come with the report.
 */
import { Split } from "lucide-react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { formatFigure } from "../frame/formatFigure";
import type { AnalyticResult, AnalyticResultRow } from "../records/report";
import { figureOrDash, ResultTotals } from "./reportParts";

const columns: FtTableColumn<AnalyticResultRow>[] = [
  { key: "name", header: "Valeur", render: ({ name }) => name },
  { key: "revenue", header: "Produits", isNumber: true, render: ({ revenue }) => figureOrDash(revenue) },
  { key: "expenses", header: "Charges", isNumber: true, render: ({ expenses }) => figureOrDash(expenses) },
  { key: "result", header: "Résultat", isNumber: true, render: ({ result }) => formatFigure(result) },
];

/**
 * A row without an analytic value has a `null` id and gets the key "rest". That key is unique as
 * long as a dimension has at most one such row.
 */
export const AnalyticResultView = ({ dimensions, total }: AnalyticResult) =>
  dimensions.length === 0 ? (
    <EmptyState
      icon={Split}
      titre="Aucun axe analytique"
      text="Ce rapport répartit le résultat selon les axes sur lesquels vos écritures sont ventilées."
    />
  ) : (
    <>
      <ResultTotals {...total} />
      {dimensions.map(({ dimensionId, name, rows }) => (
        <SectionHeader key={dimensionId} titre={name} infos="">
          <FtTable rows={rows} columns={columns} getRowKey={({ analyticValueId }) => analyticValueId ?? "rest"} />
        </SectionHeader>
      ))}
    </>
  );
