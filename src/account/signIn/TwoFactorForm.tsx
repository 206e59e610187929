import { useState } from "react";
import type { AccountSession } from "@/core/records/account";
import { AccountForm } from "./AccountForm";
import { signInApi } from "./signInApi";
import { useAttempt } from "./useAttempt";
import { VerificationCodeInput } from "./VerificationCodeInput";

type TwoFactorFormProps = {
  id: string;
  name: string;
  text: string;
  action: string;
  backAction: string;
  challengeId: string;
  describe?: (failure: unknown) => string;
  onSession: (session: AccountSession) => Promise<void>;
  onBack: () => void;
};

/** The second factor, asked for after a password or a provider has said who the person is. */
export const TwoFactorForm = ({
  id,
  name,
  text,
  action,
  backAction,
  challengeId,
  describe,
  onSession,
  onBack,
}: TwoFactorFormProps) => {
  const [code, setCode] = useState("");
  const form = useAttempt(describe);

  const submit = () => {
    if (code.length !== 6) return form.setError("Le code doit contenir exactement six chiffres.");
    form.attempt(async () => onSession((await signInApi.verifyCode(challengeId, code)).session));
  };
  return (
    <AccountForm
      title="Double authentification"
      text={text}
      attempt={form}
      action={action}
      busyAction="Vérification…"
      onSubmit={submit}
      takesFocus
      back={{ label: backAction, onClick: onBack }}
    >
      <VerificationCodeInput
        id={id}
        name={name}
        label="Code de votre application d’authentification"
        value={code}
        onChange={(typed) => {
          form.setError(null);
          setCode(typed);
        }}
      />
    </AccountForm>
  );
};
