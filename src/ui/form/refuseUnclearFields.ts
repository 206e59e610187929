import { InputError } from "@/core/records/apiErrors";

const longestWaitMs = 10_000;

/** Of a text that names no record. */
export const chooseInList = "Choisissez dans la liste.";
/** Of a name whose search has no answer yet. */
export const stillLookingUp = "La recherche n’a pas encore répondu. Réessayez dans un instant.";

const isUnclear = ({ validity }: HTMLInputElement) => validity.badInput || validity.customError;
const enabledInputs = (form: ParentNode | null) => [
  ...(form?.querySelectorAll<HTMLInputElement>("input:enabled") ?? []),
];

/** The inputs that show a text which isn't their value. Nobody could mend that of a disabled one. */
export const unclearFieldsOf = (form: ParentNode | null) => enabledInputs(form).filter(isUnclear);

/** A field that still looks up what was typed in it, or a part of the form that waits for what was chosen, says so. */
const findLookUp = (form: ParentNode | null, state = "") =>
  form?.querySelector<HTMLElement>(`[data-looking-up]${state}`) ?? null;

export const isLookingUp = (form: ParentNode | null) => findLookUp(form) !== null;

/** Whether something is typed that no value holds yet, and that would be lost with the page. */
export const hasUnclearText = (form: ParentNode | null) => unclearFieldsOf(form).length > 0 || isLookingUp(form);

/** For a button that takes the fields away. Whether all of them are clear; else the first says what it needs. */
export const areFieldsClear = (form: ParentNode | null) => {
  const [unclear] = unclearFieldsOf(form);
  unclear?.checkValidity();
  // A dialog in which the button stood closes first, and gives the focus back.
  requestAnimationFrame(() => unclear?.focus());
  return !unclear;
};

/** Waits for what is still looked up, unless a field is unclear anyway. Until then the form holds the former values. */
export const settleLookUps = async (form: ParentNode | null) => {
  // Those of now: while it waits the form may be disabled.
  const inputs = enabledInputs(form);
  // A screen reader presses a button without moving the focus to it, and a field ends its text when it is left.
  findLookUp(form, ":focus")?.blur();
  const end = performance.now() + longestWaitMs;
  while (!inputs.some(isUnclear) && isLookingUp(form) && performance.now() < end)
    await new Promise(requestAnimationFrame);
};

const refuseUnclear = (inputs: HTMLInputElement[]) => {
  const unclear = inputs.filter(isUnclear);
  if (unclear.length === 0) return;
  // The field shows its own message at this event.
  for (const input of unclear) input.checkValidity();
  throw new InputError(
    Object.fromEntries(
      unclear.map(({ name, validity, validationMessage }) => [
        name,
        [
          validity.customError
            ? // The browser withholds it while the form is disabled, as it is once a name has been looked up.
              validationMessage || chooseInList
            : "Complétez cette valeur, ou effacez-la.",
        ],
      ]),
    ),
  );
};

/**
 * Throws where a field shows a text that isn't its value: "1.60.000" in an amount, a date without its month, a name that
 * no record has. Such a field keeps its last clear value, or none, which is not what the person sees.
 */
export const refuseUnclearFields = async (form: ParentNode | null) => {
  const inputs = enabledInputs(form);
  // Before anything is awaited: the action that runs this disables the fields, which then show their values.
  refuseUnclear(inputs);
  await settleLookUps(form);
  refuseUnclear(inputs);
  if (isLookingUp(form)) throw new Error(stillLookingUp);
};
