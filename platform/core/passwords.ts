import { randomBytes, scryptSync, timingSafeEqual } from "node:crypto";

const derive = (password: string, salt: string) => scryptSync(password, salt, 32);

export const hashPassword = (password: string) => {
  const salt = randomBytes(16).toString("base64url");
  return `${salt}:${derive(password, salt).toString("base64url")}`;
};

export const isPassword = (password: string, hash: string) => {
  const [salt = "", expected = ""] = hash.split(":");
  return timingSafeEqual(derive(password, salt), Buffer.from(expected, "base64url"));
};
