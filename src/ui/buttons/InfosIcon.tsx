import { DismissableLayer, Popper } from "radix-ui/internal";
import { type FocusEvent, type PointerEvent, type ReactNode, useEffect, useState } from "react";
import { createPortal } from "react-dom";
import { popupLayer } from "../modal/popupLayer";

type InfosIconProps = {
  /** The tooltip's text. */
  labelIcon: string;
  placement?: "top" | "right" | "bottom" | "left";
  /** `false` disables the tooltip, where its text is already visible. */
  visible?: boolean;
  /** For an explanation of several lines, which a tap shows too. */
  tooltipMultiLine?: boolean;
  children: ReactNode;
};

const hoverDelayMs = 400;

/**
 * A tooltip for a control or an icon, shown on hover and on keyboard focus. Closed, it is only a `span`: a form or the
 * side menu has dozens, and Radix's `Tooltip` mounts its whole tree for each.
 */
export const InfosIcon = ({
  labelIcon,
  placement = "bottom",
  visible = true,
  tooltipMultiLine = false,
  children,
}: InfosIconProps) => {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [hovered, setHovered] = useState<HTMLElement | null>(null);
  useEffect(() => {
    if (!hovered) return;
    const timer = setTimeout(() => setAnchor(hovered), hoverDelayMs);
    return () => clearTimeout(timer);
  }, [hovered]);

  const show = (wrapper: HTMLElement | null) => {
    setHovered(null);
    setAnchor(wrapper);
  };
  const hide = () => show(null);
  const triggers = {
    onPointerEnter: ({ pointerType, currentTarget }: PointerEvent<HTMLElement>) => {
      if (pointerType !== "touch") setHovered(currentTarget);
    },
    onPointerLeave: ({ pointerType }: PointerEvent) => {
      if (pointerType !== "touch") hide();
    },
    // No tooltip when the focus comes back after a click.
    onFocus: ({ target, currentTarget }: FocusEvent<HTMLElement>) => {
      if (target.matches(":focus-visible")) show(currentTarget);
    },
    onBlur: hide,
    onClick: ({ currentTarget }: { currentTarget: HTMLElement }) => show(tooltipMultiLine ? currentTarget : null),
  };
  /** A bare icon isn't focusable: the keyboard and screen readers reach it through its wrapper. */
  const makeReachable = (wrapper: HTMLSpanElement | null) => {
    if (!wrapper || !tooltipMultiLine || wrapper.querySelector("a, button, input, [tabindex]")) return;
    Object.assign(wrapper, { tabIndex: 0, role: "img", ariaLabel: labelIcon });
  };

  return (
    <>
      <span ref={makeReachable} className="inline-flex" {...triggers}>
        {children}
      </span>
      {visible &&
        anchor &&
        createPortal(
          <Popper.Root>
            <Popper.Anchor virtualRef={{ current: anchor }} />
            <DismissableLayer.Root asChild onDismiss={hide} onFocusOutside={(event) => event.preventDefault()}>
              <Popper.Content
                role="tooltip"
                side={placement}
                sideOffset={6}
                collisionPadding={12}
                hideWhenDetached
                className={`${popupLayer} rounded-control bg-ink px-2.5 py-1.5 text-canvas text-sm transition-opacity starting:opacity-0 ${tooltipMultiLine ? "max-w-72" : "whitespace-nowrap"}`}
              >
                {labelIcon}
              </Popper.Content>
            </DismissableLayer.Root>
          </Popper.Root>,
          document.body,
        )}
    </>
  );
};
