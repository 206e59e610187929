import { useState } from "react";
import { AccountForm } from "@/account/signIn/AccountForm";
import { useAttempt } from "@/account/signIn/useAttempt";
import type { RegistrationDraft } from "@/core/records/account";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { describeRegistrationFailure } from "../describeRegistrationFailure";
import type { OngoingRegistration } from "../draft/useRegistrationDraft";
import { checkProfile } from "../fields/checkProfile";
import { PersonNameInput } from "../fields/PersonNameInput";
import { registrationApi } from "../registrationApi";

type ProfileStepProps = { draft: RegistrationDraft; registration: OngoingRegistration; onSaved: () => void };

export const ProfileStep = ({ draft, registration, onSaved }: ProfileStepProps) => {
  const form = useAttempt(describeRegistrationFailure, ["nom", "prenom", "telephone"]);
  const [profile, setProfile] = useState(draft.profil ?? { nom: "", prenom: "", telephone: "" });

  const change = ({ target }: { target: { name?: string; value: string } }) => {
    form.setError(null);
    setProfile({ ...profile, [target.name ?? ""]: target.value });
  };
  const submit = () => {
    const refusal = checkProfile(profile);
    if (refusal) return form.refuse(refusal);
    form.attempt(async () => {
      await registration.change(registrationApi.saveProfile(draft.registrationDraftId, profile));
      onSaved();
    });
  };

  return (
    <AccountForm
      title="Profil personnel"
      text="Ce profil vous appartient et restera distinct de toutes vos espaces."
      attempt={form}
      action="Continuer"
      busyAction="Enregistrement…"
      onSubmit={submit}
      takesFocus
    >
      <PersonNameInput part="nom" name="nom" value={profile.nom} error={form.fieldErrors.nom} onChange={change} />
      <PersonNameInput
        part="prenom"
        name="prenom"
        value={profile.prenom}
        error={form.fieldErrors.prenom}
        onChange={change}
      />
      <PhoneInput
        mode="label"
        name="telephone"
        label="Téléphone (facultatif)"
        placeholder="+261…"
        defaultCountry="mg"
        autoComplete="tel"
        value={profile.telephone}
        error={form.fieldErrors.telephone}
        onChange={change}
      />
    </AccountForm>
  );
};
