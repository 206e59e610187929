import { useCallback, useRef, useState } from "react";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";

type Operation = () => Promise<unknown>;

/** Runs the changes of a workspace one at a time, and tells how each one ended. */
export const useMutationRunner = () => {
  const isRunning = useRef(false);
  const [actionPending, setActionPending] = useState(false);

  /** `reload` reads again what the action changed, before its success is told. */
  const runMutation = useCallback(async (action: Operation, success: string, reload?: Operation) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setActionPending(true);
    try {
      await action();
      await reload?.();
      showToast("success", success);
    } catch (error) {
      showToast("error", getErrorMessage(error, "Une erreur inattendue est survenue."));
    } finally {
      isRunning.current = false;
      setActionPending(false);
    }
  }, []);
  return { actionPending, runMutation };
};
