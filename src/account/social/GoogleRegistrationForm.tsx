import { useState } from "react";
import { Input } from "@/ui/inputs/Input";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { AccountForm } from "../signIn/AccountForm";
import { useAttempt } from "../signIn/useAttempt";
import type { ProviderRegistrationProps } from "./socialProvider";

export const GoogleRegistrationForm = ({ challenge, describe, onRegister, onCancel }: ProviderRegistrationProps) => {
  const form = useAttempt(describe, ["telephone", "dateNaissance"]);
  const [telephone, setTelephone] = useState("");
  const [dateNaissance, setDateNaissance] = useState("");

  const submit = () => {
    if (!telephone.trim()) return form.refuse({ telephone: "Indiquez votre numéro de téléphone." });
    form.attempt(() => onRegister(dateNaissance ? { telephone, dateNaissance } : { telephone }));
  };
  return (
    <AccountForm
      title="Finaliser l’inscription Google"
      text={
        <>
          Compte Google : <strong className="font-semibold text-ink wrap-anywhere">{challenge.email}</strong>. Indiquez
          votre numéro de téléphone et, si vous le souhaitez, votre date de naissance.
        </>
      }
      attempt={form}
      action="Créer mon compte"
      busyAction="Création…"
      onSubmit={submit}
      takesFocus
      back={{ label: "Annuler", onClick: onCancel }}
    >
      <PhoneInput
        mode="label"
        name="telephoneGoogle"
        label="Téléphone"
        placeholder="+261…"
        defaultCountry="mg"
        autoComplete="tel"
        required
        value={telephone}
        error={form.fieldErrors.telephone}
        onChange={({ target }) => {
          form.setError(null);
          setTelephone(target.value);
        }}
      />
      <Input
        mode="label"
        name="dateNaissanceGoogle"
        type="date"
        label="Date de naissance (facultatif)"
        autoComplete="bday"
        value={dateNaissance}
        error={form.fieldErrors.dateNaissance}
        onChange={({ target }) => {
          form.setError(null);
          setDateNaissance(target.value);
        }}
      />
    </AccountForm>
  );
};
