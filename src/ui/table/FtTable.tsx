import type { ReactNode } from "react";
import { describeActions } from "../buttons/describeActions";
import { keepPressesInside } from "../buttons/keepPressesInside";
import { openOnClick } from "../buttons/openOnClick";
import { isPlaceholder } from "./isPlaceholder";
import { useIncrementalRows } from "./useIncrementalRows";
import "./FtTable.css";

export type FtTableColumn<Row> = {
  /** "action" or "actions" marks the column of the row's buttons, like `isAction`. */
  key: string;
  header: ReactNode;
  /** The cell's caption in a card, by default the header's text; "" for a value that explains itself. */
  label?: string;
  render: (row: Row, index: number) => ReactNode;
  headerClassName?: string;
  /** In a card, takes a line of its own. */
  fullWidth?: boolean;
  /** In a card, takes the rest of the status's line, however short or long it is. */
  fillsLine?: boolean;
  isAction?: boolean;
  /** In a card, joins the first line: the record’s name, where the first column is only a badge. */
  isName?: boolean;
  /** For a first column that names nothing: in a card it stands among the details, under the `isName` column. */
  isDetail?: boolean;
  /** Amounts and counts: aligned to the right. */
  isNumber?: boolean;
  /** In a card, stands beside the name. By default the last `isNumber` column does. */
  isKeyFigure?: boolean;
  /** A card leaves it out. */
  isTableOnly?: boolean;
  /** Needs the width of two columns: the rows turn into cards sooner. */
  isWide?: boolean;
};

type FtTableProps<Row> = {
  rows: readonly Row[];
  /** The first one names the record. With `onRowClick` it becomes a button, so it must hold no control. */
  columns: readonly FtTableColumn<Row>[];
  getRowKey: (row: Row, index: number) => string | number;
  /** Replaces what the action column renders. */
  renderRowActions?: (row: Row, index: number) => ReactNode;
  onRowClick?: (row: Row, index: number) => void;
  /** With `onRowClick`: whether this row opens. By default each one does. */
  canOpenRow?: (row: Row) => boolean;
  className?: string;
};

/**
 * A table where there is room for one, and a compact card for each row where there isn't: on a phone, in a dialog, in a
 * narrow pane. Rows are rendered as they near the screen.
 */
export const FtTable = <Row,>({
  rows,
  columns,
  getRowKey,
  renderRowActions,
  onRowClick,
  canOpenRow = () => true,
  className = "",
}: FtTableProps<Row>) => {
  const { renderedRows, sentinel } = useIncrementalRows(rows);
  const cells = columns.filter((column) => !isActionColumn(column));
  const actions = columns.find(isActionColumn);
  const renderActions = actions && (renderRowActions ?? actions.render);
  const nameColumn = cells.find(({ isName }) => isName) ?? cells[0];
  const keyFigure = findKeyFigure(cells.slice(1));
  const columnCount = cells.length + cells.filter(({ isWide }) => isWide).length;

  return (
    // The container query of FtTable.css reads the number of columns from this font size.
    <div className="ft-table-frame" style={{ fontSize: `${Math.max(6, columnCount)}rem` }}>
      <table className={`ft-table ${className}`} aria-rowcount={rows.length + 1}>
        <thead>
          <tr>
            {cells.map(({ key, header, headerClassName = "", isNumber }) => (
              <th
                key={key}
                scope="col"
                className={`${isNumber ? "text-right" : ""} ${isShortText(header) ? "ft-table-cell--short" : ""} ${headerClassName}`}
              >
                {header}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {renderedRows.map((row, index) => {
            const open = onRowClick && canOpenRow(row) ? () => onRowClick(row, index) : undefined;
            return (
              <tr
                ref={(element) => describeActions(element)}
                key={getRowKey(row, index)}
                className={open && "ft-table-row-clickable"}
                {...(open && openOnClick(open))}
              >
                {cells.map((column, position) => (
                  <Cell
                    key={column.key}
                    column={column}
                    isKeyFigure={column === keyFigure}
                    isRecordName={column === nameColumn}
                    onOpen={position === 0 ? open : undefined}
                  >
                    {column.render(row, index)}
                  </Cell>
                ))}
                {renderActions && <ActionsCell>{renderActions(row, index)}</ActionsCell>}
              </tr>
            );
          })}
        </tbody>
      </table>
      {sentinel}
    </div>
  );
};

type CellProps<Row> = {
  column: FtTableColumn<Row>;
  isKeyFigure: boolean;
  isRecordName: boolean;
  onOpen?: () => void;
  children: ReactNode;
};

const Cell = <Row,>({ column, isKeyFigure, isRecordName, onOpen, children }: CellProps<Row>) => {
  const classes = [
    column.fullWidth && "ft-table-cell--full-width",
    column.fillsLine && "ft-table-cell--fills-line",
    column.isName && "ft-table-cell--name",
    column.isDetail && "ft-table-cell--detail",
    column.isNumber && "ft-table-cell--number",
    isShortText(children) && "ft-table-cell--short",
    isKeyFigure && "ft-table-cell--key-figure",
    column.isTableOnly && "ft-table-only",
  ];
  return (
    <td
      data-label={captionOf(column)}
      data-record-name={isRecordName || undefined}
      data-empty={isPlaceholder(children) || undefined}
      className={classes.filter(Boolean).join(" ") || undefined}
    >
      {onOpen ? (
        <button type="button" className="ft-table-title-button" onClick={onOpen}>
          {children}
        </button>
      ) : (
        children
      )}
    </td>
  );
};

const ActionsCell = ({ children }: { children: ReactNode }) => (
  <td
    data-label=""
    data-empty={isPlaceholder(children) || undefined}
    className="ft-table-actions-cell"
    {...keepPressesInside}
  >
    {children}
  </td>
);

/** A reference, a date, a word or two: beside a long text, the browser would take width from it too, and break it. */
const isShortText = (content: ReactNode) => typeof content === "string" && content.length <= 15;

const isActionColumn = <Row,>({ key, isAction }: FtTableColumn<Row>) =>
  isAction || ["action", "actions"].includes(key.toLowerCase());

const findKeyFigure = <Row,>(columns: readonly FtTableColumn<Row>[]) =>
  columns.find(({ isKeyFigure }) => isKeyFigure) ??
  columns.findLast(({ isNumber, isKeyFigure }) => isNumber && isKeyFigure !== false);

const captionOf = <Row,>({ label, header }: FtTableColumn<Row>) =>
  label ?? (typeof header === "string" || typeof header === "number" ? String(header) : "");
