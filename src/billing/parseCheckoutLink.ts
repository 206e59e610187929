import { isSafeInternalPath } from "@/core/navigation/appPaths";
import {
  apiDataError,
  type FieldReader,
  readNonEmptyString,
  readPositiveInteger,
  readWithMessage,
} from "@/core/records/checks";
import { type CheckoutLink, invalidPayment } from "./records/checkout";
import { sortedKeys, strictRecord, textThat } from "./records/strictRecord";

const readBit: FieldReader<0 | 1> = (record, key, path) => {
  const value = record[key];
  if (value !== 0 && value !== 1) throw apiDataError(`${path}.${key}`);
  return value;
};

const readCheckoutLink = strictRecord(
  sortedKeys,
  {
    url: textThat(isSafeInternalPath),
    sku: readNonEmptyString,
    docid: readNonEmptyString,
    exbo: readBit,
    ts: readPositiveInteger,
    sig: readNonEmptyString,
  },
  ["url", "exbo"],
);

export const parseCheckoutLink = (data: unknown): CheckoutLink =>
  readWithMessage(() => readCheckoutLink(data), invalidPayment);
