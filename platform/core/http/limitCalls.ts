import { Refusal } from "../refusal";

/** In an hour. The second stops who tries every account in turn, names none, or writes to strangers. */
const mostCalls = { forOneAccount: 100, inAll: 300 };
const hour = 60 * 60_000;

export type CallLimit = ReturnType<typeof createCallLimit>;

/** Stops who guesses passwords or codes, and who has e-mails sent to others. Nobody in trouble gets as far. */
export const createCallLimit = () => {
  const calls = new Map<string, number>();
  let end = 0;

  const count = (most: number, ...call: string[]) => {
    if (Date.now() > end) {
      calls.clear();
      end = Date.now() + hour;
    }
    const key = JSON.stringify(call);
    const made = (calls.get(key) ?? 0) + 1;
    calls.set(key, made);
    if (made > most) throw new Refusal(429, "rateLimitExceeded", "Trop de tentatives. Réessayez dans une heure.");
  };

  return {
    /** By one caller: a network address, or somebody who is signed in. */
    countCall: (path: string, caller: string, email: unknown) => {
      count(mostCalls.inAll, path, caller);
      // An account is found under any spelling of its e-mail.
      if (typeof email === "string") count(mostCalls.forOneAccount, path, caller, email.trim().toLowerCase());
    },
    /** By all callers together. Passwords aren't counted like this: any stranger could keep somebody out. */
    countForAccount: (purpose: string, email: string) => count(mostCalls.forOneAccount, purpose, email),
  };
};
