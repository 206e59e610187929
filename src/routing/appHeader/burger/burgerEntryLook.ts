/** The look of a line in the header's side panel. */
export const burgerEntryLook =
  "flex min-h-11 w-full items-center gap-3 rounded-control px-3 text-left hover:bg-accent-soft [&.active]:font-semibold [&.active]:text-accent";
