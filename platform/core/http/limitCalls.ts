import { Refusal } from "../refusal";

/** In an hour. The second stops who tries every account in turn, names none, or writes to strangers. */
const mostCalls = { forOneAccount: 100, inAll: 300 };
const hour = 60 * 60_000;

const keyOf = (...call: string[]) => JSON.stringify(call);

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
    const key = keyOf(...call);
    const made = (calls.get(key) ?? 0) + 1;
    calls.set(key, made);
    if (made > most) throw new Refusal(429, "rateLimitExceeded", "Trop de tentatives. Réessayez dans une heure.");
  };

  return {
    /** By one caller: a network address, or somebody who is signed in. */
    countCall: (path: string, caller: string, email: unknown) => {
      count(mostCalls.inAll, path, caller);
      // An account is found under any spelling of its e-mail. No e-mail is longer, and what is counted stays in memory.
      if (typeof email === "string")
        count(mostCalls.forOneAccount, path, caller, email.trim().toLowerCase().slice(0, 254));
    },
    /** By all callers together. Passwords aren't counted like this: any stranger could keep somebody out. */
    countForAccount: (purpose: string, email: string) => count(mostCalls.forOneAccount, purpose, email),
    /** After a new password. Once an hour, since whoever reads the account’s e-mails can choose one after another. */
    forgiveAccount: (purpose: string, email: string) => {
      const forgiven = keyOf("forgiven", purpose, email);
      if (!calls.has(forgiven)) calls.delete(keyOf(purpose, email));
      calls.set(forgiven, 1);
    },
  };
};
