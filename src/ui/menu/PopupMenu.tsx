import { DropdownMenu, Slot } from "radix-ui";
import {
  type ComponentProps,
  createContext,
  type KeyboardEvent,
  type ReactElement,
  type ReactNode,
  type Ref,
  type RefObject,
  useContext,
  useId,
  useImperativeHandle,
  useRef,
  useState,
} from "react";
import { popupLayer } from "../modal/popupLayer";

type PopupMenu = {
  /**
   * Undefined until somebody comes to the button. A list has a menu in each row, and every menu that is there listens to
   * every key.
   */
  open: boolean | undefined;
  setOpen: (open: boolean) => void;
  trigger: RefObject<HTMLElement | null>;
};

const PopupMenuContext = createContext<PopupMenu | null>(null);

const usePopupMenu = () => {
  const menu = useContext(PopupMenuContext);
  if (!menu) throw new Error("Un menu doit être placé dans PopupMenuRoot.");
  return menu;
};

export const PopupMenuRoot = ({ children }: { children: ReactNode }) => {
  const [open, setOpen] = useState<boolean>();
  const trigger = useRef<HTMLElement>(null);
  return <PopupMenuContext value={{ open, setOpen, trigger }}>{children}</PopupMenuContext>;
};

/** Makes the given button open the menu: on the click, so that a finger on its way to scroll doesn't. */
export const PopupMenuTrigger = ({ children }: { children: ReactElement }) => {
  const { open, setOpen, trigger } = usePopupMenu();
  const openWithArrow = (event: KeyboardEvent) => {
    if (event.key !== "ArrowDown") return;
    event.preventDefault();
    setOpen(true);
  };
  return (
    <Slot.Root
      ref={trigger}
      id={useId()}
      aria-haspopup="menu"
      aria-expanded={open === true}
      onFocus={() => setOpen(open ?? false)}
      onClick={() => setOpen(!open)}
      onKeyDown={openWithArrow}
    >
      {children}
    </Slot.Root>
  );
};

/** Hands the menu the button that stands elsewhere, to be placed beside it and to give it the focus back. */
const TriggerStandIn = ({ ref }: { ref?: Ref<HTMLElement | null> }) => {
  const { trigger } = usePopupMenu();
  useImperativeHandle<HTMLElement | null, HTMLElement | null>(ref, () => trigger.current, [trigger]);
  return null;
};

export const PopupMenuPortal = ({ children }: { children: ReactNode }) => {
  const { open, setOpen } = usePopupMenu();
  if (open === undefined) return null;
  return (
    <DropdownMenu.Root modal={false} open={open} onOpenChange={setOpen}>
      <DropdownMenu.Trigger asChild>
        <TriggerStandIn />
      </DropdownMenu.Trigger>
      <DropdownMenu.Portal>{children}</DropdownMenu.Portal>
    </DropdownMenu.Root>
  );
};

export const PopupMenuContent = ({ className = "", ...content }: ComponentProps<typeof DropdownMenu.Content>) => {
  const { trigger } = usePopupMenu();
  return (
    <DropdownMenu.Content
      aria-labelledby={trigger.current?.id}
      sideOffset={6}
      collisionPadding={12}
      // A press on the button closes the menu by itself; closing here as well would open it again.
      onInteractOutside={(event) => {
        if (event.target instanceof Node && trigger.current?.contains(event.target)) event.preventDefault();
      }}
      // What was chosen may have opened a dialog, which keeps the focus.
      onCloseAutoFocus={(event) => {
        if (document.activeElement !== document.body) event.preventDefault();
      }}
      className={`${popupLayer} wrap-anywhere max-h-(--radix-dropdown-menu-content-available-height) min-w-40 max-w-[calc(100vw-24px)] origin-(--radix-dropdown-menu-content-transform-origin) overflow-y-auto rounded-control border border-line bg-raised p-1 text-ink shadow-float outline-none transition starting:scale-95 starting:opacity-0 ${className}`}
      {...content}
    />
  );
};

export const PopupMenuItem = ({ className = "", ...item }: ComponentProps<typeof DropdownMenu.Item>) => (
  <DropdownMenu.Item
    className={`-outline-offset-2 flex min-h-10 w-full cursor-pointer select-none items-center gap-2 rounded-control px-3 text-left data-disabled:cursor-not-allowed data-highlighted:bg-accent-soft data-disabled:opacity-55 pointer-coarse:min-h-11 ${className}`}
    {...item}
  />
);
