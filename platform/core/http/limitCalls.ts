import { Refusal } from "../refusal";

/** From one network address. The second stops who tries every account in turn, names none, or writes to strangers. */
const mostCalls = { forOneAccount: 100, inAll: 300 };
const hour = 60 * 60_000;

/** Stops who guesses passwords or codes, and who has e-mails sent to others. Nobody in trouble gets as far. */
export const createCallLimit = () => {
  const calls = new Map<string, number>();
  let end = 0;

  const count = (most: number, ...caller: string[]) => {
    const key = JSON.stringify(caller);
    const made = (calls.get(key) ?? 0) + 1;
    calls.set(key, made);
    if (made > most) throw new Refusal(429, "rateLimitExceeded", "Trop de tentatives. Réessayez dans une heure.");
  };

  return (path: string, address: string, email: unknown) => {
    if (Date.now() > end) {
      calls.clear();
      end = Date.now() + hour;
    }
    count(mostCalls.inAll, path, address);
    // An account is found under any spelling of its e-mail.
    if (typeof email === "string") count(mostCalls.forOneAccount, path, address, email.trim().toLowerCase());
  };
};
