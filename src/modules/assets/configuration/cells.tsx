import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { FtTableColumn } from "@/ui/table/FtTable";

export const yesOrNo = (flag: boolean) => (flag ? "oui" : "non");

export const ActiveBadge = ({ active }: { active?: boolean }) =>
  active === false ? <StatusBadge>Inactif</StatusBadge> : <StatusBadge tone="good">Actif</StatusBadge>;

export const nameColumn = (key: string, header: string): FtTableColumn<{ name: string; description: string }> => ({
  key,
  header,
  headerClassName: "w-1/5",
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
  // A line breaks between two rules, never inside one, and the dot before its first rule is clipped.
  render: (row) => (
    <ul className="flex flex-wrap gap-x-3 overflow-clip text-muted text-sm/4.5">
      {rulesOf(row).map((rule) => (
        <li
          key={rule}
          className="relative whitespace-nowrap before:absolute before:right-full before:w-3 before:text-center before:content-['·'/'']"
        >
          {rule}
        </li>
      ))}
    </ul>
  ),
});

export const stateColumn: FtTableColumn<{ active?: boolean }> = {
  key: "state",
  header: "État",
  render: ({ active }) => <ActiveBadge active={active} />,
};
