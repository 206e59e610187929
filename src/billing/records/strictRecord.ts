import {
  apiDataError,
  type FieldReader,
  type FieldReaders,
  field,
  nullable,
  numberBetween,
  type RecordOf,
  readNonEmptyString,
  readRecord,
  requireApiObject,
} from "@/core/records/checks";

type KeyCheck = (found: string[], expected: string[], path: string) => void;

/** Fails at the first missing key, then at the first unknown one. */
export const namedKeys: KeyCheck = (found, expected, path) => {
  const wrong = expected.find((key) => !found.includes(key)) ?? found.find((key) => !expected.includes(key));
  if (wrong !== undefined) throw apiDataError(`${path}.${wrong}`);
};

/** Fails at the record when the counts differ, otherwise where the two sorted lists first differ. */
export const sortedKeys: KeyCheck = (found, expected, path) => {
  if (found.length !== expected.length) throw apiDataError(path);
  const sorted = [...expected].sort();
  const wrong = [...found].sort().find((key, index) => key !== sorted[index]);
  if (wrong !== undefined) throw apiDataError(`${path}.${wrong}`);
};

/** The reader of a record with exactly these keys. It checks the keys, the fields named in `first`, then the others. */
export const strictRecord =
  <Readers extends FieldReaders>(checkKeys: KeyCheck, readers: Readers, first: (keyof Readers & string)[] = []) =>
  (value: unknown, path = "data"): RecordOf<Readers> => {
    const record = requireApiObject(value, path);
    checkKeys(Object.keys(record), Object.keys(readers), path);
    for (const key of first) readers[key]?.(record, key, path);
    return readRecord(record, path, readers);
  };

export const readAmount = field(numberBetween(0, Number.MAX_VALUE));
export const readPositiveAmount = field(numberBetween(Number.MIN_VALUE, Number.MAX_VALUE));

export const readTextOrNull: FieldReader<string | null> = (record, key, path) =>
  nullable(() => readNonEmptyString(record, key, path))(record[key]);

/** A text that passes a test of its own. */
export const textThat =
  (accepts: (text: string) => boolean): FieldReader<string> =>
  (record, key, path) => {
    const text = readNonEmptyString(record, key, path);
    if (!accepts(text)) throw apiDataError(`${path}.${key}`);
    return text;
  };
