/*
 * Takes the password and creates the account from the finished draft. The two fields are validated
 * together, the request runs under registration.whileItLasts, and the raw answer goes to
 * useAccountEntry, which parses it and leaves the page. The account may therefore exist while its
 * answer is still unread, so the step records the creation before reading anything.
 */
import { ArrowLeft } from "lucide-react";
import { useState } from "react";
import * as v from "valibot";
import { AccountForm } from "@/account/signIn/AccountForm";
import { Link } from "@/core/navigation/Link";
import type { RegistrationDraft } from "@/core/records/account";
import { Button } from "@/ui/buttons/Button";
import { Field } from "@/ui/form/Field";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import type { RegistrationDestination } from "../draft/useDraftStart";
import type { OngoingRegistration } from "../draft/useRegistrationDraft";
import { NewPasswordField } from "../fields/NewPasswordField";
import { PasswordRuleList } from "../fields/PasswordRuleList";
import { isStrongPassword } from "../fields/passwordRules";
import { registrationApi } from "../registrationApi";
import { describeRegistrationFailure } from "../registrationErrors";
import { signInPath } from "../registrationPaths";
import { useAccountEntry } from "../useAccountEntry";

type PasswordStepProps = RegistrationDestination & {
  draft: RegistrationDraft;
  registration: OngoingRegistration;
  onEditProfile: () => void;
};

/**
 * The strength rule applies to the first field and the comparison to the pair. Forwarding puts the
 * comparison's error on the confirmation: "abc" followed by "abd" marks the second field, which is
 * the one to retype.
 */
const passwordsInput = v.pipe(
  v.object({
    motDePasse: v.pipe(
      v.string(),
      v.check(isStrongPassword, "Le mot de passe ne respecte pas toutes les règles de sécurité."),
    ),
    confirmationMotDePasse: v.string(),
  }),
  v.forward(
    v.check(
      ({ motDePasse, confirmationMotDePasse }) => confirmationMotDePasse === motDePasse,
      "La confirmation ne correspond pas au mot de passe.",
    ),
    ["confirmationMotDePasse"],
  ),
);

export const PasswordStep = ({ draft, registration, onEditProfile, ...destination }: PasswordStepProps) => {
  const enterAccount = useAccountEntry(destination);
  // Once the account exists the form stays locked, even when the answer proves invalid.
  const [isCreated, setCreated] = useState(false);
  const form = useSchemaForm(
    passwordsInput,
    { motDePasse: "", confirmationMotDePasse: "" },
    {
      latest: undefined,
      submit: async ({ motDePasse }): Promise<void> => {
        // The confirmation is left out, as it only serves the check on this screen.
        const account = { registrationDraftId: draft.registrationDraftId, motDePasse };
        // A refused request throws here, before the lock is set, so the user can correct the
        // password and submit again.
        const answer = await registration.whileItLasts(
          registrationApi.createAccount(destination.invitationToken, account),
        );
        // Must come before enterAccount, which throws when the answer has the wrong shape. Set
        // afterwards, the lock would be skipped in the very case it exists for.
        setCreated(true);
        // Empties both password fields as soon as they have served.
        form.reset();
        await enterAccount(answer);
      },
      failure: describeRegistrationFailure,
    },
  );

  return (
    <AccountForm
      title="Sécurité du compte"
      text="Le mot de passe est transmis uniquement lors de la création du compte. Il n’est jamais enregistré dans le brouillon."
      form={{ ...form, isPending: form.isPending || isCreated }}
      submitLabel={destination.invitationToken ? "Créer et accepter" : "Créer mon compte"}
      pendingLabel="Création du compte…"
      takesFocus
      otherActions={
        isCreated && form.error ? (
          <Link href={signInPath(destination.redirect)} className="btn-blanc">
            Se connecter
          </Link>
        ) : (
          <Button look="quiet" icon={ArrowLeft} onClick={onEditProfile}>
            Modifier le profil
          </Button>
        )
      }
    >
      {/* Tells password managers whose password this is. */}
      <input type="email" autoComplete="username" value={draft.email} readOnly hidden />
      <NewPasswordField form={form} name="motDePasse" label="Mot de passe" placeholder="Mot de passe" />
      <Field form={form} name="motDePasse">
        {({ value }) => <PasswordRuleList password={value} />}
      </Field>
      <NewPasswordField
        form={form}
        name="confirmationMotDePasse"
        label="Confirmation du mot de passe"
        placeholder="Confirmez le mot de passe"
      />
    </AccountForm>
  );
};
