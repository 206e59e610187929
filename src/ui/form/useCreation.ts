import { useRef } from "react";
import { ApiHttpError } from "@/core/records/apiErrors";
import { isSameValue } from "./mergeChanges";

type Creation<Output, Result> = { id: string; sent: Output; created?: Result };

/**
 * The `submit` of a creation form whose record can be changed, too. What was typed while the record was created, or after
 * the answer to that was lost, changes it at the next press: sent as a creation again, it would be refused.
 */
export const useCreation = <Output, Result>(
  create: (output: Output, creationId: string) => Promise<Result>,
  change: (output: Output, created: Result) => Promise<unknown>,
) => {
  const latest = useRef<Creation<Output, Result>>(null);
  return async (output: Output, creationId: string): Promise<Result> => {
    if (latest.current?.id !== creationId) latest.current = { id: creationId, sent: output };
    const creation = latest.current;
    try {
      creation.created ??= await create(creation.sent, creationId);
    } catch (error) {
      if (error instanceof ApiHttpError) latest.current = null;
      throw error;
    }
    if (!isSameValue(output, creation.sent)) await change(output, creation.created);
    creation.sent = output;
    return creation.created;
  };
};
