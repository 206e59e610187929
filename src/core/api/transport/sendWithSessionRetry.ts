import type { ApiErrorBody } from "@/core/records/apiEnvelopes";
import { renewSession } from "./sessionRenewal";

/** Where an expired session is no reason to renew: these requests begin, renew or end one. */
const sessionPaths = ["/auth/login", "/auth/login/2fa", "/auth/register", "/auth/refresh", "/auth/logout"];

const refusalListeners = new Set<() => void>();

/** Calls back when a request is refused for want of a session and no renewal has mended that. */
export const onSessionRefused = (listener: () => void) => {
  refusalListeners.add(listener);
  return () => void refusalListeners.delete(listener);
};

/** Sends a request; when the session has expired, renews it and sends the request a second and last time. */
export const sendWithSessionRetry = async <Answer extends { status: number }>(
  path: string,
  send: () => Promise<Answer>,
  readError: (answer: Answer) => ApiErrorBody | Promise<ApiErrorBody>,
) => {
  const answer = await send();
  if (answer.status !== 401) return answer;
  const { code } = await readError(answer);
  if (sessionPaths.includes(path) || (code !== "sessionExpired" && code !== "authenticationRequired")) return answer;

  const lastAnswer = code === "sessionExpired" && (await renewSession()) ? await send() : answer;
  // The session check reads its own refusal.
  if (lastAnswer.status === 401 && path !== "/auth/me") for (const listener of refusalListeners) listener();
  return lastAnswer;
};
