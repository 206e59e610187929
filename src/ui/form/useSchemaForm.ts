import { valibotResolver } from "@hookform/resolvers/valibot";
import { useState } from "react";
import { type DefaultValues, type FieldValues, get, type Path, useForm } from "react-hook-form";
import type { GenericSchema } from "valibot";
import { ApiHttpError, InputError, isLostAnswer } from "@/core/records/apiErrors";
import { inputConfig } from "@/core/records/inputs";
import { type ActionOptions, useAction } from "../data/useAction";
import { useFocusAfterSubmit } from "./useFocusAfterSubmit";

type SchemaFormOptions<Output, Result> = Omit<ActionOptions<[Output], Result>, "keyOf"> & {
  /** Gets the schema's output. An `ApiHttpError` or an `InputError` that it throws shows under the fields it names. */
  submit: (output: Output) => Promise<Result>;
  /** The form’s alert when the schema refuses it, besides the errors under the fields. */
  invalid?: string;
  /** Gets the fields that the schema or the platform refuses, in time to open the tab that hides one. */
  onInvalid?: (names: string[]) => void;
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
  { submit, invalid, onInvalid, onError, ...actionOptions }: SchemaFormOptions<NoInfer<Output>, Result>,
) => {
  const { control, handleSubmit, getValues, setValue, setError, reset } = useForm<Values, unknown, Output>({
    defaultValues: defaults,
    resolver: valibotResolver(schema, inputConfig),
    shouldFocusError: false,
  });
  const [isAnswerLost, setAnswerLost] = useState(false);
  const [invalidMessage, setInvalidMessage] = useState<string>();

  const isField = (name: string): name is Path<Values> => get(getValues(), name) !== undefined;
  const action = useAction(submit, {
    ...actionOptions,
    onError: (error, output) => {
      const fieldErrors = error instanceof ApiHttpError || error instanceof InputError ? error.fieldErrors : {};
      for (const [name, messages] of Object.entries(fieldErrors)) {
        if (!isField(name)) continue;
        const message = messages.join(" ");
        setError(name, { message });
        // The platform often gives a field's sentence as the whole's too: once in the form is enough.
        if (error instanceof Error && error.message === message) action.clearError();
      }
      if (Object.keys(fieldErrors).length > 0) onInvalid?.(Object.keys(fieldErrors));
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
    error: invalidMessage ?? (actionOptions.inlineError || isAnswerLost ? action.error : null),
    clearError: action.clearError,
    submit: async () => {
      const focused = document.activeElement;
      let schemaError: string | undefined;
      await handleSubmit(
        (output) => {
          setInvalidMessage(undefined);
          return action.run(output);
        },
        (errors) => {
          setInvalidMessage(invalid);
          onInvalid?.(Object.keys(errors));
          schemaError = invalid ?? firstMessage(errors);
        },
      )();
      // Only now do the fields know their errors.
      setSubmission({ focused, schemaError });
    },
  };
};

const firstMessage = (errors: unknown): string | undefined => {
  if (typeof errors !== "object" || errors === null) return undefined;
  if ("message" in errors && typeof errors.message === "string") return errors.message;
  return Object.values(errors).map(firstMessage).find(Boolean);
};
