import { Link } from "@/core/navigation/Link";
import type { LoginResult } from "@/core/records/account";
import { InputError } from "@/core/records/apiErrors";
import { Input } from "@/ui/inputs/Input";
import { passwordResetPath, registrationBasePath } from "../registration/registrationPaths";
import { SocialActionsSlot } from "../social/SocialActionsSlot";
import { AccountForm } from "./AccountForm";
import { emailInputProps, invalidEmailMessage, isEmailAddress } from "./emailAddress";
import { PasswordInput } from "./PasswordInput";
import { signInApi } from "./signInApi";
import { useSignInForm } from "./useSignInForm";

type Credentials = { email: string; motDePasse: string };

type SignInFormProps = {
  credentials: Credentials;
  onChange: (credentials: Credentials) => void;
  onLogin: (result: LoginResult) => Promise<void>;
  notices: string[];
  redirect: string | null;
  socialActionsSlotId: string;
};

const checkCredentials = ({ email, motDePasse }: Credentials) => {
  const errors = {
    ...(!isEmailAddress(email) && { email: [email ? invalidEmailMessage : "Indiquez votre adresse e-mail."] }),
    ...(!motDePasse && { motDePasse: ["Indiquez votre mot de passe."] }),
  };
  if (errors.email || errors.motDePasse) throw new InputError(errors);
};

export const SignInForm = ({
  credentials,
  onChange,
  onLogin,
  notices,
  redirect,
  socialActionsSlotId,
}: SignInFormProps) => {
  const { email, motDePasse } = credentials;
  const logIn = async () => {
    checkCredentials(credentials);
    await onLogin(await signInApi.login(email, motDePasse));
  };
  const form = useSignInForm(logIn, ["email", "motDePasse"]);

  return (
    <AccountForm
      form={form}
      text="Saisissez votre adresse email et votre mot de passe."
      submitLabel="Se connecter"
      pendingLabel="Connexion…"
      otherActions={
        <Link href={registrationBasePath(null, redirect)} className="btn-discret">
          Créer un compte
        </Link>
      }
    >
      {notices.map((notice) => (
        <p key={notice} role="status" className="rounded-control bg-accent-soft p-3">
          {notice}
        </p>
      ))}
      <Input
        {...emailInputProps}
        id="connexion-email"
        name="email"
        label="Email"
        placeholder="Veuillez indiquer votre adresse e-mail."
        value={email}
        error={form.fieldErrors.email}
        onChange={({ target }) => onChange({ ...credentials, email: target.value })}
      />
      <PasswordInput
        id="connexion-password"
        name="motDePasse"
        label="Mot de passe"
        placeholder="Saisissez votre mot de passe"
        autoComplete="current-password"
        required
        value={motDePasse}
        error={form.fieldErrors.motDePasse}
        onChange={({ target }) => onChange({ ...credentials, motDePasse: target.value })}
      />
      <Link href={passwordResetPath(redirect)} className="self-end text-accent">
        Mot de passe oublié ?
      </Link>
      <SocialActionsSlot id={socialActionsSlotId} />
    </AccountForm>
  );
};
