import { vi } from "vitest";
import type { ApiErrorCode } from "@/core/records/apiErrors";

export const json = (status: number, body: unknown) =>
  new Response(JSON.stringify(body), { status, headers: { "content-type": "application/json" } });

export const success = (data: unknown) => json(200, { ok: true, data });

export const refusal = (status: number, code: ApiErrorCode, message = "Refusé.") =>
  json(status, { error: { code, message, details: null, fieldErrors: {}, requestId: "r1" } });

/** Answers every request in the platform's place, for tests; gives the requests as they came. */
export const stubPlatform = (answer: (request: Request) => Response | Promise<Response>) => {
  const requests: Request[] = [];
  vi.stubGlobal("fetch", async (url: string, init: RequestInit = {}) => {
    const request = new Request(url, init);
    requests.push(request.clone());
    const aborted = new Promise<never>((_resolve, reject) => {
      if (init.signal?.aborted) reject(init.signal.reason);
      init.signal?.addEventListener("abort", () => reject(init.signal?.reason));
    });
    return Promise.race([aborted, answer(request)]);
  });
  return requests;
};

export const pathOf = ({ url }: Request) => url.slice(new URL(url).origin.length);
