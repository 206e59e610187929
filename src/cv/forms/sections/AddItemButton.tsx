import { Plus } from "lucide-react";
import type { RefObject } from "react";
import { flushSync } from "react-dom";
import { Button } from "@/ui/buttons/Button";
import { CompleteFormHeaderActions } from "../../editor/CompleteFormHeaderActions";

type Rows = RefObject<HTMLElement | null>;

/** Adds a row and focuses its first field: on a phone it would otherwise appear out of sight. */
export const addAndFocusRow = (rows: Rows, add: () => void) => {
  flushSync(add);
  rows.current?.lastElementChild?.querySelector("input")?.focus();
};

/** Removes a row. Where that takes the focused button away, the focus goes on in the next row, or in the last one. */
export const removeRow = (rows: Rows, remove: () => void) => {
  const place = [...(rows.current?.children ?? [])].findIndex((row) => row.contains(document.activeElement));
  flushSync(remove);
  if (rows.current?.contains(document.activeElement)) return;
  const nextRow = rows.current?.children[place] ?? rows.current?.lastElementChild;
  (nextRow?.querySelector("button") ?? nextRow?.querySelector("input"))?.focus();
};

/** In the full form it moves to the header; elsewhere it stays where it is written. */
export const AddItemButton = ({ label, rows, onAdd }: { label: string; rows: Rows; onAdd: () => void }) => (
  <CompleteFormHeaderActions>
    <Button icon={Plus} className="justify-self-start" onClick={() => addAndFocusRow(rows, onAdd)}>
      {label}
    </Button>
  </CompleteFormHeaderActions>
);
