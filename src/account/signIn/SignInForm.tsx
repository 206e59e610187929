import { Link } from "@/core/navigation/Link";
import type { LoginResult } from "@/core/records/account";
import { SocialActionsSlot } from "../social/SocialActionsSlot";
import { AccountForm } from "./AccountForm";
import { EmailInput } from "./EmailInput";
import { PasswordInput } from "./PasswordInput";
import { signInApi } from "./signInApi";
import { signInErrorMessage } from "./signInErrorMessage";
import { useAttempt } from "./useAttempt";

type Credentials = { email: string; motDePasse: string };

type SignInFormProps = {
  credentials: Credentials;
  onChange: (credentials: Credentials) => void;
  onLogin: (result: LoginResult) => Promise<void>;
  notices: string[];
  registrationHref: string;
  socialActionsSlotId: string;
};

export const SignInForm = ({
  credentials,
  onChange,
  onLogin,
  notices,
  registrationHref,
  socialActionsSlotId,
}: SignInFormProps) => {
  const { email, motDePasse } = credentials;
  const form = useAttempt(signInErrorMessage, ["email", "motDePasse"]);

  const change = (changed: Partial<Credentials>) => {
    form.setError(null);
    onChange({ ...credentials, ...changed });
  };
  const submit = () => {
    if (email && motDePasse) return form.attempt(async () => onLogin(await signInApi.login(email, motDePasse)));
    form.refuse({
      email: email ? undefined : "Indiquez votre adresse e-mail.",
      motDePasse: motDePasse ? undefined : "Indiquez votre mot de passe.",
    });
  };

  return (
    <AccountForm
      text="Saisissez votre adresse email et votre mot de passe."
      attempt={form}
      action="Se connecter"
      busyAction="Connexion…"
      onSubmit={submit}
      otherActions={
        <>
          <Link href={registrationHref} className="btn-discret">
            Créer un compte
          </Link>
          <SocialActionsSlot id={socialActionsSlotId} />
        </>
      }
    >
      {notices.map((notice) => (
        <p key={notice} role="status" className="rounded-control bg-accent-soft p-3">
          {notice}
        </p>
      ))}
      <EmailInput
        id="connexion-email"
        name="email"
        label="Email"
        placeholder="Veuillez indiquer votre adresse e-mail."
        value={email}
        error={form.fieldErrors.email}
        onChange={({ target }) => change({ email: target.value })}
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
        onChange={({ target }) => change({ motDePasse: target.value })}
      />
      <Link href="/changement-mdp" className="self-end text-accent">
        Mot de passe oublié ?
      </Link>
    </AccountForm>
  );
};
