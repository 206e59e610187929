import { Trash2 } from "lucide-react";
import { useRef } from "react";
import { keepSignsWithWords } from "@/core/values/keepSignsWithWords";
import { joinFilled, languageLevelLabel } from "@/documents/model/cvText";
import type { CvLanguage } from "@/documents/records/cv";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Input } from "@/ui/inputs/Input";
import { useCvSelector } from "../../editing/contextCv";
import type { CvStepFormProps } from "../cvStepData";
import { AddItemButton, removeRow } from "./AddItemButton";
import { emptyCvLanguage, readLanguage, useListEditor } from "./listItems";
import { PlainSelect } from "./PlainSelect";

const modes = [
  { value: "level", label: "Par niveau" },
  { value: "text", label: "Par texte" },
];
const levels = [0, 1, 2, 3, 4, 5].map((value) => ({
  value,
  label: joinFilled([String(value), languageLevelLabel(value)], " · "),
}));

export const CvLanguagesForm = (props: CvStepFormProps) => {
  const list = useListEditor(props);
  const rows = useRef<HTMLDivElement>(null);
  const drawsLevels = useCvSelector(({ cv }) => cv?.render.languages.format === "graphic");
  return (
    <>
      <div ref={rows} className="grid grid-cols-1 divide-y divide-line">
        {list.positions.map((position) => {
          const { nom, niveau, mode, text } = readLanguage(list.items[position]);
          const change = (fields: Partial<CvLanguage>) =>
            list.change(position, (stored) => ({ ...readLanguage(stored), ...fields }));
          return (
            <fieldset
              key={list.keyOf(position)}
              aria-label={`Langue ${position + 1}`}
              className="flex items-start gap-1 py-3 first:pt-0 last:pb-0"
            >
              <div className="grid min-w-0 flex-1 grid-cols-2 gap-3 @lg:grid-cols-3">
                <div className="col-span-2 @lg:col-span-1">
                  <Input
                    mode="label"
                    label="Langue"
                    placeholder="Langue"
                    value={nom}
                    onChange={({ target }) => change({ nom: target.value })}
                  />
                </div>
                <PlainSelect
                  label="Affichage"
                  value={mode}
                  options={modes}
                  onChange={(next) => change({ mode: next === "text" ? "text" : "level" })}
                />
                {mode === "level" ? (
                  <PlainSelect
                    label="Niveau"
                    value={String(niveau)}
                    options={levels}
                    onChange={(next) => change({ niveau: Number(next) })}
                  />
                ) : (
                  <Input
                    mode="label"
                    label="Texte"
                    placeholder="Texte personnalisé"
                    value={text}
                    onChange={({ target }) => change({ text: target.value })}
                  />
                )}
                {mode === "text" && niveau > 0 && drawsLevels && (
                  <p className="col-span-full text-muted text-sm">
                    {keepSignsWithWords(
                      "Ce CV peut dessiner le niveau à la place de ce texte. Pour l’afficher : « Styles », « Formats », puis « Texte ».",
                    )}
                  </p>
                )}
              </div>
              {position < list.items.length && (
                <BoutonIcon
                  icon={Trash2}
                  danger
                  aria-label={`Supprimer ${nom || `Langue ${position + 1}`}`}
                  className="btn-icone mt-6"
                  onClick={() => removeRow(rows, () => list.remove(position))}
                />
              )}
            </fieldset>
          );
        })}
      </div>
      {!list.isSingleItem && (
        <AddItemButton label="Ajouter une langue" rows={rows} onAdd={() => list.add(emptyCvLanguage)} />
      )}
    </>
  );
};
