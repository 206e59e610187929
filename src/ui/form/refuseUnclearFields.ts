import { InputError } from "@/core/records/apiErrors";

/**
 * Throws where a field holds a text that isn't its value: "1.60.000" in an amount, a date without its month. Such a
 * field keeps its last clear value, which is not what the person sees.
 */
export const refuseUnclearFields = (form: ParentNode | null) => {
  const unclear = [...(form?.querySelectorAll("input") ?? [])].filter(
    ({ validity }) => validity.badInput || validity.customError,
  );
  // The field shows its own message at this event.
  for (const input of unclear) input.checkValidity();
  if (unclear.length > 0)
    throw new InputError(
      Object.fromEntries(
        unclear.map(({ name, validity, validationMessage }) => [
          name,
          [validity.customError ? validationMessage : "Complétez cette valeur, ou effacez-la."],
        ]),
      ),
    );
};
