import * as v from "valibot";
import { type JsonObject, jsonObject } from "@/core/records/json";

export const toJsonText = (value: unknown) => JSON.stringify(value, null, 2);

/** The object that a text holds. `notAnObject` is the refusal of any other JSON value. */
export const parseJsonObject = (text: string, notAnObject: string): JsonObject => {
  const { success, output } = v.safeParse(jsonObject, parseJson(text));
  if (!success) throw new Error(notAnObject);
  return output;
};

/** The parser’s own message says where the fault is, but in English. */
const parseJson = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch (error) {
    throw error instanceof SyntaxError ? new Error(`Le texte n’est pas un JSON valide : ${error.message}`) : error;
  }
};
