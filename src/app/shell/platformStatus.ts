import { apiUrl } from "@/core/api/transport/apiUrl";

const ask = () => fetch(apiUrl("/status"), { cache: "no-store", signal: AbortSignal.timeout(6000) });

let early: Promise<Response> | null = null;

/** Asks the platform ahead of the code that needs its answer. Nothing leaves a device without a network. */
export const prefetchPlatformStatus = () => {
  if (!navigator.onLine) return;
  early = ask();
  // A failure belongs to whoever takes the answer.
  early.catch(() => {});
};

/** Whether the platform answers. */
export const isPlatformUp = async () => {
  const answer = early ?? ask();
  early = null;
  return (await answer).ok;
};
