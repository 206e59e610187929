/*
 * Offers one handle for two ways of moving a module. A click or Enter asks for the pane and leaves
 * the rest to the targets; a drag, tracked by `followDrag`, also carries a ghost of the module and
 * picks the target under the pointer. Both ways end in a click on a target button, so the pane is
 * chosen in one place, outside this component.
 */
import { GripVertical } from "lucide-react";
import { type PointerEvent, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { showToast } from "@/ui/toasts/showToast";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import { useSplitWorkspaceControls } from "../SplitWorkspaceControls";
import { followDrag } from "./followDrag";
import type { SplitModuleChoice } from "./moduleChoices";

type Point = { clientX: number; clientY: number };

/**
 * The ghost is fixed at the top left corner, so the pointer's position is its offset: a pointer at
 * 40, 60 gives `40px 60px`.
 */
const translate = ({ clientX, clientY }: Point) => `${clientX}px ${clientY}px`;

/** The pane target under a point of the screen, be it covered by a notification. */
const targetAt = ({ clientX, clientY }: Point) =>
  document
    .elementsFromPoint(clientX, clientY)
    .find((element): element is HTMLElement => element.matches("[data-pane-target]"));

/** Moves a module from the menu to a pane: by dragging, or by clicking it and then the pane. */
export const ModuleDragHandle = ({ module, className }: { module: SplitModuleChoice; className: string }) => {
  const controls = useSplitWorkspaceControls();
  // Set only during a drag; it places the ghost for its first render.
  const [start, setStart] = useState<Point | null>(null);
  const ghost = useRef<HTMLDivElement>(null);
  // Comes after the hooks, which must run in the same order on every render.
  if (!controls) return null;
  const { moveModule } = controls;

  const pull = ({ nativeEvent }: PointerEvent) => {
    // Only the main button, or a finger, may start a drag.
    if (nativeEvent.button !== 0) return;
    followDrag(nativeEvent, {
      onStart: (point) => {
        setStart(point);
        moveModule(module, true);
      },
      onMove: (event) => {
        // Written straight to the element, so that a move doesn't render the component again.
        if (ghost.current) ghost.current.style.translate = translate(event);
        const target = targetAt(event);
        // Focus serves as the highlight of the target; off the targets it is removed again.
        if (target) target.focus();
        else if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
      },
      onEnd: (release) => {
        setStart(null);
        const target = release && targetAt(release);
        // Runs the target's own click handler, which also ends the move. `followDrag` starts
        // swallowing clicks only after this callback, so this one gets through.
        if (target) return target.click();
        moveModule(null);
        // A cancelled drag has no release and ends without a message; only a drop beside the
        // targets is explained.
        if (release)
          showToast("info", "Aucun panneau de réception détecté. Déposez le module dans un des panneaux proposés.");
      },
    });
  };

  return (
    <>
      <button
        type="button"
        aria-label={`Déplacer ${module.label} vers un panneau`}
        title={`Déplacer ${module.label}`}
        data-held={start !== null}
        className={`grid h-9 shrink-0 touch-none select-none place-items-center rounded-control text-muted hover:text-ink ${className}`}
        onPointerDown={pull}
        onContextMenu={(event) => event.preventDefault()}
        onClick={() => moveModule(module)}
      >
        <GripVertical size={14} strokeWidth={1.75} aria-hidden />
      </button>
      {start &&
        createPortal(
          <div
            ref={ghost}
            style={{ translate: translate(start) }}
            className="pointer-events-none fixed top-0 left-0 z-9 flex items-center gap-2 rounded-control border border-line bg-raised px-3 py-2 font-semibold shadow-float"
          >
            <ModuleLogo moduleKey={module.code} size={28} />
            {module.label}
          </div>,
          document.body,
        )}
    </>
  );
};
