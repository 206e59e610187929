import * as v from "valibot";
import { faultyKey, plainObject } from "@/core/records/answers";

// Records with exactly the given members, like `exactObject`, but the fault is told at a key that is too many or too few.

/** Names the first missing key, then the first unknown one. `first` holds what is checked before the members. */
export const namedKeysObject = <Entries extends v.ObjectEntries>(
  entries: Entries,
  first: v.GenericSchema<Record<string, unknown>> = plainObject,
) => {
  const required = Object.keys(entries).filter((key) => entries[key]?.type !== "optional");
  return v.pipe(
    plainObject,
    faultyKey(
      (record) =>
        required.find((key) => !Object.hasOwn(record, key)) ??
        Object.keys(record).find((key) => !Object.hasOwn(entries, key)),
    ),
    first,
    v.object(entries),
  );
};

/** Of as many keys as expected, names the first that isn’t where it should be in the sorted list. */
export const sortedKeysObject = <Entries extends v.ObjectEntries>(entries: Entries) => {
  const expected = Object.keys(entries).sort();
  return v.pipe(
    plainObject,
    v.check((record) => Object.keys(record).length === expected.length),
    faultyKey((record) =>
      Object.keys(record)
        .sort()
        .find((key, index) => key !== expected[index]),
    ),
    v.object(entries),
  );
};

export const amount = v.pipe(v.number(), v.finite(), v.minValue(0));
