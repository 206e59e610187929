import { createHash, randomBytes } from "node:crypto";

/** A text that nobody can guess, made of letters, digits, "-" and "_". */
export const newSecret = (bytes = 24) => randomBytes(bytes).toString("base64url");

/** What is kept of a secret: enough to recognise it, not to use it. */
export const hashSecret = (secret: string) => createHash("sha256").update(secret).digest("hex");
