import { useState } from "react";
import { Link } from "@/core/navigation/Link";
import { useRouter } from "@/core/navigation/routerHooks";
import { useAuth } from "@/core/session/contextAuthentification";
import { NewPasswordInput } from "../registration/fields/NewPasswordInput";
import { isStrongPassword } from "../registration/fields/passwordRules";
import { AccountForm } from "../signIn/AccountForm";
import { useAttempt } from "../signIn/useAttempt";
import { describePasswordFailure } from "./describePasswordFailure";
import { passwordResetApi } from "./passwordResetApi";

const noPasswords = { newPassword: "", passwordConfirmation: "" };

export const NewPasswordForm = ({ token }: { token: string }) => {
  const router = useRouter();
  const { utilisateur, reloadSession } = useAuth();
  const form = useAttempt(describePasswordFailure, ["newPassword", "passwordConfirmation"]);
  const [passwords, setPasswords] = useState(noPasswords);
  const { newPassword, passwordConfirmation } = passwords;

  const submit = () => {
    const isStrong = isStrongPassword(newPassword);
    const isConfirmed = passwordConfirmation === newPassword;
    if (!isStrong || !isConfirmed)
      return form.refuse({
        newPassword: isStrong
          ? undefined
          : "Le nouveau mot de passe doit contenir 8 à 128 caractères, une minuscule, une majuscule, un chiffre et un symbole.",
        passwordConfirmation: isConfirmed ? undefined : "La confirmation ne correspond pas au nouveau mot de passe.",
      });
    form.attempt(async () => {
      await passwordResetApi.setPassword(token, newPassword);
      setPasswords(noPasswords);
      // Whoever was signed in here no longer is, and the sign-in page would send them on.
      if (utilisateur) await reloadSession().catch(() => {});
      router.replace("/connexion?passwordReset=success");
    });
  };
  const change = (changed: Partial<typeof noPasswords>) => {
    form.setError(null);
    setPasswords({ ...passwords, ...changed });
  };

  return (
    <AccountForm
      attempt={form}
      action="Définir le nouveau mot de passe"
      busyAction="Validation…"
      onSubmit={submit}
      otherActions={
        form.error && (
          <Link href="/changement-mdp" className="btn-discret">
            Demander un nouveau lien
          </Link>
        )
      }
      back={{ label: "Retour à la connexion", onClick: () => router.push("/connexion") }}
    >
      <NewPasswordInput
        name="newPassword"
        label="Nouveau mot de passe"
        placeholder="Nouveau mot de passe"
        value={newPassword}
        error={form.fieldErrors.newPassword}
        onChange={({ target }) => change({ newPassword: target.value })}
      />
      <NewPasswordInput
        name="passwordConfirmation"
        label="Confirmation du nouveau mot de passe"
        placeholder="Confirmez le nouveau mot de passe"
        value={passwordConfirmation}
        error={form.fieldErrors.passwordConfirmation}
        onChange={({ target }) => change({ passwordConfirmation: target.value })}
      />
    </AccountForm>
  );
};
