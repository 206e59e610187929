import type { ReactNode } from "react";
import { keepPressesInside } from "../buttons/keepPressesInside";
import { pressToOpen } from "../buttons/pressToOpen";
import "./FtTable.css";

export type FtTableColumn<Row> = {
  /** "action" or "actions" marks the column of the row's buttons, like `isAction`. */
  key: string;
  header: ReactNode;
  /** What names the cell on a narrow screen, when the heading is no text. */
  label?: string;
  render: (row: Row, index: number) => ReactNode;
  headerClassName?: string;
  fullWidth?: boolean;
  isAction?: boolean;
  /** Amounts and counts: to the right, so that their digits stand under each other. */
  isNumber?: boolean;
  /** Holds words too long for one column’s room: the rows become cards where there isn’t room for two. */
  isWide?: boolean;
};

type FtTableProps<Row> = {
  rows: readonly Row[];
  columns: readonly FtTableColumn<Row>[];
  getRowKey: (row: Row, index: number) => string | number;
  /** Takes the place of what the action column renders. */
  renderRowActions?: (row: Row, index: number) => ReactNode;
  onRowClick?: (row: Row, index: number) => void;
  className?: string;
};

const isActionColumn = <Row,>({ key, isAction }: FtTableColumn<Row>) =>
  isAction || ["action", "actions"].includes(key.toLowerCase());

const captionOf = <Row,>({ label, header }: FtTableColumn<Row>) =>
  label ?? (typeof header === "string" || typeof header === "number" ? String(header) : "");

const cellClassName = <Row,>({ fullWidth, isNumber }: FtTableColumn<Row>) =>
  [fullWidth && "ft-table-cell--full-width", isNumber && "ft-table-cell--number"].filter(Boolean).join(" ") ||
  undefined;

/**
 * A table where there is room for one, and a card for each row where there isn't: on a phone, in a dialog, in a narrow
 * pane.
 */
export const FtTable = <Row,>({
  rows,
  columns,
  getRowKey,
  renderRowActions,
  onRowClick,
  className = "",
}: FtTableProps<Row>) => {
  const cells = columns.filter((column) => !isActionColumn(column));
  const actions = columns.find(isActionColumn);
  const room = cells.length + cells.filter(({ isWide }) => isWide).length;
  const renderActions = actions && (renderRowActions ?? actions.render);
  return (
    // The font size tells the style sheet how many columns want room.
    <div className="ft-table-frame" style={{ fontSize: `${Math.max(6, room)}rem` }}>
      <table className={`ft-table ${className}`}>
        <thead>
          <tr>
            {cells.map(({ key, header, headerClassName = "", isNumber }) => (
              <th key={key} scope="col" className={`${isNumber ? "text-right" : ""} ${headerClassName}`}>
                {header}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map((row, index) => (
            <tr
              key={getRowKey(row, index)}
              className={onRowClick && "ft-table-row-clickable"}
              {...(onRowClick && pressToOpen(() => onRowClick(row, index)))}
            >
              {cells.map((column) => (
                <td key={column.key} data-label={captionOf(column)} className={cellClassName(column)}>
                  {column.render(row, index)}
                </td>
              ))}
              {renderActions && (
                <td data-label="" className="ft-table-actions-cell" {...keepPressesInside}>
                  {renderActions(row, index)}
                </td>
              )}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
};
