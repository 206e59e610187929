/** The classes of a menu bar's buttons: its tabs, "Menu" and "Configuration". */
export const tabLook = (isActive: boolean) =>
  `admin-tab flex min-h-10 shrink-0 items-center gap-2 whitespace-nowrap rounded-control px-3 max-sm:rounded-[8px/12px] max-sm:border-transparent max-sm:border-y-4 max-sm:bg-clip-padding forced-colors:border-[Canvas]! pointer-coarse:min-h-11 disabled:cursor-not-allowed disabled:opacity-55 ${
    isActive ? "is-active bg-accent-soft font-semibold text-accent" : "text-muted hover:bg-accent-soft hover:text-ink"
  }`;
