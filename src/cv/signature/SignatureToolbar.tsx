/*
 * Shows the drawing controls of a signature and keeps no state of its own: the pen and the stroke
 * history come in as props. A click or a moved control builds a new pen or a new history and hands
 * it to the parent, which must pass it back for the toolbar to change. Undo, redo and clear are
 * pure functions, so the history received is never modified in place.
 */
import { Eraser, PenLine, Redo2, Trash2, Undo2 } from "lucide-react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { ColorField } from "@/ui/inputs/ColorField";
import { EditionSlider } from "@/ui/photoEditor/EditionSlider";
import { clear, type Pen, redo, type StrokeHistory, undo } from "./signatureDrawing";

/**
 * `as const` keeps each `tool` a literal type, so `{ ...pen, tool }` below still fits `Pen`; a
 * plain `string` would not.
 */
const tools = [
  { tool: "pen", label: "Stylo", icon: PenLine },
  { tool: "eraser", label: "Gomme", icon: Eraser },
] as const;

type SignatureToolbarProps = {
  pen: Pen;
  onPenChange: (pen: Pen) => void;
  history: StrokeHistory;
  onHistoryChange: (history: StrokeHistory) => void;
};

export const SignatureToolbar = ({ pen, onPenChange, history, onHistoryChange }: SignatureToolbarProps) => {
  // Undo and clear both push the current strokes onto the redo stack. On an empty drawing they
  // would push an empty list, and a later redo would spend a step restoring nothing.
  const isEmpty = history.strokes.length === 0;
  return (
    <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
      <div className="flex gap-2 max-sm:w-full max-sm:*:flex-1">
        {tools.map(({ tool, label, icon }) => (
          <Button
            key={tool}
            icon={icon}
            aria-pressed={pen.tool === tool}
            onClick={() => onPenChange({ ...pen, tool })}
            className="aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent"
          >
            {label}
          </Button>
        ))}
      </div>
      <div className="flex grow items-center gap-1">
        <BoutonIcon
          icon={Undo2}
          aria-label="Annuler le dernier trait"
          disabled={isEmpty}
          onClick={() => onHistoryChange(undo(history))}
        />
        <BoutonIcon
          icon={Redo2}
          aria-label="Rétablir"
          disabled={history.redoStack.length === 0}
          onClick={() => onHistoryChange(redo(history))}
        />
        <BoutonIcon
          icon={Trash2}
          danger
          className="btn-discret ml-auto"
          disabled={isEmpty}
          onClick={() => onHistoryChange(clear(history))}
        >
          Effacer
        </BoutonIcon>
      </div>
      <div className="grid w-full grid-cols-[minmax(0,16rem)_auto] items-end justify-between gap-6">
        <EditionSlider
          label="Épaisseur"
          min={1}
          max={12}
          step={0.5}
          value={pen.size}
          valueText={pen.size.toLocaleString("fr-FR")}
          onChange={(size) => onPenChange({ ...pen, size })}
        />
        <ColorField label="Couleur" value={pen.color} onChange={(color) => onPenChange({ ...pen, color })} />
      </div>
    </div>
  );
};
