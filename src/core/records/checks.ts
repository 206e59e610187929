import { ApiProtocolError } from "./apiErrors";

export type JsonValue = null | string | number | boolean | JsonValue[] | { [key: string]: JsonValue };
export type JsonObject = { [key: string]: JsonValue };

type UnknownRecord = Record<string, unknown>;

/** Reads one member of a record: the record (already known to be an object), the member's key, the record's path. */
export type FieldReader<Value> = (record: UnknownRecord, key: string, path: string) => Value;

/** Reads a value that stands at a path of its own: a whole record or the element of a list. */
export type ValueReader<Value> = (value: unknown, path: string) => Value;

/** A value of a successful answer that is not what it should be; `path` says which one. */
class ApiDataError extends ApiProtocolError {
  constructor(
    readonly path: string,
    message = `La donnée API obligatoire ${path} est absente ou invalide.`,
  ) {
    super(message, 200);
  }
}

export const apiDataError = (path: string) => new ApiDataError(path);

/** Reads an answer whose failures are told in a sentence of its own. */
export const readWithMessage = <Value>(read: () => Value, message: (path: string) => string): Value => {
  try {
    return read();
  } catch (error) {
    throw error instanceof ApiDataError ? new ApiDataError(error.path, message(error.path)) : error;
  }
};

export const isPlainObject = (value: unknown): value is UnknownRecord =>
  typeof value === "object" && value !== null && !Array.isArray(value);

export const requireApiObject = (value: unknown, path: string): UnknownRecord => {
  if (!isPlainObject(value)) throw apiDataError(path);
  return value;
};

export const requireExactKeys = (record: UnknownRecord, keys: readonly string[], path: string) => {
  const isExact = Object.keys(record).length === keys.length && keys.every((key) => Object.hasOwn(record, key));
  if (!isExact) throw apiDataError(path);
};

export const requireArray = (value: unknown, path: string): unknown[] => {
  if (!Array.isArray(value)) throw apiDataError(path);
  return value;
};

const fieldReader =
  <Value>(accepts: (value: unknown) => value is Value): FieldReader<Value> =>
  (record, key, path) => {
    const value = record[key];
    if (!accepts(value)) throw apiDataError(`${path}.${key}`);
    return value;
  };

export const isPositiveInteger = (value: unknown): value is number => Number.isSafeInteger(value) && Number(value) >= 1;
const hasAtMostTwoDecimals = (value: number) => Math.round(value * 100) / 100 === value;

export const readNonEmptyString = fieldReader((value): value is string => typeof value === "string" && value !== "");
export const readNullableString = fieldReader(
  (value): value is string | null => value === null || typeof value === "string",
);
export const readPositiveInteger = fieldReader(isPositiveInteger);
export const readNonNegativeInteger = fieldReader((value): value is number => value === 0 || isPositiveInteger(value));
export const readNullablePositiveInteger = fieldReader(
  (value): value is number | null => value === null || isPositiveInteger(value),
);
export const readMoneyAmount = fieldReader(
  (value): value is number =>
    typeof value === "number" && Number.isFinite(value) && value >= 0 && hasAtMostTwoDecimals(value),
);
export const readBoolean = fieldReader((value): value is boolean => typeof value === "boolean");
export const readTrue = fieldReader((value): value is true => value === true);

export const readEnumValue = <Value extends string>(
  record: UnknownRecord,
  key: string,
  values: readonly Value[],
  path: string,
): Value => oneOf(values)(record, key, path);

/** An ISO 8601 date with its time. */
export const readDateTime: ValueReader<string> = (value, path) => {
  if (typeof value !== "string" || !/^\d{4}-\d{2}-\d{2}T/.test(value) || Number.isNaN(Date.parse(value)))
    throw apiDataError(path);
  return value;
};

/** A text that says something, trimmed before its length is checked. */
export const trimmedText =
  (longest: number): ValueReader<string> =>
  (value, path) => {
    const text = typeof value === "string" ? value.trim() : "";
    if (text === "" || text.length > longest) throw apiDataError(path);
    return text;
  };

export const numberBetween =
  (lowest: number, highest: number): ValueReader<number> =>
  (value, path) => {
    if (typeof value !== "number" || !(value >= lowest && value <= highest)) throw apiDataError(path);
    return value;
  };

/** The readers that take a value and its own path, made to read a member of a record. */
export const field =
  <Value>(read: ValueReader<Value>): FieldReader<Value> =>
  (record, key, path) =>
    read(record[key], `${path}.${key}`);

export const oneOf = <Value extends string>(values: readonly Value[]): FieldReader<Value> =>
  fieldReader((value): value is Value => values.some((allowed) => allowed === value));

export const oneOfOrNull = <Value extends string>(values: readonly Value[]): FieldReader<Value | null> =>
  fieldReader((value): value is Value | null => value === null || values.some((allowed) => allowed === value));

export const nullable =
  <Value>(read: ValueReader<Value>) =>
  (value: unknown, path = "data"): Value | null =>
    value === null ? null : read(value, path);

export const listOf =
  <Value>(read: ValueReader<Value>) =>
  (value: unknown, path = "data"): Value[] =>
    requireArray(value, path).map((element, index) => read(element, `${path}[${index}]`));

/** A list of texts out of a closed list, none twice; every failure is the list's own. */
export const distinctListOf =
  <Value extends string>(values: readonly Value[]): FieldReader<Value[]> =>
  (record, key, path) => {
    const elements = requireArray(record[key], `${path}.${key}`);
    const known = values.filter((value) => elements.includes(value));
    if (known.length !== elements.length) throw apiDataError(`${path}.${key}`);
    return elements as Value[];
  };

export type FieldReaders = Record<string, FieldReader<unknown>>;
export type RecordOf<Readers extends FieldReaders> = { [Key in keyof Readers]: ReturnType<Readers[Key]> };

/** A record with exactly the given members, checked in their order. */
export const readRecord = <Readers extends FieldReaders>(
  value: unknown,
  path: string,
  readers: Readers,
): RecordOf<Readers> => {
  const record = requireApiObject(value, path);
  requireExactKeys(record, Object.keys(readers), path);
  return Object.fromEntries(
    Object.entries(readers).map(([key, read]) => [key, read(record, key, path)]),
  ) as RecordOf<Readers>;
};

/** A record that may hold more than the given members: the rest is left out. */
export const readMembers = <Readers extends FieldReaders>(value: unknown, path: string, readers: Readers) => {
  const record = requireApiObject(value, path);
  return readRecord(Object.fromEntries(Object.keys(readers).map((key) => [key, record[key]])), path, readers);
};

export const readJsonValue = (value: unknown, path: string): JsonValue => {
  if (value === null || typeof value === "string" || typeof value === "boolean") return value;
  if (typeof value === "number" && Number.isFinite(value)) return value;
  if (Array.isArray(value)) return value.map((element, index) => readJsonValue(element, `${path}[${index}]`));
  if (isPlainObject(value)) return readJsonObject(value, path);
  throw apiDataError(path);
};

export const readJsonObject = (value: unknown, path: string): JsonObject =>
  Object.fromEntries(
    Object.entries(requireApiObject(value, path)).map(([key, member]) => [
      key,
      readJsonValue(member, `${path}.${key}`),
    ]),
  );

export const readNullableJsonObject: FieldReader<JsonObject | null> = field(nullable(readJsonObject));

const notificationScopes = ["system", "utilisateur", "espace"] as const;
export type NotificationScope = (typeof notificationScopes)[number];

export const readNotificationScope = (value: unknown, path: string): NotificationScope => {
  const scope = notificationScopes.find((known) => known === value);
  if (!scope) throw apiDataError(path);
  return scope;
};
