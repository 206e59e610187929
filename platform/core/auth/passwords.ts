import { randomBytes, scryptSync, timingSafeEqual } from "node:crypto";
import * as v from "valibot";

const longestPassword = 128;

const derive = (password: string, salt: string) => scryptSync(password, salt, 32);

export const hashPassword = (password: string) => {
  const salt = randomBytes(16).toString("base64url");
  return `${salt}:${derive(password, salt).toString("base64url")}`;
};

export const isPassword = (password: string, hash: string) => {
  // Reading a text of megabytes would keep everybody waiting.
  if (password.length > longestPassword) return false;
  const [salt = "", expected = ""] = hash.split(":");
  return timingSafeEqual(derive(password, salt), Buffer.from(expected, "base64url"));
};

const wantedCharacters = [/[a-z]/, /[A-Z]/, /[0-9]/, /[^A-Za-z0-9]/];

const isStrong = (password: string) =>
  password.length >= 8 &&
  password.length <= longestPassword &&
  wantedCharacters.every((wanted) => wanted.test(password));

export const newPassword = v.pipe(
  v.string(),
  v.check(isStrong, "Choisissez 8 à 128 caractères, avec une minuscule, une majuscule, un chiffre et un symbole."),
);
