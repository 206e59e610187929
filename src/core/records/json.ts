import * as v from "valibot";
import { isPlainObject } from "../values/isPlainObject";
import { plainObject } from "./answers";

export type JsonValue = null | string | number | boolean | JsonValue[] | { [key: string]: JsonValue };
export type JsonObject = { [key: string]: JsonValue };

const jsonScalar = v.union([v.null(), v.string(), v.boolean(), v.pipe(v.number(), v.finite())]);

/** Not a union of all kinds: its fault would be that of the whole value, whichever member is wrong. */
export const jsonValue: v.GenericSchema<unknown, JsonValue> = v.lazy((value) => {
  if (Array.isArray(value)) return jsonList;
  return isPlainObject(value) ? jsonObject : jsonScalar;
});
const jsonList = v.array(jsonValue);
export const jsonObject = v.pipe(plainObject, v.record(v.string(), jsonValue));
