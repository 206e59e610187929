import { isLostAnswer } from "@/core/records/apiErrors";

/**
 * Sends questions to the writing assistant. Asked again after a lost answer, the same question keeps its id, and isn't
 * paid for twice. A changed one is a new question.
 */
export const askOnce = <Question extends unknown[], Answer>(
  send: (...args: [...question: Question, requestId: string]) => Promise<Answer>,
) => {
  let unanswered = { question: "", requestId: "" };
  return async (...question: Question) => {
    const asked = JSON.stringify(question);
    if (asked !== unanswered.question) unanswered = { question: asked, requestId: crypto.randomUUID() };
    const answer = await send(...question, unanswered.requestId).catch(wordLostAnswer);
    unanswered.question = "";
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
