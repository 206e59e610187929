import { useState } from "react";
import { showToast } from "@/ui/toasts/showToast";
import { AccountForm } from "../signIn/AccountForm";
import { PasswordInput } from "../signIn/PasswordInput";
import type { Attempt } from "../signIn/useAttempt";
import { VerificationCodeInput } from "../signIn/VerificationCodeInput";
import { securityApi } from "./securityApi";
import { totpCodeRule } from "./totpCodeRule";
import { useReturnToSignIn } from "./useReturnToSignIn";

type TwoFactorDisablingFormProps = { attempt: Attempt; onCancel: () => void };

export const TwoFactorDisablingForm = ({ attempt, onCancel }: TwoFactorDisablingFormProps) => {
  const returnToSignIn = useReturnToSignIn();
  const [proof, setProof] = useState({ motDePasse: "", code: "" });

  const change = (changed: Partial<typeof proof>) => {
    attempt.setError(null);
    setProof({ ...proof, ...changed });
  };
  const disable = () => {
    if (!proof.motDePasse) return attempt.refuse({ motDePasse: "Le mot de passe est obligatoire." });
    if (proof.code.length !== 6) return attempt.setError(totpCodeRule);
    attempt.attempt(async () => {
      await securityApi.disableTwoFactor(proof);
      await returnToSignIn();
      showToast("success", "La double authentification est désactivée.");
    });
  };

  return (
    <div className="card">
      <div className="max-w-md">
        <AccountForm
          title="Confirmer la désactivation"
          text="Cette opération révoquera toutes vos sessions. Vous vous reconnecterez ensuite avec votre mot de passe seul."
          attempt={attempt}
          action="Désactiver la 2FA"
          busyAction="Désactivation…"
          onSubmit={disable}
          takesFocus
          back={{ label: "Annuler", onClick: onCancel }}
        >
          <PasswordInput
            name="motDePasse"
            label="Mot de passe actuel"
            placeholder="Mot de passe actuel"
            autoComplete="current-password"
            required
            value={proof.motDePasse}
            error={attempt.fieldErrors.motDePasse}
            onChange={({ target }) => change({ motDePasse: target.value })}
          />
          <VerificationCodeInput
            id="totp-disabling-code"
            name="code"
            label="Code TOTP actuel"
            value={proof.code}
            onChange={(code) => change({ code })}
          />
        </AccountForm>
      </div>
    </div>
  );
};
