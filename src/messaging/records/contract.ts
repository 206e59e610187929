import {
  apiDataError,
  type FieldReader,
  type FieldReaders,
  type RecordOf,
  readNonEmptyString,
  readRecord,
  readWithMessage,
  requireApiObject,
  requireExactKeys,
  type ValueReader,
} from "@/core/records/checks";

/** Creates response parsers that fail with the given message. */
export const contractReader =
  (describeFailure: (path: string) => string) =>
  <Value>(read: ValueReader<Value>, name = "data") =>
  (value: unknown) =>
    readWithMessage(() => read(value, name), describeFailure);

export const messagesReader = contractReader((path) => `La donnée Messages ${path} ne respecte pas le contrat API.`);

/** Any text, the empty one too. */
export const readText: FieldReader<string> = (record, key, path) => {
  const value = record[key];
  if (typeof value !== "string") throw apiDataError(`${path}.${key}`);
  return value;
};

export const orNull =
  <Value>(read: FieldReader<Value>): FieldReader<Value | null> =>
  (record, key, path) =>
    record[key] === null ? null : read(record, key, path);

export const readNullableText = orNull(readNonEmptyString);

/** A record with exactly the given members, which must agree with each other before each is read. */
export const readRecordUnder = <Readers extends FieldReaders>(
  checkAgreement: (record: Record<string, unknown>, path: string) => void,
  value: unknown,
  path: string,
  readers: Readers,
): RecordOf<Readers> => {
  const record = requireApiObject(value, path);
  requireExactKeys(record, Object.keys(readers), path);
  checkAgreement(record, path);
  return readRecord(record, path, readers);
};
