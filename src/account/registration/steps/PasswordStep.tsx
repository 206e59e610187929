import { ArrowLeft } from "lucide-react";
import { useState } from "react";
import { AccountForm } from "@/account/signIn/AccountForm";
import { useAttempt } from "@/account/signIn/useAttempt";
import { Link } from "@/core/navigation/Link";
import type { RegistrationDraft } from "@/core/records/account";
import { Button } from "@/ui/buttons/Button";
import { describeRegistrationFailure } from "../describeRegistrationFailure";
import type { RegistrationDestination } from "../draft/useDraftStart";
import type { OngoingRegistration } from "../draft/useRegistrationDraft";
import { NewPasswordInput } from "../fields/NewPasswordInput";
import { PasswordRuleList } from "../fields/PasswordRuleList";
import { isStrongPassword } from "../fields/passwordRules";
import { registrationApi } from "../registrationApi";
import { signInPath } from "../registrationPaths";
import { useAccountEntry } from "../useAccountEntry";

type PasswordStepProps = RegistrationDestination & {
  draft: RegistrationDraft;
  registration: OngoingRegistration;
  onEditProfile: () => void;
};

const noPasswords = { motDePasse: "", confirmationMotDePasse: "" };

export const PasswordStep = ({ draft, registration, onEditProfile, ...destination }: PasswordStepProps) => {
  const enterAccount = useAccountEntry(destination);
  const form = useAttempt(describeRegistrationFailure, ["motDePasse", "confirmationMotDePasse"]);
  const [passwords, setPasswords] = useState(noPasswords);
  const [isCreated, setCreated] = useState(false);
  const { motDePasse, confirmationMotDePasse } = passwords;
  const busy = form.busy || isCreated;

  const change = (changed: Partial<typeof noPasswords>) => {
    form.setError(null);
    setPasswords({ ...passwords, ...changed });
  };
  const submit = () => {
    if (!isStrongPassword(motDePasse))
      return form.refuse({ motDePasse: "Le mot de passe ne respecte pas toutes les règles de sécurité." });
    if (confirmationMotDePasse !== motDePasse)
      return form.refuse({ confirmationMotDePasse: "La confirmation ne correspond pas au mot de passe." });
    form.attempt(async () => {
      const account = { registrationDraftId: draft.registrationDraftId, motDePasse };
      const answer = await registration.whileItLasts(
        registrationApi.createAccount(destination.invitationToken, account),
      );
      setCreated(true);
      setPasswords(noPasswords);
      await enterAccount(answer);
    });
  };

  return (
    <AccountForm
      title="Sécurité du compte"
      text="Le mot de passe est transmis uniquement lors de la création du compte. Il n’est jamais enregistré dans le brouillon."
      attempt={{ ...form, busy }}
      action={destination.invitationToken ? "Créer et accepter" : "Créer mon compte"}
      busyAction="Création du compte…"
      onSubmit={submit}
      takesFocus
      otherActions={
        isCreated && form.error ? (
          <Link href={signInPath(destination.redirect)} className="btn-blanc">
            Se connecter
          </Link>
        ) : (
          <Button look="quiet" icon={ArrowLeft} disabled={busy} onClick={onEditProfile}>
            Modifier le profil
          </Button>
        )
      }
    >
      {/* Tells password managers whose password this is. */}
      <input type="email" autoComplete="username" value={draft.email} readOnly hidden />
      <NewPasswordInput
        name="motDePasse"
        label="Mot de passe"
        placeholder="Mot de passe"
        value={motDePasse}
        error={form.fieldErrors.motDePasse}
        onChange={({ target }) => change({ motDePasse: target.value })}
      />
      <PasswordRuleList password={motDePasse} />
      <NewPasswordInput
        name="confirmationMotDePasse"
        label="Confirmation du mot de passe"
        placeholder="Confirmez le mot de passe"
        value={confirmationMotDePasse}
        error={form.fieldErrors.confirmationMotDePasse}
        onChange={({ target }) => change({ confirmationMotDePasse: target.value })}
      />
    </AccountForm>
  );
};
