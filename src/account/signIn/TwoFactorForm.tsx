import { useState } from "react";
import type { AccountSession } from "@/core/records/account";
import { InputError } from "@/core/records/apiErrors";
import { AccountForm } from "./AccountForm";
import { signInApi } from "./signInApi";
import { useSignInForm } from "./useSignInForm";
import { VerificationCodeInput } from "./VerificationCodeInput";

type TwoFactorFormProps = {
  id: string;
  name: string;
  text: string;
  submitLabel: string;
  backLabel: string;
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
  submitLabel,
  backLabel,
  challengeId,
  describe,
  onSession,
  onBack,
}: TwoFactorFormProps) => {
  const [code, setCode] = useState("");
  const verify = async () => {
    if (code.length !== 6) throw new InputError({ code: ["Le code doit contenir exactement six chiffres."] });
    await onSession((await signInApi.verifyCode(challengeId, code)).session);
  };
  const form = useSignInForm(verify, ["code"], describe);

  return (
    <AccountForm
      form={form}
      title="Double authentification"
      text={text}
      submitLabel={submitLabel}
      pendingLabel="Vérification…"
      takesFocus
      back={{ label: backLabel, onClick: onBack }}
    >
      <VerificationCodeInput
        id={id}
        name={name}
        label="Code de votre application d’authentification"
        value={code}
        onChange={setCode}
        error={form.fieldErrors.code}
      />
    </AccountForm>
  );
};
