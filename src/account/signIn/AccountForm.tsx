import { type FormEvent, type PropsWithChildren, type ReactNode, useEffect, useRef } from "react";
import { Button } from "@/ui/buttons/Button";
import type { Attempt } from "./useAttempt";

type AccountFormProps = PropsWithChildren<{
  title?: string;
  text?: ReactNode;
  attempt: Pick<Attempt, "busy" | "error" | "fieldErrors">;
  /** What the main button says, and what it says while its work is under way. */
  action: string;
  busyAction: string;
  onSubmit: () => void;
  /** The form took the place of another one: typing goes on in its first field. */
  takesFocus?: boolean;
  /** The other ways on, after the main button. */
  otherActions?: ReactNode;
  /** The way back to what stood here before. */
  back?: { label: string; onClick: () => void };
}>;

const focusInside = (form: HTMLFormElement | null, selector: string) =>
  form?.querySelector<HTMLInputElement>(selector)?.focus();

/** One step on the way into an account: what it asks, what stands against it, and how to go on. */
export const AccountForm = ({
  title,
  text,
  attempt: { busy, error, fieldErrors },
  action,
  busyAction,
  onSubmit,
  takesFocus = false,
  otherActions,
  back,
  children,
}: AccountFormProps) => {
  const form = useRef<HTMLFormElement>(null);

  useEffect(() => {
    if (takesFocus) focusInside(form.current, "input:not([readonly])");
  }, [takesFocus]);
  useEffect(() => {
    if (Object.keys(fieldErrors).length > 0) focusInside(form.current, "[aria-invalid=true]");
  }, [fieldErrors]);

  const submit = (event: FormEvent) => {
    event.preventDefault();
    onSubmit();
  };
  return (
    <form ref={form} noValidate onSubmit={submit} className="flex flex-col gap-4">
      {title && <h2 className="-mb-3 text-lg font-semibold">{title}</h2>}
      {text && <p className="text-pretty text-muted">{text}</p>}
      {children}
      {error && (
        <p role="alert" className="text-danger">
          {error}
        </p>
      )}
      <div className="flex flex-col gap-2">
        <Button type="submit" look="main" busy={busy}>
          {busy ? busyAction : action}
        </Button>
        {otherActions}
        {back && (
          <Button look="quiet" disabled={busy} onClick={back.onClick}>
            {back.label}
          </Button>
        )}
      </div>
    </form>
  );
};
