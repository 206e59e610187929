import { ApiHttpError, ApiProtocolError, isLostAnswer, isRefusal } from "@/core/records/apiErrors";
import { isSameValue } from "@/core/values/isSameValue";

/**
 * The creation of one record, however often a person presses: the platform carries it out once for each id. A refusal
 * leaves the id free, and says with a 409 that the first is recorded. After that or a success, the next press is for
 * another record.
 */
export const createCreation = <Input, Result>() => {
  let id = crypto.randomUUID();
  /** Null while nothing was sent, or it was refused. With its `result`, the record is there. */
  let sent: { input: Input; result?: Result; isCorrected?: boolean; wasLeft?: boolean } | null = null;

  const forget = () => {
    id = crypto.randomUUID();
    sent = null;
  };

  return {
    isSent: () => sent !== null,
    forget,

    /** Whoever comes back may type another record: it no longer corrects the first, which is refused as recorded. */
    comeBack: () => {
      if (sent) sent = { input: sent.input, wasLeft: true };
    },

    /**
     * With `correct`, what was sent without an answer goes again as it was, and the correction follows. Without it, the
     * correction goes under the same id.
     */
    send: async (
      input: Input,
      create: (input: Input, creationId: string) => Promise<Result>,
      correct?: (input: Input, created: Result) => Promise<Result>,
    ) => {
      const creation = sent ?? { input };
      const mayCorrect = correct && !creation.wasLeft;
      try {
        creation.result ??= await create(mayCorrect ? creation.input : input, id);
      } catch (error) {
        if (isRefusal(error)) sent = null;
        else if (isLostAnswer(error) || error instanceof ApiHttpError || error instanceof ApiProtocolError)
          sent = creation;
        if (error instanceof ApiHttpError && error.status === 409) forget();
        throw error;
      }
      sent = creation;
      // A correction whose answer was lost goes again, even if it was taken back.
      if (mayCorrect && (creation.isCorrected || !isSameValue(input, creation.input))) {
        creation.isCorrected = true;
        creation.result = await correct(input, creation.result);
      }
      forget();
      return creation.result;
    },
  };
};
