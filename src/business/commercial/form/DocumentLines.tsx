import {
  type Announcements,
  closestCenter,
  DndContext,
  type DragEndEvent,
  KeyboardSensor,
  PointerSensor,
  type UniqueIdentifier,
  useSensor,
  useSensors,
} from "@dnd-kit/core";
import {
  arrayMove,
  SortableContext,
  sortableKeyboardCoordinates,
  verticalListSortingStrategy,
} from "@dnd-kit/sortable";
import { Plus } from "lucide-react";
import { useMemo, useRef } from "react";
import { Button } from "@/ui/buttons/Button";
import { ModulePageLink } from "@/workspace/widgets/ModulePageLink";
import type { ColumnPreferences } from "../lines/columnPreferences";
import { applyDefaultSalesTax, createEmptyLine } from "../lines/formLines";
import { DocumentLineRow } from "./DocumentLineRow";
import { lineColumns } from "./lineColumns";
import type { DocumentForm } from "./useDocumentForm";

const pointerOptions = { activationConstraint: { distance: 6 } };
const keyboardOptions = { coordinateGetter: sortableKeyboardCoordinates };
const screenReaderInstructions = {
  draggable: "Espace pour saisir la ligne, les flèches pour la déplacer, Espace pour la déposer, Échap pour annuler.",
};

/** A table where there is room, else one card for each line. */
export const DocumentLines = ({ form, columns }: { form: DocumentForm; columns: ColumnPreferences }) => {
  const { module, content, taxes, ratedTaxes, currency, edit, isLocked, showError } = form;
  const sensors = useSensors(useSensor(PointerSensor, pointerOptions), useSensor(KeyboardSensor, keyboardOptions));
  // The same array as long as the order holds: a new one would render every row at each key.
  const order = content.lines.map(({ uid }) => uid).join();
  const uids = useMemo(() => order.split(","), [order]);
  const list = useRef<HTMLOListElement>(null);
  const indexOf = (uid: UniqueIdentifier) => uids.indexOf(String(uid));

  const move = ({ active, over }: DragEndEvent) => {
    if (over) edit(({ lines }) => ({ lines: arrayMove(lines, indexOf(active.id), indexOf(over.id)) }));
  };
  const add = () => {
    const line = applyDefaultSalesTax(createEmptyLine(), taxes.active, taxes.defaultId);
    edit(({ lines }) => ({ lines: [...lines, line] }));
    // Once it is drawn, the new line can be filled.
    requestAnimationFrame(() => list.current?.querySelector<HTMLElement>(":scope > :last-child input")?.focus());
  };
  const announcements: Announcements = {
    onDragStart: ({ active }) => `Ligne ${indexOf(active.id) + 1} saisie.`,
    onDragOver: ({ over }) => (over ? `Position ${indexOf(over.id) + 1} sur ${uids.length}.` : undefined),
    onDragEnd: ({ over }) => (over ? `Ligne déposée en position ${indexOf(over.id) + 1}.` : undefined),
    onDragCancel: () => "Déplacement annulé.",
  };

  return (
    <>
      <div className="rounded-card border border-line bg-surface">
        <div
          aria-hidden
          className="@5xl:flex hidden gap-2 border-line border-b px-14 py-2 font-semibold text-muted text-sm"
        >
          <span className="flex-1">Produit</span>
          {lineColumns.map(
            ({ key, label, width }) =>
              columns[key] && (
                <span key={key} className={width}>
                  {label}
                </span>
              ),
          )}
        </div>
        <DndContext
          sensors={sensors}
          collisionDetection={closestCenter}
          accessibility={{ announcements, screenReaderInstructions }}
          onDragEnd={move}
        >
          <SortableContext items={uids} strategy={verticalListSortingStrategy}>
            <ol ref={list} aria-label={form.texts.lines} className="divide-y divide-line">
              {content.lines.map((line) => (
                <DocumentLineRow
                  key={line.uid}
                  {...{ line, module, columns, taxes, ratedTaxes, currency, edit, isLocked, showError }}
                  isOnlyLine={uids.length === 1}
                  isDescriptionMissing={form.isDescriptionMissing(line)}
                />
              ))}
            </ol>
          </SortableContext>
        </DndContext>
      </div>
      {columns.taxId && taxes.areMissing && !isLocked && (
        <p className="text-muted text-sm">
          Aucune taxe à choisir : les taxes se créent dans la comptabilité.{" "}
          <ModulePageLink href="/espace/comptabilite/taxes">Créer une taxe</ModulePageLink>
        </p>
      )}
      <Button icon={Plus} className="self-start" disabled={isLocked} onClick={add}>
        Ajouter une ligne
      </Button>
    </>
  );
};
