/*
 * Renders an anchor with a real href, and hands plain clicks to openLink instead of letting the
 * browser load the page.
 */
import type { ComponentProps } from "react";
import { isPlainClick } from "./isPlainClick";
import { type NavigationOptions, openLink } from "./openLink";

export type LinkProps = ComponentProps<"a"> & NavigationOptions & { href: string; replace?: boolean };

export const Link = ({ href, replace = false, scroll, onClick, ...anchor }: LinkProps) => (
  <a
    {...anchor}
    href={href}
    onClick={(event) => {
      // Runs for every click, including those left to the browser.
      onClick?.(event);
      if (!isPlainClick(event)) return;
      event.preventDefault();
      openLink(href, replace);
    }}
  />
);
