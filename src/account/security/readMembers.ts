import { type FieldReaders, readRecord, requireApiObject } from "@/core/records/checks";

/** Reads a record that may hold more than what is asked of it. */
export const readMembers = <Readers extends FieldReaders>(value: unknown, path: string, readers: Readers) => {
  const record = requireApiObject(value, path);
  return readRecord(Object.fromEntries(Object.keys(readers).map((key) => [key, record[key]])), path, readers);
};
