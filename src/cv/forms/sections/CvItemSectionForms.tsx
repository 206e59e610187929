import { ChevronDown, ChevronUp, Trash2 } from "lucide-react";
import { type ComponentType, useRef, useState } from "react";
import { defaultSectionTitles } from "@/documents/records/sectionKeys";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import type { CvStepFormProps } from "../cvStepData";
import { AddItemButton, removeRow } from "./AddItemButton";
import { CvDateSelect, CvPlainDateSelect, type DateSelectProps } from "./dateSelects";
import { ItemFields } from "./ItemFields";
import {
  type ComplexSection,
  complexSectionForms,
  type DatedSection,
  datedSectionFields,
  datedSectionLabels,
  emptyItemOf,
  type ItemField,
  itemSummary,
} from "./itemForms";
import { openPositionAfterRemoval, recordOf, useListEditor } from "./listItems";

export const CvDatedSectionForm = (props: CvStepFormProps & { step: DatedSection }) => {
  const { itemLabel, addLabel } = datedSectionLabels[props.step];
  const accordion = useItemAccordion(props, datedSectionFields(props.step));
  return (
    <>
      {!accordion.list.isSingleItem && <AddItemButton label={addLabel} rows={accordion.rows} onAdd={accordion.add} />}
      <ItemRows
        accordion={accordion}
        titleOf={(position) => `${itemLabel} ${position + 1}`}
        ongoingIdOf={(position) => `finAujourdHui_${props.step}_${position}`}
        summary={["titre", "lieu", "ville"]}
        DateSelect={CvDateSelect}
      />
    </>
  );
};

export const CvComplexSectionForm = (props: CvStepFormProps & { step: ComplexSection }) => {
  const { description, addLabel, fields, summary } = complexSectionForms[props.step];
  const title = defaultSectionTitles[props.step];
  const accordion = useItemAccordion(props, fields);
  const { isSingleItem } = accordion.list;
  return (
    <>
      <header className="flex flex-wrap items-center justify-between gap-3">
        <p className="min-w-0 flex-1 basis-60 text-muted text-sm">{description}</p>
        {!isSingleItem && <AddItemButton label={addLabel} rows={accordion.rows} onAdd={accordion.add} />}
      </header>
      <ItemRows
        accordion={accordion}
        titleOf={(position) => (isSingleItem ? title : `${title} ${position + 1}`)}
        ongoingIdOf={(position) => `${props.step}_finAujourdHui_${position}`}
        summary={summary}
        DateSelect={CvPlainDateSelect}
      />
    </>
  );
};

/** A list of which one item at most is open. */
const useItemAccordion = (props: CvStepFormProps, fields: ItemField[]) => {
  const list = useListEditor(props);
  const rows = useRef<HTMLUListElement>(null);
  const keys = list.positions.map(list.keyOf);
  const emptyItem = emptyItemOf(fields);
  const [openKey, setOpenKey] = useState(keys[0]);
  const open = openKey === undefined ? null : keys.indexOf(openKey);

  return {
    list,
    rows,
    fields,
    complete: (stored: unknown) => ({ ...emptyItem, ...recordOf(stored) }),
    isOpen: (position: number) => list.isSingleItem || position === open,
    toggle: (position: number) => setOpenKey(position === open ? undefined : keys[position]),
    add: () => {
      const id = crypto.randomUUID();
      list.add({ ...emptyItem, id });
      setOpenKey(id);
    },
    remove: (position: number) =>
      removeRow(rows, () => {
        list.remove(position);
        const nextOpen = openPositionAfterRemoval(open, position, keys.length);
        const others = keys.filter((_, other) => other !== position);
        setOpenKey(nextOpen === null ? undefined : (others[nextOpen] ?? list.blankId));
      }),
  };
};

type ItemRowsProps = {
  accordion: ReturnType<typeof useItemAccordion>;
  titleOf: (position: number) => string;
  ongoingIdOf: (position: number) => string;
  summary: string[];
  DateSelect: ComponentType<DateSelectProps>;
};

const ItemRows = ({ accordion, titleOf, ongoingIdOf, summary, DateSelect }: ItemRowsProps) => {
  const { list, fields, complete } = accordion;
  return (
    <ul ref={accordion.rows} className="divide-y divide-line">
      {list.positions.map((position) => {
        const item = complete(list.items[position]);
        const title = titleOf(position);
        const isOpen = accordion.isOpen(position);
        const Chevron = isOpen ? ChevronUp : ChevronDown;
        return (
          <li
            key={list.keyOf(position)}
            className={`grid grid-cols-1 gap-2 pt-1 first:pt-0 ${isOpen ? "pb-4 last:pb-0" : "pb-1"}`}
          >
            <div className="flex items-center justify-between gap-2">
              {list.isSingleItem ? (
                <span className="font-semibold">{title}</span>
              ) : (
                <button
                  type="button"
                  aria-expanded={isOpen}
                  className="flex min-h-11 min-w-0 flex-1 items-center gap-2 rounded-control py-1 text-left"
                  onClick={() => accordion.toggle(position)}
                >
                  <Chevron size={18} strokeWidth={1.75} className="shrink-0 text-muted" aria-hidden />
                  <span className="min-w-0">
                    <span className="block font-semibold">{title}</span>
                    {!isOpen && (
                      <span className="wrap-anywhere line-clamp-2 text-muted text-sm">
                        {itemSummary(summary, item, position)}
                      </span>
                    )}
                  </span>
                </button>
              )}
              {position < list.items.length && (
                <BoutonIcon
                  icon={Trash2}
                  danger
                  aria-label={`Supprimer ${title}`}
                  onClick={() => accordion.remove(position)}
                />
              )}
            </div>
            {isOpen && (
              <ItemFields
                {...{ fields, item, DateSelect }}
                ongoingId={ongoingIdOf(position)}
                onChange={(change) => list.change(position, (stored) => ({ ...complete(stored), ...change }))}
              />
            )}
          </li>
        );
      })}
    </ul>
  );
};
