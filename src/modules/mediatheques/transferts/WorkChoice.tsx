/*
 * Shows a computer's inventory as a searchable list of checkboxes. Only the search text is kept
 * here; the ticked keys belong to the caller, which receives a whole new list on each change. A
 * work that the search hides therefore stays ticked and still counts in the total below the list.
 */
import { useState } from "react";
import { searchRows } from "@/core/values/searchRows";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { Input } from "@/ui/inputs/Input";
import { useIncrementalRows } from "@/ui/table/useIncrementalRows";
import { entityTypeLabels, referenceKey } from "../records/catalogue";
import type { MediathequeDevice } from "../records/devices";
import { mostWorksPerTransfer } from "../records/transfers";

type WorkChoiceProps = {
  /**
   * Tells "no computer chosen" apart from "inventory not loaded yet", as data is undefined in both
   * cases.
   */
  hasComputer: boolean;
  device: { data: MediathequeDevice | undefined; error: unknown };
  /** In the order in which they were ticked. */
  chosenKeys: readonly string[];
  onChange: (keys: readonly string[]) => void;
};

/** The works of a computer, to tick those that a copy takes. */
export const WorkChoice = ({ hasComputer, device: { data, error }, chosenKeys, onChange }: WorkChoiceProps) => {
  const [search, setSearch] = useState("");
  // Used only while there is no data; an inventory that is already loaded stays visible beside the
  // error message.
  const loadingTitle = error ? "Inventaire indisponible" : "Chargement de l’inventaire";
  return (
    <div className="grid gap-3">
      <Input
        type="search"
        mode="label"
        label="Rechercher les œuvres de cet ordinateur"
        value={search}
        onChange={(event) => setSearch(event.target.value)}
      />
      <InlineAlert error={error} fallback="L’inventaire de cet ordinateur est inaccessible." />
      {data ? (
        <WorkCheckboxes
          works={searchRows(data.inventory, search, (work) => [work.titrePrincipal])}
          {...{ chosenKeys, onChange }}
        />
      ) : (
        <p className="text-muted">{hasComputer ? loadingTitle : "Sélectionnez un ordinateur"}</p>
      )}
      <p className="text-muted">
        {chosenKeys.length} œuvre(s) sélectionnée(s) · {mostWorksPerTransfer} maximum par transfert.
      </p>
    </div>
  );
};

type WorkCheckboxesProps = Pick<WorkChoiceProps, "chosenKeys" | "onChange"> & {
  works: readonly MediathequeDevice["inventory"][number][];
};

const WorkCheckboxes = ({ works, chosenKeys, onChange }: WorkCheckboxesProps) => {
  // Called before the early return, because hooks must run in the same order on every render.
  const { renderedRows, sentinel } = useIncrementalRows(works);
  if (works.length === 0) return <p className="text-muted">Aucun contenu confirmé ne correspond à cette recherche.</p>;
  return (
    <div className="scroll-hint max-h-72 rounded-card border border-line px-3 py-1">
      <div className="grid gap-x-4 sm:grid-cols-2">
        {renderedRows.map((work) => {
          const key = referenceKey(work);
          // Unticking removes the key and ticking adds it at the end: from [a, b], ticking c gives
          // [a, b, c], and unticking a then gives [b, c]. The maximum isn't enforced here; past
          // it, the panel disables its copy button.
          const isChosen = chosenKeys.includes(key);
          return (
            <Checkbox
              key={key}
              label={`${work.titrePrincipal} · ${entityTypeLabels[work.entityType]}`}
              value={isChosen}
              onChange={() => onChange(isChosen ? chosenKeys.filter((other) => other !== key) : [...chosenKeys, key])}
            />
          );
        })}
      </div>
      {sentinel}
    </div>
  );
};
