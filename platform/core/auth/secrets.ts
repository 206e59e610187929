import { createCipheriv, createDecipheriv, createHash, hkdfSync, randomBytes } from "node:crypto";

/** A random token in base64url. */
export const newSecret = (bytes = 24) => randomBytes(bytes).toString("base64url");

/** Tokens are stored as hashes, so that the data file doesn't give them away. */
export const hashSecret = (secret: string) => createHash("sha256").update(secret).digest("hex");

const cipherName = "aes-256-gcm";
const ivBytes = 12;
const tagBytes = 16;
const cipherKey = (secret: string) => new Uint8Array(hkdfSync("sha256", secret, "", cipherName, 32));

/** The text as only `decrypt` with the same secret reads it. The secret must be a random one, not a password. */
export const encrypt = (text: string, secret: string) => {
  const iv = randomBytes(ivBytes);
  const cipher = createCipheriv(cipherName, cipherKey(secret), iv);
  const content = Buffer.concat([cipher.update(text), cipher.final()]);
  return Buffer.concat([iv, cipher.getAuthTag(), content]).toString("base64");
};

export const decrypt = (encrypted: string, secret: string) => {
  const bytes = Buffer.from(encrypted, "base64");
  const decipher = createDecipheriv(cipherName, cipherKey(secret), bytes.subarray(0, ivBytes));
  decipher.setAuthTag(bytes.subarray(ivBytes, ivBytes + tagBytes));
  return Buffer.concat([decipher.update(bytes.subarray(ivBytes + tagBytes)), decipher.final()]).toString();
};
