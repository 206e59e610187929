import type { ComponentProps } from "react";
import { Button } from "@/ui/buttons/Button";

type ProviderButtonProps = ComponentProps<typeof Button> & { provider: "Google" | "Facebook" };

const marks = {
  Google: "M20.5 12h-8m8 0a8.5 8.5 0 1 1-2.5-6",
  Facebook: "M16.5 3h-2A4.5 4.5 0 0 0 10 7.500V10H7v4h3v7h4v-7h3l1-4h-4V7.500a1 1 0 0 1 1-1h2.500z",
};

export const ProviderButton = ({ provider, children, onClick, ...button }: ProviderButtonProps) => (
  // The errors of the fields above push it down, under the second half of a double press on the form's own button.
  <Button {...button} onClick={(event) => event.detail < 2 && onClick?.(event)}>
    {!button.busy && (
      <svg viewBox="0 0 24 24" aria-hidden className="size-5 fill-none stroke-current" strokeWidth={2}>
        <path d={marks[provider]} strokeLinecap="round" strokeLinejoin="round" />
      </svg>
    )}
    {children}
  </Button>
);
