import type { ApiErrorBody } from "@/core/records/apiErrors";
import { renewSession } from "./sessionRenewal";

/** Where an expired session is no reason to renew: these requests begin, renew or end one. */
const sessionPaths = ["/auth/login", "/auth/login/2fa", "/auth/register", "/auth/refresh", "/auth/logout"];

/** Sends a request; when the session has expired, renews it and sends the request a second and last time. */
export const sendWithSessionRetry = async <Answer extends { status: number }>(
  path: string,
  send: () => Promise<Answer>,
  readError: (answer: Answer) => ApiErrorBody | Promise<ApiErrorBody>,
) => {
  const answer = await send();
  if (answer.status !== 401) return answer;
  const { code } = await readError(answer);
  const isRenewable = code === "sessionExpired" && !sessionPaths.includes(path);
  return isRenewable && (await renewSession()) ? send() : answer;
};
