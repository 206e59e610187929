import { Trash2 } from "lucide-react";
import { useRef } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Input } from "@/ui/inputs/Input";
import { type CvStepFormProps, textOf } from "../cvStepData";
import { RichTextField } from "../RichTextField";
import { AddItemButton, removeRow } from "./AddItemButton";
import { type ListItem, recordOf, useListEditor } from "./listItems";

// `randomUUID` exists on secure origins only.
const newCustomSectionId = () =>
  crypto.randomUUID?.() ?? `custom-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;

const completeSection = (stored: unknown) => {
  const section = recordOf(stored);
  return { titre: "", contenu: "", ...section, id: textOf(section.id) ? section.id : newCustomSectionId() };
};

export const CvCustomSectionsForm = (props: CvStepFormProps) => {
  const list = useListEditor(props);
  const rows = useRef<HTMLDivElement>(null);
  return (
    <>
      {!list.isSingleItem && (
        <AddItemButton
          label="Créer une section personnalisée"
          rows={rows}
          onAdd={() => list.add(completeSection({}))}
        />
      )}
      <div ref={rows} className="grid grid-cols-1 gap-4">
        {list.positions.map((position) => {
          const { titre, contenu } = recordOf(list.items[position]);
          const title = list.positions.length > 1 ? `Section personnalisée ${position + 1}` : "Section personnalisée";
          const change = (fields: ListItem) =>
            list.change(position, (stored) => ({ ...completeSection(stored), ...fields }));
          return (
            <fieldset
              key={list.keyOf(position)}
              aria-label={title}
              className="grid grid-cols-1 gap-3 border-line not-first-of-type:border-t not-first-of-type:pt-2"
            >
              <div className="flex min-h-11 items-center justify-between gap-2 font-semibold">
                {title}
                {position < list.items.length && (
                  <BoutonIcon
                    icon={Trash2}
                    danger
                    aria-label={`Supprimer ${title}`}
                    onClick={() => removeRow(rows, () => list.remove(position))}
                  />
                )}
              </div>
              <Input
                mode="label"
                label="Titre de section"
                value={textOf(titre)}
                onChange={({ target }) => change({ titre: target.value })}
              />
              <RichTextField
                label="Contenu"
                value={textOf(contenu)}
                placeholder="Décrivez cette section"
                minHeight={140}
                onChange={(html) => change({ contenu: html })}
              />
            </fieldset>
          );
        })}
      </div>
    </>
  );
};
