import { Popover } from "radix-ui";
import { type KeyboardEvent, type MouseEvent, type PointerEvent, type ReactNode, useRef } from "react";
import { keepPressesInside } from "@/ui/buttons/keepPressesInside";
import { popupLayer } from "@/ui/modal/popupLayer";
import { findByLetters, isLetterKey } from "./findByLetters";

type OptionListProps = {
  /** The letter that opened the list, if any. */
  firstLetter: string;
  isMultiple?: boolean;
  onChoose: (value: string) => void;
  onCloseAutoFocus?: (event: Event) => void;
  children: ReactNode;
};

const pauseBetweenWordsMs = 1000;

const rowsOf = (list: Element) => [...list.querySelectorAll<HTMLElement>("[role=option]")];
const rowAt = ({ target }: { target: EventTarget }) =>
  target instanceof Element ? target.closest<HTMLElement>("[role=option]") : null;

/** The open list of an `OptionPicker`. The focus is on the row that Enter would choose. */
export const OptionList = ({ firstLetter, isMultiple, onChoose, onCloseAutoFocus, children }: OptionListProps) => {
  const list = useRef<HTMLDivElement>(null);
  const typed = useRef({ letters: firstLetter, at: performance.now() });

  const findTyped = (rows: HTMLElement[], current: number) =>
    rows[
      findByLetters(
        rows.map((row) => row.ariaLabel ?? ""),
        typed.current.letters,
        current,
      )
    ];

  const startAtChoice = (event: Event) => {
    event.preventDefault();
    const rows = list.current ? rowsOf(list.current) : [];
    const start = (firstLetter && findTyped(rows, -1)) || rows.find((row) => row.ariaSelected === "true") || rows[0];
    (start ?? list.current)?.focus({ preventScroll: true });
    // The list has its height only once it is positioned.
    requestAnimationFrame(() => start?.scrollIntoView({ block: "center" }));
  };

  const choose = (row: HTMLElement | null) => row && onChoose(row.dataset.value ?? "");

  const handleKey = (event: KeyboardEvent) => {
    const rows = rowsOf(event.currentTarget);
    const current = rows.findIndex((row) => row.matches(":focus"));
    const rowByKey: Record<string, HTMLElement | undefined> = {
      ArrowDown: rows[current + 1],
      ArrowUp: rows[current - 1],
      Home: rows[0],
      End: rows.at(-1),
    };
    const { key, timeStamp: at } = event;
    const isFollowing = typed.current.letters !== "" && at - typed.current.at < pauseBetweenWordsMs;

    if (key in rowByKey) rowByKey[key]?.focus();
    else if (key === "Enter" || (key === " " && !isFollowing)) choose(rowAt(event));
    else if (isLetterKey(event)) {
      typed.current = { letters: isFollowing ? typed.current.letters + key : key, at };
      findTyped(rows, current)?.focus();
    } else return;
    event.preventDefault();
  };

  const presses = {
    onKeyDown: handleKey,
    onClick: (event: MouseEvent) => choose(rowAt(event)),
    onPointerMove: (event: PointerEvent) => {
      if (event.pointerType === "mouse") rowAt(event)?.focus({ preventScroll: true });
    },
  };
  return (
    <Popover.Portal>
      <Popover.Content
        ref={list}
        role="listbox"
        aria-multiselectable={isMultiple}
        align="start"
        sideOffset={4}
        collisionPadding={8}
        onOpenAutoFocus={startAtChoice}
        onCloseAutoFocus={onCloseAutoFocus}
        className={`${popupLayer} max-h-[min(24rem,var(--radix-popover-content-available-height))] min-w-(--radix-popover-trigger-width) max-w-[max(var(--radix-popover-trigger-width),20rem)] overflow-y-auto rounded-control border border-line bg-raised p-1 text-ink shadow-float outline-none`}
        {...keepPressesInside}
      >
        <div {...presses}>{children}</div>
      </Popover.Content>
    </Popover.Portal>
  );
};
