/*
 * Asks for an e-mail address and has a reset link sent to it. What is typed must pass `emailInput`
 * before `passwordResetApi.sendLink` is called, and `isSent` then lets the confirmation appear.
 * Typing clears that flag again, so the confirmation does not stay beside an address that is being
 * changed.
 */
import { useState } from "react";
import * as v from "valibot";
import { useRouter, useSearchParams } from "@/core/navigation/routerHooks";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { signInPath } from "../registration/registrationPaths";
import { AccountForm } from "../signIn/AccountForm";
import { emailInputProps, invalidEmailMessage, isEmailAddress } from "../signIn/emailAddress";
import { readRedirect } from "../signIn/readRedirect";
import { describePasswordFailure } from "./describePasswordFailure";
import { passwordResetApi } from "./passwordResetApi";

/**
 * The address is checked, not corrected: "Abc" is refused because it differs from "abc", and so is
 * a text with a space at either end.
 */
const emailInput = v.object({
  email: v.pipe(
    v.string(),
    v.nonEmpty("L’email est obligatoire."),
    v.check((email) => email === email.trim().toLowerCase(), "L’email doit être en minuscules et sans espaces."),
    v.check(isEmailAddress, invalidEmailMessage),
  ),
});

export const ResetLinkForm = ({ knownEmail }: { knownEmail: string }) => {
  const router = useRouter();
  const redirect = readRedirect(useSearchParams());
  const [isSent, setSent] = useState(false);
  const form = useSchemaForm(
    emailInput,
    { email: knownEmail },
    {
      latest: undefined,
      submit: async ({ email }) => {
        // Without this, a second sending that fails would leave the confirmation of the first one
        // on the screen.
        setSent(false);
        await passwordResetApi.sendLink(email);
        // Reached only once the request has succeeded and its answer was parsed.
        setSent(true);
      },
      failure: describePasswordFailure,
    },
  );

  // The redirect read from this page's URL goes along, so the way through sign-in still ends where
  // the person was heading.
  const goToSignIn = () => {
    form.giveUp();
    router.push(signInPath(redirect));
  };
  return (
    <AccountForm
      form={form}
      text="Saisissez votre adresse email."
      submitLabel="Envoyer le lien"
      pendingLabel="Envoi…"
      back={{ label: "Aller à la connexion", onClick: goToSignIn }}
    >
      <TextField
        {...emailInputProps}
        form={form}
        name="email"
        label="Email"
        placeholder="Votre adresse email"
        onInput={() => setSent(false)}
      />
      {isSent && (
        <p role="status" className="rounded-control bg-accent-soft p-3">
          Si un compte existe pour cette adresse, un email de réinitialisation a été envoyé.
        </p>
      )}
    </AccountForm>
  );
};
