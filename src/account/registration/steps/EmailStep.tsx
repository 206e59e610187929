/*
 * Opens a registration for someone who types their own email address. A valid address goes to the
 * function from useDraftStart, which also receives the destination, meaning the invitation token
 * and the redirect. The sign-in link carries the same redirect, so changing path here doesn't lose
 * the page that was waiting.
 */
import * as v from "valibot";
import { AccountForm } from "@/account/signIn/AccountForm";
import { emailInputProps, isRegistrationEmail } from "@/account/signIn/emailAddress";
import { SocialActionsSlot } from "@/account/social/SocialActionsSlot";
import { Link } from "@/core/navigation/Link";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { type RegistrationDestination, useDraftStart } from "../draft/useDraftStart";
import { describeRegistrationFailure } from "../registrationErrors";
import { signInPath } from "../registrationPaths";

const emailInput = v.object({
  email: v.pipe(
    v.string(),
    v.check(isRegistrationEmail, "Saisissez une adresse email valide, en minuscules et sans espaces."),
  ),
});

/**
 * The address can be filled in beforehand, as when the user comes back from the code step to
 * change it. Without a slot id, no place for the social actions is rendered.
 */
type EmailStepProps = RegistrationDestination & { defaultEmail: string; socialActionsSlotId?: string };

/**
 * The rest pattern collects the destination from the remaining props. With a redirect of
 * "/projets" the sign-in link becomes "/connexion?redirect=%2Fprojets", and with null it is plain
 * "/connexion".
 */
export const EmailStep = ({ defaultEmail, socialActionsSlotId, ...destination }: EmailStepProps) => {
  const start = useDraftStart(destination);
  const form = useSchemaForm(
    emailInput,
    { email: defaultEmail },
    { latest: undefined, submit: ({ email }) => start(email), failure: describeRegistrationFailure },
  );

  return (
    <AccountForm
      text="Un code à six chiffres sera envoyé pour confirmer votre identité."
      form={form}
      submitLabel="Continuer"
      pendingLabel="Création du brouillon…"
      otherActions={
        <Link href={signInPath(destination.redirect)} className="btn-discret" onClick={form.giveUp}>
          J’ai déjà un compte
        </Link>
      }
    >
      <TextField {...emailInputProps} form={form} name="email" label="Adresse email" placeholder="vous@exemple.com" />
      {socialActionsSlotId && <SocialActionsSlot id={socialActionsSlotId} />}
    </AccountForm>
  );
};
