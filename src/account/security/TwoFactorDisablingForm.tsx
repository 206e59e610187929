/*
 * Asks for the current password and a current TOTP code before the second factor is switched off.
 * The form object comes from the parent, which holds the values, the validation and the request;
 * this component only binds the two fields to their inputs.
 */
import { Field } from "@/ui/form/Field";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import { AccountForm } from "../signIn/AccountForm";
import { PasswordInput } from "../signIn/PasswordInput";
import { VerificationCodeInput } from "../signIn/VerificationCodeInput";

/**
 * Its keys must match the names given to the two fields below.
 */
type Proof = { motDePasse: string; code: string };

/**
 * The password input reports a change event while the field binding expects the bare value, so its
 * onChange is taken out and wrapped; the code input takes the binding as it is.
 */
export const TwoFactorDisablingForm = ({
  form,
  onCancel,
}: {
  form: SchemaForm<Proof, Proof>;
  onCancel: () => void;
}) => (
  <div className="card *:max-w-md">
    <AccountForm
      form={form}
      title="Confirmer la désactivation"
      text="Cette opération révoquera toutes vos sessions. Vous vous reconnecterez ensuite avec votre mot de passe seul."
      submitLabel="Désactiver la 2FA"
      pendingLabel="Désactivation…"
      takesFocus
      back={{ label: "Annuler", onClick: onCancel }}
    >
      <Field form={form} name="motDePasse">
        {({ onChange, ...binding }) => (
          <PasswordInput
            {...binding}
            mode="label"
            name="motDePasse"
            label="Mot de passe actuel"
            placeholder="Mot de passe actuel"
            autoComplete="current-password"
            required
            onChange={({ target }) => onChange(target.value)}
          />
        )}
      </Field>
      <Field form={form} name="code">
        {(binding) => (
          <VerificationCodeInput {...binding} id="totp-disabling-code" name="code" label="Code TOTP actuel" />
        )}
      </Field>
    </AccountForm>
  </div>
);
