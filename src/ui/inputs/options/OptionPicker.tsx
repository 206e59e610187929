import { Popover } from "radix-ui";
import { type ComponentProps, type KeyboardEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { isLetterKey } from "./findByLetters";
import { OptionList } from "./OptionList";
import type { Option } from "./OptionRow";

type OptionPickerProps = ComponentProps<typeof Popover.Trigger> & {
  /** Called once the list is open: a closed one costs nothing. */
  options: () => readonly Option[];
  /** Several rows can be chosen: choosing one ticks or unticks it. */
  isMultiple?: boolean;
  onChoose: (value: string) => void;
  /** May put the focus elsewhere than back on the button. */
  onCloseAutoFocus?: (event: Event) => void;
};

/** A button that shows the current choice and opens the list of the others. */
export const OptionPicker = ({ options, isMultiple, onChoose, onCloseAutoFocus, ...button }: OptionPickerProps) => {
  /** The letter that opened the list, or none; null while it is closed. */
  const [openedBy, setOpenedBy] = useState<string | null>(null);
  const trigger = useRef<HTMLButtonElement>(null);

  const openFromKeyboard = (event: KeyboardEvent) => {
    const isLetter = isLetterKey(event) && event.key !== " ";
    if (!isLetter && event.key !== "ArrowDown" && event.key !== "ArrowUp") return;
    event.preventDefault();
    setOpenedBy(isLetter ? event.key : "");
  };

  return (
    <Popover.Root modal open={openedBy !== null} onOpenChange={(isOpen) => setOpenedBy(isOpen ? "" : null)}>
      <Popover.Trigger role="combobox" aria-haspopup="listbox" onKeyDown={openFromKeyboard} {...button} ref={trigger} />
      {openedBy !== null && (
        <OptionList
          firstLetter={openedBy}
          isMultiple={isMultiple}
          onCloseAutoFocus={onCloseAutoFocus}
          onLeave={() => {
            flushSync(() => setOpenedBy(null));
            trigger.current?.focus();
          }}
          options={options()}
          onChoose={(value) => {
            setOpenedBy(null);
            onChoose(value);
          }}
        />
      )}
    </Popover.Root>
  );
};
