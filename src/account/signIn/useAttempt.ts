import { useRef, useState } from "react";
import { type Refusal, readRefusal } from "./readRefusal";
import { signInErrorMessage } from "./signInErrorMessage";

/** One step of a form: whether its request is under way, and what the person reads when it fails. */
export const useAttempt = <Field extends string = never>(
  describe: (failure: unknown) => string = signInErrorMessage,
  fields: readonly Field[] = [],
) => {
  const [busy, setBusy] = useState(false);
  const [refusal, setRefusal] = useState<Refusal<Field>>({ error: null, fieldErrors: {} });
  const isRunning = useRef(false);

  /** Null when the person goes on typing: what was refused is being mended. */
  const setError = (error: string | null) => setRefusal({ error, fieldErrors: {} });
  const refuse = (fieldErrors: Refusal<Field>["fieldErrors"]) => setRefusal({ error: null, fieldErrors });

  const attempt = async (work: () => Promise<void>) => {
    // A second press can come before the button shows that it is busy.
    if (isRunning.current) return;
    isRunning.current = true;
    setError(null);
    setBusy(true);
    try {
      await work();
    } catch (failure) {
      setRefusal(readRefusal(failure, fields, describe));
    }
    isRunning.current = false;
    setBusy(false);
  };
  return { ...refusal, busy, setError, refuse, attempt };
};
export type Attempt = ReturnType<typeof useAttempt<string>>;
