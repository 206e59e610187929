import { useState } from "react";
import { useRouter } from "@/core/navigation/routerHooks";
import { AccountForm } from "../signIn/AccountForm";
import { EmailInput } from "../signIn/EmailInput";
import { useAttempt } from "../signIn/useAttempt";
import { describePasswordFailure } from "./describePasswordFailure";
import { passwordResetApi } from "./passwordResetApi";

export const ResetLinkForm = () => {
  const router = useRouter();
  const form = useAttempt(describePasswordFailure, ["email"]);
  const [email, setEmail] = useState("");
  const [isSent, setSent] = useState(false);

  const submit = () => {
    setSent(false);
    if (!email) return form.refuse({ email: "L’email est obligatoire." });
    if (email !== email.trim().toLowerCase())
      return form.refuse({ email: "L’email doit être en minuscules et sans espaces." });
    form.attempt(async () => {
      await passwordResetApi.sendLink(email);
      setSent(true);
    });
  };

  return (
    <AccountForm
      text="Saisissez votre adresse email."
      attempt={form}
      action="Envoyer le lien"
      busyAction="Envoi…"
      onSubmit={submit}
      back={{ label: "Aller à la connexion", onClick: () => router.push("/connexion") }}
    >
      <EmailInput
        mode="label"
        name="email"
        label="Email"
        placeholder="Votre adresse email"
        value={email}
        error={form.fieldErrors.email}
        onChange={({ target }) => {
          form.setError(null);
          setSent(false);
          setEmail(target.value);
        }}
      />
      {isSent && (
        <p role="status" className="rounded-control bg-accent-soft p-3">
          Si un compte existe pour cette adresse, un email de réinitialisation a été envoyé.
        </p>
      )}
    </AccountForm>
  );
};
