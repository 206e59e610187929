/*
 * Builds the menu of a configuration row around a single switching action. The hook is called once
 * per list and returns a function that is called per row. The caller supplies the two writes and
 * the wording.
 */
import { useMay } from "@/core/workspace/useMay";
import { useAction } from "@/ui/data/useAction";
import type { MenuModalItem } from "@/ui/menu/MenuModal";

type Switchable = { id: number; name: string; active?: boolean };

type RowActionsOptions<Row> = {
  onEdit: (row: Row) => void;
  deactivate: (id: number) => Promise<unknown>;
  reactivate: (id: number) => Promise<unknown>;
  question: (name: string) => string;
  deactivated: string;
  reactivated: string;
  failure: string;
};

/**
 * A missing flag counts as active, as it does in the badge and the state filter.
 */
const isActive = ({ active }: Switchable) => active !== false;

/** Gives the menu items that edit a type or a category, and switch it off or on again. None for a reader. */
export const useRowActions = <Row extends Switchable>(options: RowActionsOptions<Row>) => {
  const { onEdit, deactivate, reactivate, question, deactivated, reactivated, failure } = options;
  const may = useMay();
  // One action serves the whole list, so while one row is being switched the items of the others
  // are disabled too.
  const toggle = useAction((row: Row) => (isActive(row) ? deactivate(row.id) : reactivate(row.id)), {
    // Only switching off has a question to confirm; an inactive row gives none.
    confirm: (row) =>
      isActive(row) ? { title: question(row.name), confirmButtonText: "Désactiver", danger: true } : null,
    // The row still has the state it had before the write, so an active one here has just been
    // deactivated.
    success: (_, row) => (isActive(row) ? deactivated : reactivated),
    failure,
    invalidates: [["assets"]],
  });

  return (row: Row): MenuModalItem[] => {
    if (!may("assets.update")) return [];
    return [
      { key: "edit", label: "Modifier", disabled: toggle.isPending, onClick: () => onEdit(row) },
      {
        key: "toggle",
        label: isActive(row) ? "Désactiver" : "Réactiver",
        danger: isActive(row),
        disabled: toggle.isPending,
        onClick: () => toggle.run(row),
      },
    ];
  };
};
