import { ApiHttpError, ApiProtocolError, isLostAnswer, isRefusal } from "@/core/records/apiErrors";
import { isSameValue } from "../form/mergeChanges";

/**
 * The creation of one record, however often a person presses: the platform carries it out once for each id. After a
 * success, the next press is for another record.
 */
export const createCreation = <Input, Result>() => {
  /** Null while nothing is recorded, as far as this device knows. With its `result`, the record is there. */
  let sent: { id: string; input: Input; result?: Result; isCorrected?: boolean } | null = null;

  return {
    isSent: () => sent !== null,
    forget: () => {
      sent = null;
    },

    /**
     * With `change`, what was sent without an answer goes again as it was, and the correction follows. Without it, the
     * correction goes under the same id, and the platform may say that the first is recorded.
     */
    send: async (
      input: Input,
      create: (input: Input, creationId: string) => Promise<Result>,
      change?: (input: Input, created: Result) => Promise<Result>,
    ) => {
      const creation = sent ?? { id: crypto.randomUUID(), input };
      try {
        creation.result ??= await create(change ? creation.input : input, creation.id);
      } catch (error) {
        if (isRefusal(error)) sent = null;
        else if (isLostAnswer(error) || error instanceof ApiHttpError || error instanceof ApiProtocolError)
          sent = creation;
        throw error;
      }
      sent = creation;
      if (change && (creation.isCorrected || !isSameValue(input, creation.input))) {
        creation.isCorrected = true;
        creation.result = await change(input, creation.result);
      }
      sent = null;
      return creation.result;
    },
  };
};
