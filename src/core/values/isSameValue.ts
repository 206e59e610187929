import { isPlainObject } from "./isPlainObject";

/** Whether a person sees no difference: an empty text or number is as good as none. */
export const isSameValue = (one: unknown, other: unknown): boolean => {
  if (Object.is(one, other) || (isEmpty(one) && isEmpty(other))) return true;
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((item, place) => isSameValue(item, other[place]));
  if (!isRecord(one) || !isRecord(other)) return false;
  return [...new Set([...Object.keys(one), ...Object.keys(other)])].every((name) =>
    isSameValue(one[name], other[name]),
  );
};

const isEmpty = (value: unknown) => value === undefined || value === null || value === "" || Number.isNaN(value);

/** A copy that a form's next changes don't reach. Its files stay the same ones. */
export const copyValues = <Values extends object>(values: Values): Values =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [name, copyValue(value)])) as Values;

const copyValue = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(copyValue);
  return isRecord(value) ? copyValues(value) : value;
};

/** A file is an object too, but one whose value isn't in its fields. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  isPlainObject(value) && Object.getPrototypeOf(value) === Object.prototype;
