import { Plus } from "lucide-react";
import { Popover } from "radix-ui";
import { type ComponentProps, type KeyboardEvent, useId, useLayoutEffect, useRef, useState } from "react";
import { countResults } from "@/ui/feedback/useAnnouncedResults";
import { afterPress } from "@/ui/inputs/frame/afterPress";
import { Input } from "@/ui/inputs/Input";
import { SuggestionOption, SuggestionPopover } from "@/ui/inputs/options/SuggestionPopover";
import { findTitle } from "@/ui/page/titleFocus";
import type { ReferencePicker } from "./useReferencePicker";

type ReferenceComboboxProps<Item extends { id: number }> = Pick<
  ComponentProps<typeof Input>,
  "label" | "aria-label" | "placeholder" | "required" | "status"
> & { picker: ReferencePicker<Item>; onCreate: (name: string) => void };

/** A picker's text field and its list: the entries found, then the offer to create one. */
export const ReferenceCombobox = <Item extends { id: number }>({
  picker,
  onCreate,
  placeholder,
  ...field
}: ReferenceComboboxProps<Item>) => {
  const { kind, isOpen, setOpen, isSearching, entries, newName } = picker;
  const listId = useId();
  const input = useRef<HTMLInputElement>(null);
  const isCreating = useRef(false);
  // The form may disable the field while it takes the new record in. The dialog’s focus then goes to the title.
  useLayoutEffect(() => {
    const focused = document.activeElement;
    const isFocusLost = focused === document.body || focused === findTitle();
    if (!picker.disabled && isCreating.current && isFocusLost) input.current?.focus();
  }, [picker.disabled]);

  const options = entries.map((item) => ({
    id: `${listId}-${item.id}`,
    choose: () => picker.choose(item),
    content: <Entry label={kind.labelOf(item)} detail={kind.detailOf(item)} />,
  }));
  const creation = newName && {
    id: `${listId}-new`,
    choose: () => {
      isCreating.current = true;
      setOpen(false);
      onCreate(newName);
    },
    content: <CreationEntry label={`${kind.texts.create} « ${newName} »`} />,
  };
  if (creation) options.push(creation);

  // An id rather than an index: an answer that arrives must not slip another entry under Enter.
  const [activeId, setActiveId] = useState<string>();
  if (!isOpen && activeId) setActiveId(undefined);
  const activeIndex = options.findIndex(({ id }) => id === activeId);
  const active = options[activeIndex];

  const moveTo = (option: typeof active) => {
    setOpen(true);
    setActiveId(option?.id);
  };

  const handleKey = (event: KeyboardEvent) => {
    // At once: what is chosen fills the fields that come next.
    if (event.key === "Tab") picker.enter();
    if (event.key === "ArrowDown") moveTo(options[activeIndex + 1] ?? options[0]);
    else if (event.key === "ArrowUp") moveTo(options[activeIndex - 1] ?? options.at(-1));
    // While the list is open, or a text names no record, Enter never submits the enclosing form.
    else if (event.key === "Enter" && (isOpen || picker.isUnsettled)) active ? active.choose() : picker.enter();
    else return;
    event.preventDefault();
  };

  const handleBlur = () => {
    setOpen(false);
    if (!isCreating.current) afterPress(picker.enter);
  };

  const handleFocus = () => {
    // The creation dialog gives the focus back when it closes: that is no wish to search again.
    if (!isCreating.current) setOpen(true);
    isCreating.current = false;
  };

  const status = isSearching ? "Recherche..." : picker.isEmpty && kind.texts.empty;
  const found = entries.length > 0 && countResults(entries.length);
  return (
    <Popover.Root open={isOpen}>
      <Popover.Anchor>
        <Input
          {...field}
          ref={input}
          mode={field.label ? "label" : "floating"}
          value={picker.text}
          placeholder={isSearching ? kind.texts.searching : placeholder}
          error={picker.error}
          disabled={picker.disabled}
          onChange={({ target }) => {
            setActiveId(undefined);
            picker.type(target.value);
          }}
          onKeyDown={handleKey}
          onFocus={handleFocus}
          onClick={() => setOpen(true)}
          onBlur={handleBlur}
          className="text-ellipsis"
          autoComplete="off"
          spellCheck={false}
          role="combobox"
          aria-autocomplete="list"
          aria-expanded={isOpen}
          aria-controls={isOpen ? listId : undefined}
          aria-activedescendant={active?.id}
        />
      </Popover.Anchor>
      <SuggestionPopover onEscape={() => setOpen(false)}>
        {/* Under the entries, which stay in their places. */}
        <p role="status" className={status ? `px-3 py-2.5 text-muted ${found ? "order-last" : ""}` : "sr-only"}>
          {status || found}
        </p>
        <div
          id={listId}
          role="listbox"
          aria-label={kind.texts.list}
          // The offer to create stays in view under a list that scrolls, unless it would hide what was found.
          className={`min-h-0 overflow-y-auto not-empty:p-1 ${creation ? "tall:scroll-pb-12 tall:*:last:sticky tall:*:last:-bottom-1" : ""}`}
        >
          {options.map(({ id, choose, content }) => (
            <SuggestionOption key={id} id={id} isActive={id === activeId} onChoose={choose}>
              {content}
            </SuggestionOption>
          ))}
        </div>
      </SuggestionPopover>
    </Popover.Root>
  );
};

const Entry = ({ label, detail }: { label: string; detail: string }) => (
  <>
    <strong className="block font-semibold">{label}</strong>
    <span className="block text-muted text-sm">{detail}</span>
  </>
);

const CreationEntry = ({ label }: { label: string }) => (
  <span className="flex items-center gap-2 font-semibold text-accent">
    <Plus size={18} strokeWidth={1.75} className="shrink-0" aria-hidden />
    {label}
  </span>
);
