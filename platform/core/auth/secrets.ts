import { createHash, randomBytes } from "node:crypto";

/** A random token in base64url. */
export const newSecret = (bytes = 24) => randomBytes(bytes).toString("base64url");

/** Tokens are stored as hashes, so that the data file doesn't give them away. */
export const hashSecret = (secret: string) => createHash("sha256").update(secret).digest("hex");
