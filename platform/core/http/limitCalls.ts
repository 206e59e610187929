import { Refusal } from "../refusal";

const mostCalls = 100;
const hour = 60 * 60_000;

/** Stops who guesses passwords or codes, and who has e-mails sent to strangers. Nobody in trouble gets as far. */
export const createCallLimit = () => {
  const calls = new Map<string, number>();
  let end = 0;
  return (caller: string) => {
    if (Date.now() > end) {
      calls.clear();
      end = Date.now() + hour;
    }
    const count = (calls.get(caller) ?? 0) + 1;
    calls.set(caller, count);
    if (count > mostCalls) throw new Refusal(429, "rateLimitExceeded", "Trop de tentatives. Réessayez dans une heure.");
  };
};
