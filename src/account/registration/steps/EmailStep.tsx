import { AccountForm } from "@/account/signIn/AccountForm";
import { EmailInput } from "@/account/signIn/EmailInput";
import { useAttempt } from "@/account/signIn/useAttempt";
import { SocialActionsSlot } from "@/account/social/SocialActionsSlot";
import { Link } from "@/core/navigation/Link";
import { describeRegistrationFailure } from "../describeRegistrationFailure";
import { type RegistrationDestination, useDraftStart } from "../draft/useDraftStart";
import { isRegistrationEmail } from "../fields/isRegistrationEmail";
import { signInPath } from "../registrationPaths";

type EmailStepProps = RegistrationDestination & {
  email: string;
  onEmailChange: (email: string) => void;
  socialActionsSlotId?: string;
};

export const EmailStep = ({ email, onEmailChange, socialActionsSlotId, ...destination }: EmailStepProps) => {
  const start = useDraftStart(destination);
  const form = useAttempt(describeRegistrationFailure, ["email"]);

  const submit = () => {
    if (isRegistrationEmail(email)) return form.attempt(() => start(email));
    form.refuse({ email: "Saisissez une adresse email valide, en minuscules et sans espaces." });
  };

  return (
    <AccountForm
      text="Un code à six chiffres sera envoyé pour confirmer votre identité."
      attempt={form}
      action="Continuer"
      busyAction="Création du brouillon…"
      onSubmit={submit}
      otherActions={
        <>
          <Link href={signInPath(destination.redirect)} className="btn-discret">
            J’ai déjà un compte
          </Link>
          {socialActionsSlotId && <SocialActionsSlot id={socialActionsSlotId} />}
        </>
      }
    >
      <EmailInput
        mode="label"
        name="email"
        label="Adresse email"
        placeholder="vous@exemple.com"
        value={email}
        error={form.fieldErrors.email}
        onChange={({ target }) => {
          form.setError(null);
          onEmailChange(target.value);
        }}
      />
    </AccountForm>
  );
};
