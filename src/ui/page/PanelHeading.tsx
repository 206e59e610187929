import type { PropsWithChildren } from "react";

const focus = (element: HTMLElement | null) => element?.focus();

type PanelHeadingProps = PropsWithChildren<{ takesFocus?: boolean; className?: string }>;

/** The heading of a panel that opens far from its button: it takes the focus, and so brings the page to the panel. */
export const PanelHeading = ({ takesFocus = true, className = "", children }: PanelHeadingProps) => (
  <h2
    ref={takesFocus ? focus : undefined}
    tabIndex={-1}
    className={`wrap-anywhere scroll-mt-24 font-semibold text-lg outline-none ${className}`}
  >
    {children}
  </h2>
);
