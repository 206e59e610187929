/*
 * Collects the name, first name and optional telephone, and saves them in the draft. The fields
 * start from what the draft already holds, so the same screen serves a first entry and a later
 * correction. The saved draft goes through registration.change, and onSaved then lets the parent
 * leave the editing mode.
 */
import * as v from "valibot";
import { AccountForm } from "@/account/signIn/AccountForm";
import type { RegistrationDraft } from "@/core/records/account";
import { PhoneField } from "@/ui/form/PhoneField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import type { OngoingRegistration } from "../draft/useRegistrationDraft";
import { nameInputProps } from "../fields/nameInputProps";
import { registrationApi } from "../registrationApi";
import { describeRegistrationFailure } from "../registrationErrors";

/**
 * Spaces at the ends are refused and not removed, so what is saved is exactly what the user sees
 * in the field.
 */
const isTrimmed = (text: string) => text === text.trim();
/**
 * Both checks share one message because they cover one rule. An empty text fails the first; three
 * spaces pass it, having a length of 3, but fail the second because trimming them gives an empty
 * text.
 */
const requiredName = (label: string) => {
  const message = `${label} est obligatoire et ne doit pas avoir d’espaces aux extrémités.`;
  return v.pipe(v.string(), v.nonEmpty(message), v.check(isTrimmed, message));
};

/**
 * The telephone has no check for emptiness: an empty text equals its trimmed self and passes,
 * which is what makes the field optional.
 */
const profileInput = v.object({
  nom: requiredName("Le nom"),
  prenom: requiredName("Le prénom"),
  telephone: v.pipe(v.string(), v.check(isTrimmed, "Le téléphone ne doit pas avoir d’espaces aux extrémités.")),
});

type ProfileStepProps = { draft: RegistrationDraft; registration: OngoingRegistration; onSaved: () => void };

export const ProfileStep = ({ draft: { registrationDraftId, profil }, registration, onSaved }: ProfileStepProps) => {
  // A draft without a profile, or with a missing value in it, gives empty texts, since the schema
  // accepts strings and not null.
  const defaults = { nom: profil?.nom ?? "", prenom: profil?.prenom ?? "", telephone: profil?.telephone ?? "" };
  const form = useSchemaForm(profileInput, defaults, {
    latest: undefined,
    submit: (profile) => registration.change(registrationApi.saveProfile(registrationDraftId, profile)),
    onSuccess: onSaved,
    failure: describeRegistrationFailure,
  });

  return (
    <AccountForm
      title="Profil personnel"
      text="Ce profil vous appartient et restera distinct de tous vos espaces."
      form={form}
      submitLabel="Continuer"
      pendingLabel="Enregistrement…"
      takesFocus
    >
      <TextField {...nameInputProps.nom} form={form} name="nom" />
      <TextField {...nameInputProps.prenom} form={form} name="prenom" />
      <PhoneField
        form={form}
        name="telephone"
        label="Téléphone (facultatif)"
        placeholder="+261…"
        defaultCountry="mg"
        autoComplete="tel"
      />
    </AccountForm>
  );
};
