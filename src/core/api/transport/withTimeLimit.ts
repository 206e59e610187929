import { ApiNetworkError } from "../../records/apiErrors";
import { type ApiRequestInit, isWrite } from "../requestInits";

const defaultTimeoutMs = 60_000;

/**
 * Runs a JSON request, from sending it to reading its body, and ends it in the network error when it takes too long.
 * It ends as an abort, so the module isn't marked unreachable. Uploads have no limit unless they ask for one.
 */
export const withTimeLimit = async <Result>(
  { timeoutMs, ...init }: ApiRequestInit,
  request: (init: RequestInit) => Promise<Result>,
) => {
  const isUpload = init.body instanceof FormData;
  if (timeoutMs === null || (timeoutMs === undefined && isUpload)) return request(init);

  const controller = new AbortController();
  const signal = init.signal ? AbortSignal.any([init.signal, controller.signal]) : controller.signal;
  let timer: ReturnType<typeof setTimeout> | undefined;
  // Raced as well as aborted: a request that waits for the session's renewal doesn't hear its signal.
  const timeout = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => {
      const error = new ApiNetworkError(new DOMException("Délai dépassé.", "TimeoutError"), isWrite(init));
      controller.abort(error);
      reject(error);
    }, timeoutMs ?? defaultTimeoutMs);
  });
  try {
    return await Promise.race([request({ ...init, signal }), timeout]);
  } finally {
    clearTimeout(timer);
  }
};
