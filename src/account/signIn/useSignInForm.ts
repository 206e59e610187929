import { useState } from "react";
import { useAction } from "@/ui/data/useAction";
import { useFocusAfterSubmit } from "@/ui/form/useFocusAfterSubmit";
import { signInErrorMessage } from "./describeFailure";
import { type Refusal, readRefusal } from "./readRefusal";

const noErrors = { error: null, fieldErrors: {} };

/** What `Form` needs, from `useAction` alone: the form library is too heavy for the sign-in page. */
export const useSignInForm = <Field extends string>(
  send: () => Promise<void>,
  fields: readonly Field[],
  describe = signInErrorMessage,
) => {
  const [errors, setErrors] = useState<Refusal<Field>>(noErrors);
  const { run, isPending } = useAction(send, {
    inlineError: true,
    onError: (error) => setErrors(readRefusal(error, fields, describe)),
  });
  const { element, setSubmission } = useFocusAfterSubmit(isPending);

  const clearError = () => setErrors(noErrors);
  const submit = async () => {
    const focused = document.activeElement;
    clearError();
    await run();
    setSubmission({ focused });
  };
  return { ...errors, element, isPending, clearError, submit };
};
