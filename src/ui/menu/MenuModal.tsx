import { EllipsisVertical } from "lucide-react";
import { type CSSProperties, isValidElement, type ReactNode } from "react";
import { keepPressesInside } from "../buttons/keepPressesInside";
import { PopupMenuContent, PopupMenuItem, PopupMenuPortal, PopupMenuRoot, PopupMenuTrigger } from "./PopupMenu";
import { usePendingActions } from "./usePendingActions";

export type MenuModalItem = {
  key?: string | number;
  label: ReactNode;
  icon?: ReactNode;
  /** While the promise that it may return is open, the item can't be chosen again. */
  onClick?: () => unknown;
  disabled?: boolean;
  danger?: boolean;
  className?: string;
};

/** The upper placements name the corner of the button from which the menu grows, the lower ones the edge it keeps. */
const placements = {
  "bottom-left": { side: "bottom", align: "start" },
  bottom: { side: "bottom", align: "center" },
  "bottom-right": { side: "bottom", align: "end" },
  "top-left": { side: "top", align: "end" },
  top: { side: "top", align: "center" },
  "top-right": { side: "top", align: "start" },
} as const;
export type MenuPlacement = keyof typeof placements;

type MenuModalProps = {
  items?: readonly MenuModalItem[];
  placement?: MenuPlacement;
  placementStyle?: CSSProperties;
  trigger?: ReactNode;
  triggerIcon?: ReactNode;
  ariaLabel?: string;
};

/** The menu of what can be done with something: a row, a card, a page. */
export const MenuModal = ({
  items = [],
  placement = "bottom-left",
  placementStyle,
  trigger,
  triggerIcon,
  ariaLabel = "Actions",
}: MenuModalProps) => {
  const { isPending, run } = usePendingActions();
  return (
    <span className="cursor inline-flex" {...keepPressesInside}>
      <PopupMenuRoot>
        <PopupMenuTrigger>
          {isValidElement(trigger) ? (
            trigger
          ) : (
            <button
              type="button"
              aria-label={trigger ? undefined : ariaLabel}
              className="grid min-h-10 min-w-10 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink pointer-coarse:min-h-11 pointer-coarse:min-w-11"
            >
              {trigger ?? triggerIcon ?? <EllipsisVertical size={16} strokeWidth={1.75} aria-hidden />}
            </button>
          )}
        </PopupMenuTrigger>
        <PopupMenuPortal>
          <PopupMenuContent {...placements[placement]} className="menu-popup-content" style={placementStyle}>
            {items.map(({ label, icon, onClick, disabled = false, danger = false, className = "", ...item }, index) => {
              const key = String(item.key ?? index);
              return (
                <PopupMenuItem
                  key={key}
                  disabled={disabled || isPending(key)}
                  onSelect={() => onClick && run(key, onClick)}
                  className={`cursor [&.menu-popup-btn--danger]:text-danger ${danger ? "menu-popup-btn--danger" : ""} ${className}`}
                >
                  {icon}
                  {label}
                </PopupMenuItem>
              );
            })}
          </PopupMenuContent>
        </PopupMenuPortal>
      </PopupMenuRoot>
    </span>
  );
};
