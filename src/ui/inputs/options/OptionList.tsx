import { Popover } from "radix-ui";
import { type KeyboardEvent, type MouseEvent, type PointerEvent, useRef } from "react";
import { flushSync } from "react-dom";
import { keepPressesInside } from "@/ui/buttons/keepPressesInside";
import { popupLayer } from "@/ui/modal/popupLayer";
import { findByLetters, isLetterKey } from "./findByLetters";
import { type Option, OptionRow } from "./OptionRow";
import { useDrawnOptions } from "./useDrawnOptions";

type OptionListProps = {
  options: readonly Option[];
  /** The letter that opened the list, if any. */
  firstLetter: string;
  isMultiple?: boolean;
  onChoose: (value: string) => void;
  /** Closes the list and gives the focus back at once: the Tab that ended it goes on from the button. */
  onLeave: () => void;
  onCloseAutoFocus?: (event: Event) => void;
};

const pauseBetweenWordsMs = 1000;

const optionOf = ({ target }: { target: EventTarget }) =>
  target instanceof Element ? target.closest<HTMLElement>("[role=option]") : null;

/** The open list of an `OptionPicker`. The focus is on the row that Enter would choose. */
export const OptionList = ({
  options,
  firstLetter,
  isMultiple,
  onChoose,
  onLeave,
  onCloseAutoFocus,
}: OptionListProps) => {
  const list = useRef<HTMLDivElement>(null);
  const typed = useRef({ letters: firstLetter, at: performance.now() });
  const findTyped = (current: number) =>
    findByLetters(
      options.map(({ label }) => label),
      typed.current.letters,
      current,
    );

  const typedPlace = firstLetter ? findTyped(-1) : -1;
  const startPlace = useRef(typedPlace >= 0 ? typedPlace : options.findIndex(({ isChosen }) => isChosen)).current;
  const { first, end, drawAround, follow } = useDrawnOptions(options.length, startPlace);
  /** Stays when the row has left a long list with its scrolling, and the focus with it. */
  const place = useRef(startPlace);
  /** The row that has the focus without anybody having gone to it. */
  const untouchedPlace = useRef(typedPlace >= 0 ? -1 : Math.max(startPlace, 0)).current;
  const hasLeft = useRef(false);
  /** Where a press beside the list has closed it. */
  const pressedAt = useRef<PointerEvent["nativeEvent"]>(null);

  const focus = (target: number, focusOptions?: FocusOptions) => {
    if (!options[target]) return;
    const findRow = () => list.current?.querySelector<HTMLElement>(`[data-place="${target}"]`);
    if (!findRow()) flushSync(() => drawAround(target));
    place.current = target;
    findRow()?.focus(focusOptions);
    return findRow();
  };

  const startAtChoice = (event: Event) => {
    event.preventDefault();
    const row = focus(Math.max(startPlace, 0), { preventScroll: true });
    if (!row) list.current?.focus({ preventScroll: true });
    // The list has its height only once it is positioned.
    requestAnimationFrame(() => row?.scrollIntoView({ block: "center" }));
  };

  const choose = (target: number) => options[target] && onChoose(options[target].value);

  /** As in a native select: takes the row that the person went to, and lets the browser go on to the next field. */
  const leave = (isMeant: boolean) => {
    hasLeft.current = true;
    const isTaken = !isMultiple && place.current !== untouchedPlace && !options[place.current]?.isChosen;
    if (isMeant && isTaken) choose(place.current);
    onLeave();
  };

  const handleKey = (event: KeyboardEvent) => {
    const current = place.current;
    const placeByKey: Record<string, number> = {
      ArrowDown: current + 1,
      ArrowUp: current - 1,
      Home: 0,
      End: options.length - 1,
    };
    const { key, timeStamp: at } = event;
    const isFollowing = typed.current.letters !== "" && at - typed.current.at < pauseBetweenWordsMs;
    // After "666", the row of "66" isn't the one that is meant.
    const isMeant = !isFollowing || findTyped(current) >= 0;

    if (key === "Tab") return leave(isMeant);
    if (placeByKey[key] !== undefined) focus(placeByKey[key]);
    else if (key === "Enter" || (key === " " && !isFollowing)) isMeant && choose(current);
    else if (isLetterKey(event)) {
      typed.current = { letters: isFollowing ? typed.current.letters + key : key, at };
      focus(findTyped(current));
    } else return;
    event.preventDefault();
  };

  /** Who has pressed a field types there next. Other things must be pressed again, now that the list is away. */
  const moveFocus = (event: Event) => {
    const { clientX, clientY } = pressedAt.current ?? { clientX: -1, clientY: -1 };
    const field = document.elementFromPoint(clientX, clientY)?.closest<HTMLElement>("input:enabled, textarea:enabled");
    field?.focus();
    if (field || hasLeft.current) event.preventDefault();
    else onCloseAutoFocus?.(event);
  };

  const placeOf = (event: MouseEvent) => Number(optionOf(event)?.dataset.place ?? -1);
  const presses = {
    onClick: (event: MouseEvent) => choose(placeOf(event)),
    onPointerMove: (event: PointerEvent) => {
      const pointed = placeOf(event);
      if (event.pointerType !== "mouse" || pointed < 0) return;
      place.current = pointed;
      optionOf(event)?.focus({ preventScroll: true });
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
        onPointerDownOutside={({ detail }) => {
          pressedAt.current = detail.originalEvent;
        }}
        onCloseAutoFocus={moveFocus}
        onScroll={follow}
        // Not on the rows: the list itself has the focus once its row has left with the scrolling.
        onKeyDown={handleKey}
        className={`${popupLayer} max-h-[min(24rem,var(--radix-popover-content-available-height))] min-w-(--radix-popover-trigger-width) max-w-[max(var(--radix-popover-trigger-width),20rem)] overflow-y-auto rounded-control border border-line bg-raised p-1 text-ink shadow-float outline-none`}
        {...keepPressesInside}
      >
        <div {...presses} className="[--option:2.5rem] pointer-coarse:[--option:2.75rem]">
          <div style={{ height: `calc(${first} * var(--option))` }} />
          {options.slice(first, end).map((option, index) => (
            <OptionRow key={option.value} {...option} place={first + index} count={options.length} />
          ))}
          <div style={{ height: `calc(${options.length - end} * var(--option))` }} />
        </div>
      </Popover.Content>
    </Popover.Portal>
  );
};
