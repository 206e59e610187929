/*
 * Edits the selected block in place: one field for each of its direct texts, then one for each of
 * its traits. The editor's own objects hold the values, so every change is written there first and
 * `render` then makes the fields read it back.
 */
import type { Editor } from "grapesjs";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { textNodesOf } from "./blocks";
import { useEditorChanges } from "./useEditorChanges";

/** The texts and the attributes of the selected block. */
export const BlockSettings = ({ editor }: { editor: Editor }) => {
  const render = useEditorChanges(editor);
  const selected = editor.getSelected();
  if (!selected) return <p className="p-3 text-muted">Choisissez un bloc dans la page ou dans « Calques ».</p>;
  // The key ties the fields to one block: selecting another mounts new ones instead of reusing
  // inputs under the same focus.
  return (
    <div key={selected.cid} className="flex flex-col gap-3 p-3">
      {selected.get("editable") !== false &&
        textNodesOf(selected).map((node) => (
          <Input
            key={node.cid}
            mode="label"
            label="Texte"
            value={node.get("content")}
            onChange={({ target }) => {
              // Setting the content changes the model, the view's render redraws the text in the
              // canvas, and the last call refreshes this controlled input, which would otherwise
              // show its old value.
              node.set("content", target.value);
              node.getView()?.render();
              render();
            }}
          />
        ))}
      {selected.getTraits().map((trait) => {
        const field = { mode: "label", label: trait.getLabel(), value: trait.getValue() } as const;
        // Shared by both kinds of field: `Select` hands over the chosen value itself, while
        // `Input` hands over an event to unwrap.
        const change = (value: string) => {
          trait.setValue(value);
          render();
        };
        return trait.getType() === "select" ? (
          <Select
            key={trait.getId()}
            {...field}
            options={trait
              .getOptions()
              .map((option) => ({ value: trait.getOptionId(option), label: trait.getOptionLabel(option) }))}
            onChange={change}
          />
        ) : (
          <Input key={trait.getId()} {...field} onChange={({ target }) => change(target.value)} />
        );
      })}
    </div>
  );
};
