/*
 * Shows one row per tool with its allowed, denied and failed calls and its mean duration, or a
 * short text when there are none. The rows come ready counted from the parent. Tool names serve as
 * row keys, so a tool may appear only once in usage.
 */
import type { EspaceMcpView } from "@/core/records/mcp";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";

type ToolUsage = EspaceMcpView["usage"][number];

const columns: FtTableColumn<ToolUsage>[] = [
  { key: "outil", header: "Outil", render: ({ toolName }) => toolName },
  { key: "autorisees", header: "Autorisées", isNumber: true, isKeyFigure: false, render: ({ allowed }) => allowed },
  { key: "refusees", header: "Refusées", isNumber: true, isKeyFigure: false, render: ({ denied }) => denied },
  { key: "erreurs", header: "Erreurs", isNumber: true, isKeyFigure: false, render: ({ errors }) => errors },
  {
    key: "duree",
    header: "Durée moyenne",
    isNumber: true,
    isKeyFigure: false,
    // Only null gives a dash; a mean of 0 is still shown as "0 ms".
    render: ({ averageMs }) => (averageMs === null ? "—" : `${averageMs} ms`),
  },
];

/** What assistants have read in the workspace lately, tool by tool. */
export const EspaceMcpUsage = ({ usage }: { usage: ToolUsage[] }) => (
  <>
    <h3 className="font-semibold">Activité des dernières 24 heures</h3>
    {usage.length === 0 ? (
      <p className="text-muted">Aucune lecture enregistrée.</p>
    ) : (
      <FtTable rows={usage} columns={columns} getRowKey={({ toolName }) => toolName} className="tabular-nums" />
    )}
  </>
);
