/*
 * Hashes passwords with scrypt, checks them and sets the rule for new ones. A stored hash holds
 * the salt and the key, joined by a colon; both checks split it and derive a key again with the
 * same salt. The length is tested first, so an overlong password costs no derivation.
 */
import { randomBytes, scrypt, scryptSync, timingSafeEqual } from "node:crypto";
import { promisify } from "node:util";
import * as v from "valibot";

/** Reading a text of megabytes would keep everybody waiting. */
const longestPassword = 128;

const keyLength = 32;
const derive = (password: string, salt: string) => scryptSync(password, salt, keyLength);
const deriveAsync = promisify<string, string, number, Buffer>(scrypt);

export const hashPassword = (password: string) => {
  // The base64url alphabet has no colon, so splitting the hash at the colon is unambiguous.
  const salt = randomBytes(16).toString("base64url");
  return `${salt}:${derive(password, salt).toString("base64url")}`;
};

const saltOf = (hash: string) => hash.split(":")[0] ?? "";
/**
 * `timingSafeEqual` throws on different lengths, so a stored key must decode to exactly
 * `keyLength` bytes.
 */
const isKeyOf = (hash: string, key: Buffer) => timingSafeEqual(key, Buffer.from(hash.split(":")[1] ?? "", "base64url"));

/** For a transaction, which can't wait: everybody else does, for some 30 ms. */
export const isPassword = (password: string, hash: string) =>
  password.length <= longestPassword && isKeyOf(hash, derive(password, saltOf(hash)));

/** Computed beside the requests of others. */
export const isPasswordAsync = async (password: string, hash: string) =>
  password.length <= longestPassword && isKeyOf(hash, await deriveAsync(password, saltOf(hash), keyLength));

/**
 * The last pattern counts anything but an ASCII letter or digit as a symbol, even "é" or a space.
 */
const wantedCharacters = [/[a-z]/, /[A-Z]/, /[0-9]/, /[^A-Za-z0-9]/];

const isStrong = (password: string) =>
  password.length >= 8 &&
  password.length <= longestPassword &&
  wantedCharacters.every((wanted) => wanted.test(password));

export const newPassword = v.pipe(
  v.string(),
  v.check(isStrong, "Choisissez 8 à 128 caractères, avec une minuscule, une majuscule, un chiffre et un symbole."),
);
