import { Trash2 } from "lucide-react";
import { type KeyboardEvent, useRef } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Input } from "@/ui/inputs/Input";
import { type CvStepFormProps, textOf } from "../cvStepData";
import { CvSectionSuggestions } from "../suggestions/CvSectionSuggestions";
import { AddItemButton, addAndFocusRow, removeRow } from "./AddItemButton";
import { listEditor, useTextKeys } from "./listItems";

const tagTexts = {
  competences: { itemLabel: "Compétence", placeholder: "Ex : Gestion de caisse", addLabel: "Ajouter une compétence" },
  qualites: { itemLabel: "Qualité", placeholder: "Ex : Rigueur", addLabel: "Ajouter une qualité" },
  centreInterets: {
    itemLabel: "Centre d’intérêt",
    placeholder: "Ex : Randonnée",
    addLabel: "Ajouter un centre d’intérêt",
  },
};

/** One field for each entry, so that whatever is typed is saved without a further press. */
export const CvTagSectionForm = (props: CvStepFormProps & { step: keyof typeof tagTexts }) => {
  const { itemLabel, placeholder, addLabel } = tagTexts[props.step];
  const list = listEditor(props);
  const keys = useTextKeys(list.items);
  const rows = useRef<HTMLUListElement>(null);

  /** An empty field at the end is used again, rather than followed by another. */
  const addEntry = () => {
    if (textOf(list.items.at(-1)).trim()) list.add("");
  };

  const moveOnEnter = ({ key, nativeEvent }: KeyboardEvent, position: number) => {
    if (key !== "Enter" || nativeEvent.isComposing || list.isSingleItem) return;
    const nextField = rows.current?.querySelectorAll("input")[position + 1];
    if (nextField) nextField.focus();
    else addAndFocusRow(rows, addEntry);
  };

  return (
    <>
      <ul ref={rows} className="grid grid-cols-1 gap-3 @lg:grid-cols-2">
        {list.positions.map((position) => (
          <li key={keys[position]} className="flex items-end gap-1">
            <Input
              mode="label"
              label={`${itemLabel} ${position + 1}`}
              placeholder={placeholder}
              enterKeyHint="enter"
              value={textOf(list.items[position])}
              onChange={({ target }) => list.change(position, () => target.value)}
              onKeyDown={(event) => moveOnEnter(event, position)}
            />
            {position < list.items.length && (
              <BoutonIcon
                icon={Trash2}
                danger
                aria-label={`Supprimer ${itemLabel} ${position + 1}`}
                onClick={() => removeRow(rows, () => list.remove(position))}
              />
            )}
          </li>
        ))}
      </ul>
      {!list.isSingleItem && <AddItemButton label={addLabel} rows={rows} onAdd={addEntry} />}
      <CvSectionSuggestions {...props} />
    </>
  );
};
