import { Tooltip } from "radix-ui";
import { type ReactNode, useState } from "react";
import { popupLayer } from "../modal/popupLayer";

type InfosIconProps = {
  /** What the hint says. */
  labelIcon: string;
  placement?: "top" | "right" | "bottom" | "left";
  /** `false` keeps the hint away, where the text is already to be read. */
  visible?: boolean;
  /** An explanation of several lines. As there is more in it than a name, a tap shows it too. */
  tooltipMultiLine?: boolean;
  children: ReactNode;
};

/** A hint beside a control or an icon, for the pointer and the keyboard. */
export const InfosIcon = ({
  labelIcon,
  placement = "bottom",
  visible = true,
  tooltipMultiLine = false,
  children,
}: InfosIconProps) => {
  const [open, setOpen] = useState(false);
  /** An icon that explains is no control: the keyboard and screen readers reach it through its wrapper. */
  const makeReachable = (wrapper: HTMLSpanElement | null) => {
    if (!wrapper || !tooltipMultiLine || wrapper.querySelector("a, button, input, [tabindex]")) return;
    Object.assign(wrapper, { tabIndex: 0, role: "img", ariaLabel: labelIcon });
  };
  return (
    <Tooltip.Provider delayDuration={400}>
      <Tooltip.Root open={visible && open} onOpenChange={setOpen}>
        <Tooltip.Trigger
          asChild
          onClick={() => setOpen(tooltipMultiLine)}
          // A control that gets the focus back after a press needs no hint.
          onFocus={(event) => {
            if (!event.target.matches(":focus-visible")) event.preventDefault();
          }}
        >
          <span ref={makeReachable} className="inline-flex">
            {children}
          </span>
        </Tooltip.Trigger>
        <Tooltip.Portal>
          <Tooltip.Content
            side={placement}
            sideOffset={6}
            collisionPadding={12}
            className={`${popupLayer} rounded-control bg-ink px-2.5 py-1.5 text-canvas text-sm transition-opacity starting:opacity-0 ${tooltipMultiLine ? "max-w-72" : "whitespace-nowrap"}`}
          >
            {labelIcon}
          </Tooltip.Content>
        </Tooltip.Portal>
      </Tooltip.Root>
    </Tooltip.Provider>
  );
};
