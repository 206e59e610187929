/*
 * Asks for the six-digit code sent to the draft's email address and confirms that address with it.
 * Submitting passes the promise of the updated draft to registration.change, and the parent
 * chooses the next screen from the draft. Resending is a second action beside the form, and the
 * two are shown as one: either being pending marks the form as pending, and the form's error is
 * shown before that of the resend.
 */
import { useState } from "react";
import * as v from "valibot";
import { AccountForm } from "@/account/signIn/AccountForm";
import { readTypedCode } from "@/account/signIn/VerificationCodeInput";
import type { RegistrationDraft } from "@/core/records/account";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { Field } from "@/ui/form/Field";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Input } from "@/ui/inputs/Input";
import { selectOnPress } from "@/ui/inputs/selectOnPress";
import type { OngoingRegistration } from "../draft/useRegistrationDraft";
import { registrationApi } from "../registrationApi";
import { describeRegistrationFailure } from "../registrationErrors";

/**
 * Checks the length alone, so "12345" is refused with its five characters. What was typed goes
 * through readTypedCode before it becomes the field's value.
 */
const codeInput = v.object({ code: v.pipe(v.string(), v.length(6, "Le code doit contenir exactement six chiffres.")) });

type CodeStepProps = {
  draft: RegistrationDraft;
  registration: OngoingRegistration;
  /** Absent when the address can't be another one. */
  onChangeEmail?: () => void;
};

export const CodeStep = ({ draft, registration, onChangeEmail }: CodeStepProps) => {
  const { registrationDraftId, email } = draft;
  const [isResent, setResent] = useState(false);
  // Removes the resend notice and both errors together, so that a message about an earlier attempt
  // doesn't stand beside a new one. It names form and resend before they are declared, which works
  // because it runs from later events and not during the render.
  const clearMessages = () => {
    setResent(false);
    form.clearError();
    resend.clearError();
  };
  const form = useSchemaForm(
    codeInput,
    { code: "" },
    {
      latest: undefined,
      submit: async ({ code }): Promise<void> => {
        clearMessages();
        await registration.change(registrationApi.confirmEmail(registrationDraftId, code));
      },
      failure: describeRegistrationFailure,
    },
  );
  // Kept out of the form's own submission because a new code can be requested while the field is
  // empty or incomplete, which the schema would refuse.
  const resend = useAction(
    async (): Promise<void> => {
      clearMessages();
      // Waits for the request before anything below runs: if it fails, the typed code stays in the
      // field and no notice claims that a code was sent.
      await registration.whileItLasts(registrationApi.resendCode(registrationDraftId));
      // The error about the old code goes with it.
      form.reset();
      // Comes last, since clearMessages has just set it to false.
      setResent(true);
    },
    { failure: describeRegistrationFailure, inlineError: true },
  );

  return (
    <AccountForm
      title="Vérification de l’email"
      text={
        <>
          Saisissez le code envoyé à <strong className="font-semibold text-ink wrap-anywhere">{email}</strong>.
        </>
      }
      form={{
        ...form,
        isPending: form.isPending || resend.isPending,
        error: form.error ?? resend.error,
        clearError: clearMessages,
      }}
      submitLabel="Vérifier"
      pendingLabel="Vérification…"
      takesFocus
      otherActions={
        <>
          <Button look="quiet" onClick={() => resend.run()}>
            Renvoyer le code
          </Button>
          {onChangeEmail && (
            <Button
              look="quiet"
              onClick={() => {
                // The form is given up before the parent is told, because onChangeEmail leads to
                // another address and this form belongs to the current draft.
                form.giveUp();
                onChangeEmail();
              }}
            >
              Changer d’adresse email
            </Button>
          )}
        </>
      }
    >
      <Field form={form} name="code">
        {({ onChange, ...binding }) => (
          <Input
            {...binding}
            mode="label"
            name="code"
            label="Code à six chiffres"
            placeholder="000000"
            inputMode="numeric"
            autoComplete="one-time-code"
            required
            onChange={({ target }) => onChange(readTypedCode(target.value))}
            {...(binding.value.length === 6 && selectOnPress)}
          />
        )}
      </Field>
      {isResent && (
        <p role="status" className="rounded-control bg-accent-soft p-3">
          Un nouveau code de vérification a été envoyé.
        </p>
      )}
    </AccountForm>
  );
};
