/*
 * Lists the page's blocks as a nested tree of buttons, under three actions for the selected one.
 * The selection, its parent and its siblings are read from the editor at each render and not kept
 * in React state, so the list relies on being rendered again when the editor changes. Each action
 * changes the editor, selects a block there and passes a sentence to `onDone`.
 */
import type { Component, Editor } from "grapesjs";
import { ArrowDown, ArrowUp, Trash2 } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { isFixed, textNodesOf } from "./blocks";
import { useEditorChanges } from "./useEditorChanges";

type BlockListProps = { editor: Editor; onDone: (announcement: string) => void };

/**
 * Text nodes are skipped, so a place in this list can differ from the block's `index()`, which
 * counts all children of the parent.
 */
const blocksIn = (parent: Component) => parent.components().models.filter((child) => !child.is("textnode"));

/** The page’s blocks, to choose, move and delete: all that the canvas does with a mouse. */
export const BlockList = ({ editor, onDone }: BlockListProps) => {
  useEditorChanges(editor);
  const page = editor.getWrapper();
  const selected = editor.getSelected();
  const parent = selected?.parent();
  const siblings = parent ? blocksIn(parent) : [];
  // It is -1 when nothing is selected or the selection is the page itself, which has no parent;
  // every action is then impossible.
  const place = selected ? siblings.indexOf(selected) : -1;

  // The target is the neighbour's own index, because text nodes may stand between two blocks. With
  // block A at 0, a text at 1 and block B at 2, moving A down asks for 2 + 1 = 3, just after B,
  // counted while A is still in its place. Moving B up asks for 0. The announced place counts
  // blocks from 1: A goes from `place` 0 to "place 2".
  const move = (by: 1 | -1) => {
    const neighbour = siblings[place + by];
    if (!selected || !parent || !neighbour) return;
    selected.move(parent, { at: neighbour.index() + (by === 1 ? 1 : 0) });
    editor.select(selected, { scroll: true });
    onDone(`${selected.getName()} : place ${place + by + 1} sur ${siblings.length}`);
  };
  // The next selection is the following sibling, else the previous one, else the parent, so the
  // keyboard user keeps a starting point. Deleting C from A, B, C selects B. `isFixed` is tested
  // by the button's `isPossible`, not here.
  const remove = () => {
    if (!selected || !parent) return;
    const next = siblings[place + 1] ?? siblings[place - 1] ?? parent;
    selected.remove();
    editor.select(next);
    onDone(`Supprimé : ${selected.getName()}`);
  };
  // Only an explicit `false` blocks moving, as portal slots have by default; a missing value
  // counts as movable. With no selection this is true, and the tests on `place` stop the moves.
  const isMovable = selected?.get("draggable") !== false;
  // They stay in the Tab order, so that the focus isn’t lost with the last possible move.
  const actions = [
    { label: "Monter", icon: ArrowUp, isPossible: isMovable && place > 0, run: () => move(-1) },
    {
      label: "Descendre",
      icon: ArrowDown,
      isPossible: isMovable && place >= 0 && place < siblings.length - 1,
      run: () => move(1),
    },
    { label: "Supprimer", icon: Trash2, isPossible: Boolean(selected && parent && !isFixed(selected)), run: remove },
  ];

  return (
    <div className="flex flex-col gap-2 p-3">
      <div className="flex flex-wrap gap-1">
        {actions.map(({ label, icon, isPossible, run }) => (
          <Button
            key={label}
            look="quiet"
            icon={icon}
            aria-disabled={!isPossible}
            className="px-2 text-sm aria-disabled:opacity-55"
            onClick={() => isPossible && run()}
          >
            {label}
          </Button>
        ))}
      </div>
      {page && <Blocks editor={editor} parent={page} selected={selected} />}
    </div>
  );
};

type BlocksProps = { editor: Editor; parent: Component; selected: Component | undefined };

/**
 * Calls itself for the children of each block. A block without child blocks renders nothing, which
 * ends the recursion and leaves no empty list.
 */
const Blocks = ({ editor, parent, selected }: BlocksProps) => {
  const blocks = blocksIn(parent);
  if (blocks.length === 0) return null;
  return (
    <ul className="[&_ul]:ml-2 [&_ul]:border-line [&_ul]:border-l [&_ul]:pl-1">
      {blocks.map((block) => (
        <li key={block.cid}>
          <button
            type="button"
            aria-pressed={block === selected}
            onClick={() => editor.select(block, { scroll: true })}
            className="block min-h-8 w-full truncate rounded-control px-2 text-left text-sm hover:bg-accent-soft aria-pressed:bg-accent-soft aria-pressed:text-accent pointer-coarse:min-h-11"
          >
            {[
              block.getName(),
              textNodesOf(block)
                .map((node) => node.get("content"))
                .join(" "),
            ]
              .filter(Boolean)
              .join(" · ")}
          </button>
          <Blocks editor={editor} parent={block} selected={selected} />
        </li>
      ))}
    </ul>
  );
};
