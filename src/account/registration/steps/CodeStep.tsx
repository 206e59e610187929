import { useState } from "react";
import { AccountForm } from "@/account/signIn/AccountForm";
import { readTypedCode } from "@/account/signIn/readTypedCode";
import { useAttempt } from "@/account/signIn/useAttempt";
import type { RegistrationDraft } from "@/core/records/account";
import { Button } from "@/ui/buttons/Button";
import { Input } from "@/ui/inputs/Input";
import { describeRegistrationFailure } from "../describeRegistrationFailure";
import type { OngoingRegistration } from "../draft/useRegistrationDraft";
import { registrationApi } from "../registrationApi";

type CodeStepProps = {
  draft: RegistrationDraft;
  registration: OngoingRegistration;
  /** Absent when the address can't be another one. */
  onChangeEmail?: () => void;
};

export const CodeStep = ({ draft, registration, onChangeEmail }: CodeStepProps) => {
  const { registrationDraftId, email } = draft;
  const form = useAttempt(describeRegistrationFailure, ["code"]);
  const [code, setCode] = useState("");
  const [isResent, setResent] = useState(false);

  const submit = () => {
    setResent(false);
    if (code.length !== 6) return form.refuse({ code: "Le code doit contenir exactement six chiffres." });
    form.attempt(() => registration.change(registrationApi.confirmEmail(registrationDraftId, code)));
  };
  const resend = () => {
    setResent(false);
    form.attempt(async () => {
      await registration.whileItLasts(registrationApi.resendCode(registrationDraftId));
      setResent(true);
    });
  };

  return (
    <AccountForm
      title="Vérification de l’email"
      text={
        <>
          Saisissez le code envoyé à <strong className="font-semibold text-ink wrap-anywhere">{email}</strong>.
        </>
      }
      attempt={form}
      action="Vérifier"
      busyAction="Vérification…"
      onSubmit={submit}
      takesFocus
      otherActions={
        <>
          <Button look="quiet" disabled={form.busy} onClick={resend}>
            Renvoyer le code
          </Button>
          {onChangeEmail && (
            <Button look="quiet" disabled={form.busy} onClick={onChangeEmail}>
              Changer d’adresse email
            </Button>
          )}
        </>
      }
    >
      <Input
        mode="label"
        name="code"
        label="Code à six chiffres"
        placeholder="000000"
        inputMode="numeric"
        autoComplete="one-time-code"
        required
        value={code}
        error={form.fieldErrors.code}
        onChange={({ target }) => {
          form.setError(null);
          setResent(false);
          setCode(readTypedCode(target.value));
        }}
      />
      {isResent && (
        <p role="status" className="rounded-control bg-accent-soft p-3">
          Un nouveau code de vérification a été envoyé.
        </p>
      )}
    </AccountForm>
  );
};
