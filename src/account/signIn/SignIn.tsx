import { useState } from "react";
import type { AccountSession, LoginResult, TwoFactorChallenge } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { SocialSignIn } from "../social/SocialSignIn";
import { SignInForm } from "./SignInForm";
import { TwoFactorForm } from "./TwoFactorForm";

const socialActionsSlotId = "connexion-social-actions";

type SignInProps = {
  notices?: string[];
  /** The page that asked for the sign-in, to which a registration leads as well. */
  redirect?: string | null;
  /** Called once the session is known. This component may be gone by then. */
  onSignedIn: (session: AccountSession) => Promise<void>;
};

/** Every way to sign in: a password, then a code where the account asks for one, or a provider. */
export const SignIn = ({ notices = [], redirect = null, onSignedIn }: SignInProps) => {
  const { reloadSession } = useAuth();
  const [credentials, setCredentials] = useState({ email: "", motDePasse: "" });
  const [challenge, setChallenge] = useState<TwoFactorChallenge | null>(null);

  const openSession = async (session: AccountSession) => {
    await reloadSession();
    await onSignedIn(session);
  };
  const answerLogin = async (result: LoginResult) => {
    if (result.requiresTwoFactor) setChallenge(result.challenge);
    else await openSession(result.authentication.session);
  };

  if (challenge)
    return (
      <TwoFactorForm
        id="connexion-two-factor"
        name="code"
        text="Saisissez le code à six chiffres de votre application d’authentification pour terminer la connexion."
        submitLabel="Valider"
        backLabel="Retour"
        challengeId={challenge.challengeId}
        onSession={openSession}
        onBack={() => setChallenge(null)}
      />
    );
  return (
    <SocialSignIn slotId={socialActionsSlotId} onSignedIn={onSignedIn}>
      <SignInForm
        credentials={credentials}
        onChange={setCredentials}
        onLogin={answerLogin}
        notices={notices}
        redirect={redirect}
        socialActionsSlotId={socialActionsSlotId}
      />
    </SocialSignIn>
  );
};
