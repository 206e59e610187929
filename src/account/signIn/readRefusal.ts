import { ApiHttpError, InputError } from "@/core/records/apiErrors";

/** The errors of a form: one for each field at fault, and one for the whole. */
export type Refusal<Field extends string> = {
  error: string | null;
  fieldErrors: Partial<Record<Field, string>>;
};

/** Sorts a failure into the texts of a form that has these fields. */
export const readRefusal = <Field extends string>(
  failure: unknown,
  fields: readonly Field[],
  describe: (failure: unknown) => string,
): Refusal<Field> => {
  const sent = failure instanceof ApiHttpError || failure instanceof InputError ? failure.fieldErrors : {};
  const atFault = fields.flatMap((field) => (sent[field]?.length ? [[field, sent[field].join(" ")] as const] : []));
  const message = describe(failure);
  return {
    // The platform often gives the field's sentence as the whole's: once is enough.
    error: failure instanceof InputError || atFault.some(([, text]) => text === message) ? null : message,
    fieldErrors: Object.fromEntries(atFault) as Refusal<Field>["fieldErrors"],
  };
};
