import { type FieldErrors, InputError } from "./apiErrors";
import { apiDataError, type FieldReader, type FieldReaders, type RecordOf, requireApiObject } from "./checks";

export { InputError };

const refuseUnknown: FieldReader<never> = (_record, key) => {
  throw apiDataError(key);
};

/**
 * The rules of a body that the application sends. `parse` gives the body back as it may travel, its texts trimmed,
 * or throws an `InputError` that names every field at fault. `checkTogether` throws one for values that don't go together.
 */
export const inputSchema = <Required extends FieldReaders, Optional extends FieldReaders>(
  required: Required,
  optional: Optional,
  checkTogether: (input: RecordOf<Required>) => void = () => {},
) => {
  type Input = RecordOf<Required> & Partial<RecordOf<Optional>>;
  const readers = new Map(Object.entries({ ...optional, ...required }));

  const parse = (value: unknown) => {
    const record = requireApiObject(value, "data");
    const givenKeys = Object.keys(record).filter((key) => record[key] !== undefined);
    const input: Record<string, unknown> = {};
    const faults: FieldErrors = {};
    for (const key of new Set([...Object.keys(required), ...givenKeys])) {
      try {
        input[key] = (readers.get(key) ?? refuseUnknown)(record, key, "data");
      } catch {
        faults[key] = ["Cette valeur est absente ou invalide."];
      }
    }
    if (Object.keys(faults).length > 0) throw new InputError(faults);
    checkTogether(input as Input);
    return input as Input;
  };
  return { parse };
};
