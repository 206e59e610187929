import { isLostAnswer } from "@/core/records/apiErrors";

/**
 * Sends questions to the writing assistant. Asked again after a lost answer, the same question keeps its id, and isn't
 * paid for twice. A changed one is a new question.
 */
export const askOnce = <Question extends unknown[], Answer>(
  send: (...args: [...question: Question, requestId: string]) => Promise<Answer>,
) => {
  /** The ids of the questions that have no answer yet. */
  const unanswered = new Map<string, string>();
  return async (...question: Question) => {
    const asked = JSON.stringify(question);
    const requestId = unanswered.get(asked) ?? crypto.randomUUID();
    unanswered.set(asked, requestId);
    const answer = await send(...question, requestId).catch(wordLostAnswer);
    unanswered.delete(asked);
    return answer;
  };
};

const wordLostAnswer = (error: unknown) => {
  if (!isLostAnswer(error)) throw error;
  throw new Error(
    "La connexion a été perdue avant la réponse de l’IA. Réessayez : la même demande ne sera pas débitée deux fois.",
    { cause: error },
  );
};
