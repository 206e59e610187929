/*
 * Holds the columns and small cells that configuration tables can share. What differs between
 * tables comes in as arguments: a key and a header for the name, a function from row to texts for
 * the rules. The state column needs neither and is a plain constant.
 */
import { DottedFacts } from "@/ui/DottedFacts";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { FtTableColumn } from "@/ui/table/FtTable";

export const yesOrNo = (flag: boolean) => (flag ? "oui" : "non");

/**
 * Only an explicit `false` is inactive: a row without the flag gets "Actif".
 */
export const ActiveBadge = ({ active }: { active?: boolean }) =>
  active === false ? <StatusBadge>Inactif</StatusBadge> : <StatusBadge tone="good">Actif</StatusBadge>;

export const nameColumn = (key: string, header: string): FtTableColumn<{ name: string; description: string }> => ({
  key,
  header,
  headerClassName: "w-1/5",
  // An empty description leaves no paragraph behind, since React renders nothing for an empty
  // string.
  render: ({ name, description }) => (
    <div className="wrap-anywhere">
      {name}
      {description && <p className="line-clamp-2 font-normal text-muted text-sm">{description}</p>}
    </div>
  ),
});

export const rulesColumn = <Row,>(rulesOf: (row: Row) => string[]): FtTableColumn<Row> => ({
  key: "rules",
  header: "Paramètres de gestion",
  label: "",
  fullWidth: true,
  render: (row) => (
    <p className="text-muted text-sm/4.5">
      <DottedFacts facts={rulesOf(row)} />
    </p>
  ),
});

export const stateColumn: FtTableColumn<{ active?: boolean }> = {
  key: "state",
  header: "État",
  render: ({ active }) => <ActiveBadge active={active} />,
};
