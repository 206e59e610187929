import { useState } from "react";
import { PersonNameInput } from "../registration/fields/PersonNameInput";
import { AccountForm } from "../signIn/AccountForm";
import { EmailInput } from "../signIn/EmailInput";
import { useAttempt } from "../signIn/useAttempt";
import type { ProviderRegistrationProps } from "./socialProvider";

/** Asks only for what Facebook did not tell. */
export const FacebookRegistrationForm = ({ challenge, describe, onRegister, onCancel }: ProviderRegistrationProps) => {
  const { nomSuggere, prenomSuggere, email } = challenge;
  const form = useAttempt(describe, ["nom", "prenom", "email"]);
  const [profile, setProfile] = useState({ nom: nomSuggere ?? "", prenom: prenomSuggere ?? "", email: email ?? "" });

  const change = (changed: Partial<typeof profile>) => {
    form.setError(null);
    setProfile({ ...profile, ...changed });
  };
  const submit = () => {
    const nom = profile.nom.trim();
    const prenom = profile.prenom.trim();
    const typedEmail = profile.email.trim().toLowerCase();
    if (!nom || !prenom) return form.setError("Le nom et le prénom sont nécessaires pour créer le compte.");
    if (!typedEmail) return form.refuse({ email: "Saisissez votre adresse email." });
    form.attempt(() => onRegister(email === null ? { nom, prenom, email: typedEmail } : { nom, prenom }));
  };

  return (
    <AccountForm
      title="Finaliser l’inscription Facebook"
      text={
        email === null
          ? "Facebook n’a pas fourni votre adresse email. Indiquez-la pour finaliser votre compte Brevantil."
          : `Compte Facebook : ${email}.`
      }
      attempt={form}
      action="Créer mon compte"
      busyAction="Création…"
      onSubmit={submit}
      takesFocus
      back={{ label: "Annuler", onClick: onCancel }}
    >
      {nomSuggere === null && (
        <PersonNameInput
          part="nom"
          name="nomFacebook"
          value={profile.nom}
          error={form.fieldErrors.nom}
          onChange={({ target }) => change({ nom: target.value })}
        />
      )}
      {prenomSuggere === null && (
        <PersonNameInput
          part="prenom"
          name="prenomFacebook"
          value={profile.prenom}
          error={form.fieldErrors.prenom}
          onChange={({ target }) => change({ prenom: target.value })}
        />
      )}
      {email === null && (
        <EmailInput
          mode="label"
          name="emailFacebook"
          label="Adresse email"
          placeholder="vous@exemple.com"
          value={profile.email}
          error={form.fieldErrors.email}
          onChange={({ target }) => change({ email: target.value })}
        />
      )}
    </AccountForm>
  );
};
