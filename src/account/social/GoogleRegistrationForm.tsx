import * as v from "valibot";
import { Field } from "@/ui/form/Field";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { DateInput } from "@/ui/inputs/DateInput";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { AccountForm } from "../signIn/AccountForm";
import type { ProviderRegistrationProps } from "./socialProvider";

const profileInput = v.object({
  telephone: v.pipe(v.string(), v.regex(/\S/, "Indiquez votre numéro de téléphone.")),
  dateNaissance: v.string(),
});

export const GoogleRegistrationForm = ({ challenge, describe, onRegister, onCancel }: ProviderRegistrationProps) => {
  const form = useSchemaForm(
    profileInput,
    { telephone: "", dateNaissance: "" },
    {
      latest: undefined,
      submit: ({ telephone, dateNaissance }) =>
        onRegister(dateNaissance ? { telephone, dateNaissance } : { telephone }),
      failure: describe,
    },
  );
  return (
    <AccountForm
      title="Finaliser l’inscription Google"
      text={
        <>
          Compte Google : <strong className="font-semibold text-ink wrap-anywhere">{challenge.email}</strong>. Indiquez
          votre numéro de téléphone et, si vous le souhaitez, votre date de naissance.
        </>
      }
      form={form}
      submitLabel="Créer mon compte"
      pendingLabel="Création…"
      takesFocus
      back={{ label: "Annuler", onClick: onCancel }}
    >
      <Field form={form} name="telephone">
        {({ onChange, ...binding }) => (
          <PhoneInput
            {...binding}
            mode="label"
            name="telephoneGoogle"
            label="Téléphone"
            placeholder="+261…"
            defaultCountry="mg"
            autoComplete="tel"
            required
            onChange={({ target }) => onChange(target.value)}
          />
        )}
      </Field>
      <Field form={form} name="dateNaissance">
        {(binding) => (
          <DateInput
            {...binding}
            name="dateNaissanceGoogle"
            label="Date de naissance (facultatif)"
            autoComplete="bday"
          />
        )}
      </Field>
    </AccountForm>
  );
};
