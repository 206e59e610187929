import { createHmac, randomBytes } from "node:crypto";

const alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ234567";
const stepSeconds = 30;

/** 20 random bytes in Base32. */
export const newTotpSecret = () => {
  const bits = [...randomBytes(20)].map((byte) => byte.toString(2).padStart(8, "0")).join("");
  return (bits.match(/.{5}/g) ?? []).map((five) => alphabet[Number.parseInt(five, 2)]).join("");
};

const decodeSecret = (secret: string) => {
  const bits = [...secret].map((letter) => alphabet.indexOf(letter).toString(2).padStart(5, "0")).join("");
  return Buffer.from((bits.match(/.{8}/g) ?? []).map((eight) => Number.parseInt(eight, 2)));
};

const currentStep = () => Math.floor(Date.now() / 1000 / stepSeconds);

/** The six-digit code of a time step (RFC 6238). */
export const totpCode = (secret: string, step = currentStep()) => {
  const counter = Buffer.alloc(8);
  counter.writeBigUInt64BE(BigInt(step));
  const digest = createHmac("sha1", decodeSecret(secret)).update(counter).digest();
  const offset = digest.readUInt8(digest.length - 1) & 0xf;
  return String((digest.readUInt32BE(offset) & 0x7fffffff) % 1_000_000).padStart(6, "0");
};

/** The time step whose code it is. Accepts one step before and after, for clock drift and slow typing. */
export const findTotpStep = (secret: string, code: string) =>
  [-1, 0, 1].map((steps) => currentStep() + steps).find((step) => totpCode(secret, step) === code);
