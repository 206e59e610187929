/** How an account, a journal or an analytic value is named: "411 — Clients". */
export const codeAndName = ({ code, name }: { code: string; name: string }) => `${code} — ${name}`;
