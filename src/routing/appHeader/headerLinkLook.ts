/** The look of what stands among the links of the header. */
export const headerLinkLook = (isActive: boolean) =>
  `flex min-h-10 items-center gap-1 whitespace-nowrap rounded-control px-1.5 xl:px-3 hover:bg-accent-soft ${
    isActive ? "active bg-accent-soft text-accent" : "text-muted hover:text-ink"
  }`;
