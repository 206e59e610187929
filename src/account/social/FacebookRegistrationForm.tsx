import * as v from "valibot";
import { requiredText } from "@/core/records/inputs";
import { Field } from "@/ui/form/Field";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Input } from "@/ui/inputs/Input";
import { nameInputProps } from "../registration/fields/nameInputProps";
import { AccountForm } from "../signIn/AccountForm";
import { emailInputProps, invalidEmailMessage, isEmailAddress } from "../signIn/emailAddress";
import type { ProviderRegistrationProps } from "./socialProvider";

const typedName = v.optional(requiredText(100, "Le nom et le prénom sont nécessaires pour créer le compte."));
const typedEmail = v.optional(
  v.pipe(
    v.string(),
    v.trim(),
    v.toLowerCase(),
    v.nonEmpty("Saisissez votre adresse email."),
    v.check(isEmailAddress, invalidEmailMessage),
  ),
);
const profileInput = v.object({ nom: typedName, prenom: typedName, email: typedEmail });

/** What Facebook told has no value in the form, so that an error about it shows above the fields. */
const emptyUnlessKnown = (known: string | null) => (known === null ? "" : undefined);

/** Asks only for what Facebook did not tell. */
export const FacebookRegistrationForm = ({ challenge, describe, onRegister, onCancel }: ProviderRegistrationProps) => {
  const { nomSuggere, prenomSuggere, email } = challenge;
  const defaults = {
    nom: emptyUnlessKnown(nomSuggere),
    prenom: emptyUnlessKnown(prenomSuggere),
    email: emptyUnlessKnown(email),
  };
  const form = useSchemaForm(profileInput, defaults, {
    latest: undefined,
    submit: (typed) =>
      onRegister({
        nom: typed.nom ?? nomSuggere?.trim() ?? "",
        prenom: typed.prenom ?? prenomSuggere?.trim() ?? "",
        ...(typed.email && { email: typed.email }),
      }),
    failure: describe,
  });

  return (
    <AccountForm
      title="Finaliser l’inscription Facebook"
      text={
        email === null
          ? "Facebook n’a pas fourni votre adresse email. Indiquez-la pour finaliser votre compte Brevantil."
          : `Compte Facebook : ${email}.`
      }
      form={form}
      submitLabel="Créer mon compte"
      pendingLabel="Création…"
      takesFocus
      back={{ label: "Annuler", onClick: onCancel }}
    >
      {nomSuggere === null && (
        <Field form={form} name="nom">
          {({ onChange, ...binding }) => (
            <Input
              {...binding}
              mode="label"
              {...nameInputProps.nom}
              name="nomFacebook"
              onChange={({ target }) => onChange(target.value)}
            />
          )}
        </Field>
      )}
      {prenomSuggere === null && (
        <Field form={form} name="prenom">
          {({ onChange, ...binding }) => (
            <Input
              {...binding}
              mode="label"
              {...nameInputProps.prenom}
              name="prenomFacebook"
              onChange={({ target }) => onChange(target.value)}
            />
          )}
        </Field>
      )}
      {email === null && (
        <Field form={form} name="email">
          {({ onChange, ...binding }) => (
            <Input
              {...binding}
              mode="label"
              {...emailInputProps}
              name="emailFacebook"
              label="Adresse email"
              placeholder="vous@exemple.com"
              onChange={({ target }) => onChange(target.value)}
            />
          )}
        </Field>
      )}
    </AccountForm>
  );
};
