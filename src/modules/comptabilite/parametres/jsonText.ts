import { isPlainObject, type JsonObject, readJsonObject } from "@/core/records/checks";

export const toJsonText = (value: unknown) => JSON.stringify(value, null, 2);

/** The object that a text holds. `notAnObject` is the refusal of any other JSON value. */
export const parseJsonObject = (text: string, notAnObject: string): JsonObject => {
  const value = parseJson(text);
  if (!isPlainObject(value)) throw new Error(notAnObject);
  return readJsonObject(value, "JSON");
};

/** The parser’s own message says where the fault is, but in English. */
const parseJson = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch (error) {
    throw error instanceof SyntaxError ? new Error(`Le texte n’est pas un JSON valide : ${error.message}`) : error;
  }
};
