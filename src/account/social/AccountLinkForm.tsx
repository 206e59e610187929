import { useState } from "react";
import { AccountForm } from "../signIn/AccountForm";
import { PasswordInput } from "../signIn/PasswordInput";
import { useAttempt } from "../signIn/useAttempt";

type AccountLinkFormProps = {
  name: string;
  email: string;
  describe: (failure: unknown) => string;
  onConfirm: (motDePasse: string) => Promise<void>;
  onCancel: () => void;
};

/** An account already has the provider's address: only its owner may let the provider in. */
export const AccountLinkForm = ({ name, email, describe, onConfirm, onCancel }: AccountLinkFormProps) => {
  const form = useAttempt(describe, ["motDePasse"]);
  const [motDePasse, setMotDePasse] = useState("");

  const submit = () => {
    if (motDePasse) return form.attempt(() => onConfirm(motDePasse));
    form.refuse({ motDePasse: "Indiquez votre mot de passe." });
  };
  return (
    <AccountForm
      title={`Associer votre compte ${name}`}
      text={
        <>
          Un compte Brevantil existe déjà pour <strong className="font-semibold text-ink wrap-anywhere">{email}</strong>
          . Confirmez son mot de passe avant d’autoriser {name}.
        </>
      }
      attempt={form}
      action="Associer et continuer"
      busyAction="Association…"
      onSubmit={submit}
      takesFocus
      back={{ label: "Annuler", onClick: onCancel }}
    >
      <PasswordInput
        mode="label"
        name={`motDePasse${name}Link`}
        label="Mot de passe Brevantil"
        placeholder="Mot de passe"
        autoComplete="current-password"
        required
        value={motDePasse}
        error={form.fieldErrors.motDePasse}
        onChange={({ target }) => {
          form.setError(null);
          setMotDePasse(target.value);
        }}
      />
    </AccountForm>
  );
};
