import { parseListValue } from "@/documents/records/sectionContent";

export const isValidEmail = (email: unknown) =>
  typeof email === "string" && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email.trim());

export const hasUsablePhone = (telephones: unknown) =>
  parseListValue(telephones).some((number) => /^\d{7,15}$/.test(String(number).replace(/\D/g, "")));
