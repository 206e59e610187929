import type { PropsWithChildren } from "react";
import { keepSignsWithWords } from "@/core/values/keepSignsWithWords";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

type InlineAlertProps = PropsWithChildren<{
  /** A sentence or whatever was thrown; nothing is shown without one. */
  error: unknown;
  fallback?: string;
  className?: string;
}>;

export const InlineAlert = ({
  error,
  fallback = "Opération impossible.",
  className = "",
  children,
}: InlineAlertProps) =>
  Boolean(error) && (
    <p role="alert" className={`col-span-full rounded-control bg-danger-soft p-3 text-danger ${className}`}>
      {keepSignsWithWords(getErrorMessage(error, fallback))} {children}
    </p>
  );
