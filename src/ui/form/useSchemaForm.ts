import { valibotResolver } from "@hookform/resolvers/valibot";
import { useEffect, useRef, useState } from "react";
import { type DefaultValues, type FieldValues, get, type Path, useForm } from "react-hook-form";
import type { GenericSchema } from "valibot";
import { ApiHttpError, InputError, isLostAnswer } from "@/core/records/apiErrors";
import { inputConfig } from "@/core/records/inputs";
import { type ActionOptions, useAction } from "../data/useAction";
import { showToast } from "../toasts/showToast";

type SchemaFormOptions<Output, Result> = Omit<ActionOptions<[Output], Result>, "keyOf"> & {
  /** Gets the schema's output. An `ApiHttpError` or an `InputError` that it throws shows under the fields it names. */
  submit: (output: Output) => Promise<Result>;
};

export type SchemaForm<Values extends FieldValues, Output = unknown> = ReturnType<
  typeof useSchemaForm<Values, Output, unknown>
>;

/**
 * A form: its values, their schema, and the write that sends them, with the options of `useAction`. The defaults are
 * copied once, when the form mounts. Render it with `Form` or `FormModal`, and the bound fields.
 */
export const useSchemaForm = <Values extends FieldValues, Output, Result>(
  schema: GenericSchema<Values, Output>,
  defaults: NoInfer<DefaultValues<Values>>,
  { submit, onError, ...actionOptions }: SchemaFormOptions<NoInfer<Output>, Result>,
) => {
  const { control, handleSubmit, getValues, setValue, setError, reset } = useForm<Values, unknown, Output>({
    defaultValues: defaults,
    resolver: valibotResolver(schema, inputConfig),
    shouldFocusError: false,
  });
  const [isAnswerLost, setAnswerLost] = useState(false);

  const isField = (name: string): name is Path<Values> => get(getValues(), name) !== undefined;
  const action = useAction(submit, {
    ...actionOptions,
    onError: (error, output) => {
      const fieldErrors = error instanceof ApiHttpError || error instanceof InputError ? error.fieldErrors : {};
      for (const [name, messages] of Object.entries(fieldErrors))
        if (isField(name)) setError(name, { message: messages.join(" ") });
      setAnswerLost(isLostAnswer(error));
      onError?.(error, output);
    },
  });
  const { element, setSubmission } = useFocusAfterSubmit(action.isPending);

  return {
    control,
    getValues,
    setValue,
    reset,
    element,
    isPending: action.isPending,
    /** A failure that stays in the form. A toast is gone too soon to say that the write may have been saved. */
    error: actionOptions.inlineError || isAnswerLost ? action.error : null,
    clearError: action.clearError,
    submit: async () => {
      const focused = document.activeElement;
      await handleSubmit(
        async (output) => {
          await action.run(output);
          setSubmission({ focused });
        },
        (errors) => setSubmission({ focused, schemaError: firstMessage(errors) }),
      )();
    },
  };
};

const firstMessage = (errors: unknown): string | undefined => {
  if (typeof errors !== "object" || errors === null) return undefined;
  if ("message" in errors && typeof errors.message === "string") return errors.message;
  return Object.values(errors).map(firstMessage).find(Boolean);
};

type Submission = { focused: Element | null; schemaError?: string };

/** Focuses the first field in error, else what had the focus before the fields were disabled for the request. */
const useFocusAfterSubmit = (isPending: boolean) => {
  const element = useRef<HTMLFormElement>(null);
  const [submission, setSubmission] = useState<Submission | null>(null);
  useEffect(() => {
    if (!submission || isPending) return;
    const invalidField = element.current?.querySelector<HTMLElement>("[aria-invalid=true]:enabled");
    const isFocusLost = document.activeElement?.matches("body, [role=dialog]");
    if (invalidField) invalidField.focus();
    // An error that no field shows would make the button seem dead.
    else if (submission.schemaError) showToast("error", submission.schemaError);
    else if (isFocusLost && submission.focused instanceof HTMLElement) submission.focused.focus();
    setSubmission(null);
  }, [submission, isPending]);
  return { element, setSubmission };
};
