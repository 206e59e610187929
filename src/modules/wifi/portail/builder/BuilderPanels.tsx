/*
 * Switches between four tool panels and announces what was done to screen readers. The blocks and
 * style panels stay mounted and are only hidden, while settings and layers are mounted when chosen
 * and once there is an editor. Adding, moving or deleting a block ends in `say`, which fills the
 * status line at the bottom.
 */
import type { Editor } from "grapesjs";
import { useState } from "react";
import { ChoiceButtons } from "@/ui/buttons/ChoiceButtons";
import { BlockList } from "./BlockList";
import { BlockSettings } from "./BlockSettings";
import { type PortalBlock, portalBlocks } from "./portalBlocks";

/**
 * The ids are compared as plain strings with `panel` in the markup below, so a renamed id must
 * change in both places.
 */
const panels = [
  { id: "blocks", name: "Blocs" },
  { id: "styles", name: "Style" },
  { id: "traits", name: "Réglages" },
  { id: "layers", name: "Calques" },
];

/**
 * A Set keeps the order of first insertion, so each category appears once, in the order in which
 * `portalBlocks` first names it.
 */
const categories = [...new Set(portalBlocks.map(({ category }) => category))];

/** The tools beside the canvas. The page builder fills the elements that carry `data-builder`. */
export const BuilderPanels = ({ editor }: { editor: Editor | null }) => {
  // The element marked `data-builder="styles"` is looked up when the editor is created and filled
  // from outside React. Unmounting it on a panel change would lose that content.
  const [panel, setPanel] = useState("blocks");
  // The same sentence three times in a row is held as the text, the text with a non-breaking
  // space, then the text again, so each call changes the status line.
  const [said, setSaid] = useState("");
  // The same words twice are read out twice only if something in them differs.
  const say = (text: string) => setSaid((last) => (last === text ? `${text}\u00a0` : text));
  return (
    <div className="flex min-w-0 flex-col border-line @max-3xl:order-first @max-3xl:border-b @3xl:border-l">
      <div className="flex justify-center border-line border-b p-2">
        <ChoiceButtons label="Outils" choices={panels} value={panel} onChange={setPanel} />
      </div>
      <div className="h-44 overflow-y-auto @3xl:h-180">
        <div hidden={panel !== "blocks"} className="flex flex-col gap-3 p-3">
          {categories.map((name) => (
            <section key={name} className="grid grid-cols-3 gap-1.5">
              <h2 className="col-span-full font-semibold text-muted text-sm">{name}</h2>
              {portalBlocks
                .filter(({ category }) => category === name)
                .map((block) => (
                  <BlockButton key={block.id} block={block} editor={editor} onDone={say} />
                ))}
            </section>
          ))}
        </div>
        <div hidden={panel !== "styles"} data-builder="styles" />
        {editor && panel === "traits" && <BlockSettings editor={editor} />}
        {editor && panel === "layers" && <BlockList editor={editor} onDone={say} />}
      </div>
      <p role="status" className="sr-only">
        {said}
      </p>
    </div>
  );
};

type BlockButtonProps = { block: PortalBlock; editor: Editor | null; onDone: (announcement: string) => void };

/** Dragged to its place, or pressed: it then follows the selected element, or ends the page. */
const BlockButton = ({ block, editor, onDone }: BlockButtonProps) => {
  // With a selected block at index 2, the new one goes to index 3 of the same parent. If nothing
  // is selected, or the page itself is, there is no parent: `at` stays undefined and the block is
  // appended at the end of the page.
  const add = () => {
    const selected = editor?.getSelected();
    const parent = selected?.parent();
    const [added] =
      (parent ?? editor?.getWrapper())?.append(block.content, {
        at: selected && parent ? selected.index() + 1 : undefined,
      }) ?? [];
    // Selecting the new block also sets where the next one goes, so blocks pressed one after
    // another follow each other in that order.
    editor?.select(added);
    // The editor itself would only scroll its canvas, which reaches below the window.
    added?.getEl()?.scrollIntoView({ block: "center" });
    onDone(`Ajouté : ${block.label}`);
  };
  return (
    <button
      type="button"
      draggable
      onClick={add}
      onDragStart={() => editor?.Canvas.startDrag({ content: block.content })}
      onDragEnd={() => editor?.Canvas.endDrag()}
      className="flex min-h-16 cursor-grab flex-col items-center justify-center gap-1 rounded-control border border-line p-1 text-sm/4 hover:bg-accent-soft"
    >
      <block.icon size={20} strokeWidth={1.75} aria-hidden className="text-muted" />
      {block.label}
    </button>
  );
};
