import * as v from "valibot";
import { isPlainObject } from "../values/isPlainObject";
import { ApiProtocolError } from "./apiErrors";

export const missingData = (path: string) => `La donnée API obligatoire ${path} est absente ou invalide.`;

/**
 * Makes the parser of an answer’s data. Its error names the first value that breaks the schema by its path, as in
 * "data.sessions[2].userAgent". `describeFault` also gets the message that a rule of the schema brings, or "".
 */
export const answerParser =
  <Schema extends v.GenericSchema>(
    schema: Schema,
    describeFault: (path: string, message: string) => string = missingData,
    root = "data",
  ) =>
  (data: unknown): v.InferOutput<Schema> => {
    const result = v.safeParse(schema, data, { abortEarly: true, message: "" });
    if (result.success) return result.output;
    const [{ path = [], message }] = result.issues;
    const place = path.map(({ key }) => (typeof key === "number" ? `[${key}]` : `.${key}`)).join("");
    throw new ApiProtocolError(describeFault(root + place, message), 200);
  };

export const plainObject = v.custom<Record<string, unknown>>(isPlainObject);

/** A record that may hold more than these members: the rest is left out. A missing one is read as undefined. */
export const openObject = <Entries extends v.ObjectEntries>(entries: Entries, message?: string) =>
  v.pipe(
    v.custom<Record<string, unknown>>(isPlainObject, message),
    v.transform((record) => Object.fromEntries(Object.keys(entries).map((key) => [key, record[key]]))),
    v.object(entries),
  );

/**
 * A record with exactly these members. A key too many or too few is a fault of the whole record, found before those of
 * its members. `first` holds what is checked between the two.
 */
export const exactObject = <Entries extends v.ObjectEntries>(
  entries: Entries,
  first: v.GenericSchema<Record<string, unknown>> = plainObject,
) => {
  const required = Object.keys(entries).filter((key) => entries[key]?.type !== "optional");
  return v.pipe(
    plainObject,
    v.check(
      (record) =>
        required.every((key) => Object.hasOwn(record, key)) &&
        Object.keys(record).every((key) => Object.hasOwn(entries, key)),
    ),
    first,
    v.object(entries),
  );
};

/** A check that finds the key at fault, which the value need not have. `v.forward` suits those that it has. */
export const faultyKey = <Value>(find: (value: Value) => string | false | undefined) =>
  v.rawCheck<Value>(({ dataset: { typed, value }, addIssue }) => {
    const key = typed && find(value);
    if (key) addIssue({ path: [{ type: "unknown", origin: "value", input: value, key, value: undefined }] });
  });

export const filledText = v.pipe(v.string(), v.nonEmpty());
export const filledTextOrNull = v.nullable(filledText);
export const count = v.pipe(v.number(), v.safeInteger(), v.minValue(0));

/** An ISO 8601 date with its time. */
export const dateTime = v.pipe(
  v.string(),
  v.check((text) => /^\d{4}-\d{2}-\d{2}T/.test(text) && !Number.isNaN(Date.parse(text))),
);
