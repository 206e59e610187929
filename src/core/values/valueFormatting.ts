/** Puts a value of a record into a text field. */
export const formatPrimitiveValue = (value: unknown, fieldName: string) => {
  if (value === null || value === undefined) return "";
  if (typeof value === "string" || typeof value === "number" || typeof value === "boolean") return String(value);
  throw new Error(`Le champ ${fieldName} doit être une valeur primitive.`);
};
