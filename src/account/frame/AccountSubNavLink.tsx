/*
 * Draws one line of an account submenu as a button, a link or plain text, depending on whether it
 * has an action, an address it may open, or neither.
 */
import { isPathUnder } from "@/core/navigation/appPaths";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import type { AccountSubNavItem } from "./flattenAccountMenuTabs";

const look = "flex min-h-10 w-full items-center rounded-control px-3 text-left pointer-coarse:min-h-11";
const pressable =
  "hover:not-disabled:bg-accent-soft disabled:opacity-55 aria-[current]:font-semibold aria-[current]:text-accent";

type AccountSubNavLinkProps = { item: AccountSubNavItem; pathname: string };

export const AccountSubNavLink = ({ item: { label, disabled, href, onSelect }, pathname }: AccountSubNavLinkProps) => {
  // An action wins over an address: a line with both becomes a button and its `href` isn't used.
  if (onSelect)
    return (
      <button type="button" disabled={disabled} onClick={onSelect} className={`${look} ${pressable}`}>
        {label}
      </button>
    );
  // A link has no disabled state in HTML, so a disabled address falls through to the plain text
  // below.
  if (href && !disabled)
    return (
      <CrossHostLink
        href={href}
        aria-current={isPathUnder(pathname, href) ? "page" : undefined}
        className={`${look} ${pressable}`}
      >
        {label}
      </CrossHostLink>
    );
  return (
    <span aria-disabled={disabled || undefined} className={`${look} text-muted`}>
      {label}
    </span>
  );
};
