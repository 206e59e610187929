import { useRef, useState } from "react";
import { ApiHttpError } from "@/core/records/apiErrors";
import { InputError } from "@/core/records/inputSchema";

type FieldErrors = Record<string, string | undefined>;

const describeFieldErrors = (error: unknown): FieldErrors => {
  const isAboutFields = error instanceof InputError || error instanceof ApiHttpError;
  const fieldErrors = isAboutFields ? Object.entries(error.fieldErrors) : [];
  return Object.fromEntries(fieldErrors.map(([field, texts]) => [field, texts.join(" ")]));
};

/** Says under the fields of a form why it was refused, and leads the person to the first of them. */
export const useFieldErrors = () => {
  const [fieldErrors, setFieldErrors] = useState<FieldErrors>({});
  const form = useRef<HTMLFormElement>(null);

  /** Runs what the form sends. The refusal also goes on to who tells it as a whole. */
  const watch = async (send: () => Promise<unknown>) => {
    setFieldErrors({});
    try {
      await send();
    } catch (error) {
      setFieldErrors(describeFieldErrors(error));
      // The fields are closed until the refused change has ended.
      setTimeout(() => form.current?.querySelector<HTMLElement>("[aria-invalid=true]:enabled")?.focus());
      throw error;
    }
  };
  const formProps = { ref: form, onInput: () => setFieldErrors({}) };
  return { formProps, fieldErrors, watch };
};
