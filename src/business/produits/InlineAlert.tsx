import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

type InlineAlertProps = {
  /** A sentence or whatever was thrown; nothing is shown without one. */
  error: unknown;
  fallback?: string;
};

export const InlineAlert = ({ error, fallback = "Opération impossible." }: InlineAlertProps) =>
  Boolean(error) && (
    <p role="alert" className="col-span-full rounded-control bg-danger-soft p-3 text-danger">
      {getErrorMessage(error, fallback)}
    </p>
  );
