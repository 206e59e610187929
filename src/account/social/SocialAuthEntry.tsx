import { useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useState } from "react";
import { createPortal } from "react-dom";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import type { AccountSession, TwoFactorChallenge } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { registrationSummaryPath } from "../registration/registrationPaths";
import { askedOnce } from "../signIn/askedOnce";
import { describeFailure } from "../signIn/describeFailure";
import { leaveFor } from "../signIn/leaveFor";
import { readRedirect } from "../signIn/readRedirect";
import { resolvePostLoginPath } from "../signIn/resolvePostLoginPath";
import { TwoFactorForm } from "../signIn/TwoFactorForm";
import { useAttempt } from "../signIn/useAttempt";
import { AccountLinkForm } from "./AccountLinkForm";
import { canSignInHere } from "./canSignInHere";
import type { SocialAuthResult } from "./socialAuthRecords";
import type { SocialProvider } from "./socialProvider";
import { usePageElement } from "./usePageElement";

export type SocialAuthEntryProps = {
  /** Told whether a question of the provider's stands in the page. */
  onFlowActiveChange?: (isActive: boolean) => void;
  /** Given by pages that link the provider to the signed-in account; without it the entry signs in. */
  onAccountLinked?: () => void;
  /** The id of the element that receives the button. */
  buttonTargetId?: string;
};

type Question =
  Exclude<SocialAuthResult, { status: "login" }> | { status: "requiresTwoFactor"; challenge: TwoFactorChallenge };

/** Signs in, registers or links an account through a provider: its button, then whatever the platform asks for more. */
export const SocialAuthEntry = <Config,>({
  provider: { name, api, Button, RegistrationForm },
  onFlowActiveChange,
  onAccountLinked,
  buttonTargetId,
}: SocialAuthEntryProps & { provider: SocialProvider<Config> }) => {
  const searchParams = useWorkspaceSearchParams();
  const pathname = useWorkspacePathname();
  const isAvailable = onAccountLinked !== undefined || canSignInHere(pathname, searchParams);
  const { data: config } = useQuery({
    queryKey: ["socialAuthConfig", name],
    queryFn: api.readConfig,
    enabled: isAvailable,
    ...askedOnce,
  });
  const target = usePageElement(buttonTargetId);
  const router = useWorkspaceRouter();
  const { retry } = useAuth();
  const describe = describeFailure("Le serveur est momentanément inaccessible.", `La connexion ${name} a échoué.`);
  const { busy, error, setError, attempt } = useAttempt(describe);
  const [question, setQuestion] = useState<Question | null>(null);

  const isActive = question !== null;
  const reportActivity = useEffectEvent((active: boolean) => onFlowActiveChange?.(active));
  useEffect(() => reportActivity(isActive), [isActive]);

  const redirect = readRedirect(searchParams);
  const signIn = async (session: AccountSession) => {
    await retry().catch((error: unknown) =>
      console.error(`[${name.toLowerCase()}-auth] La nouvelle session n’a pas pu être relue.`, error),
    );
    return leaveFor(router, resolvePostLoginPath(session, redirect));
  };

  const follow = async (result: SocialAuthResult, isNewAccount = false) => {
    if (result.status !== "login") return setQuestion(result);
    const { login } = result;
    if (login.requiresTwoFactor) return setQuestion({ status: "requiresTwoFactor", challenge: login.challenge });
    if (isNewAccount) return leaveFor(router, registrationSummaryPath(redirect));
    return signIn(login.authentication.session);
  };
  const prove = (ask: () => Promise<string>) =>
    attempt(async () => {
      const proof = await ask();
      if (!onAccountLinked) return follow(await api.signIn(proof));
      await api.linkToAccount(proof);
      onAccountLinked();
    });

  if (!isAvailable || !config) return null;

  const cancel = () => setQuestion(null);
  if (question?.status === "requiresAccountLink") {
    const { challengeId, email } = question.challenge;
    return (
      <AccountLinkForm
        key={challengeId}
        {...{ name, email, describe }}
        onConfirm={async (motDePasse) => follow(await api.confirmLink(challengeId, motDePasse))}
        onCancel={cancel}
      />
    );
  }
  if (question?.status === "requiresRegistration") {
    const { challenge } = question;
    return (
      <RegistrationForm
        key={challenge.challengeId}
        {...{ challenge, describe }}
        onRegister={async (profile) => follow(await api.register(challenge.challengeId, profile), true)}
        onCancel={cancel}
      />
    );
  }
  if (question)
    return (
      <TwoFactorForm
        id={`${name.toLowerCase()}-two-factor-code`}
        name={`code${name}TwoFactor`}
        text={`Votre compte Brevantil est protégé par la double authentification. Saisissez le code à six chiffres de votre application d’authentification pour terminer la connexion avec ${name}.`}
        action="Vérifier et continuer"
        backAction="Annuler"
        challengeId={question.challenge.challengeId}
        describe={describe}
        onSession={signIn}
        onBack={cancel}
      />
    );

  const button = (
    // Whichever provider answers first, Google stands above.
    <div className={`flex flex-col gap-2 ${name === "Google" ? "order-first" : ""}`}>
      <Button config={config} busy={busy} isLinking={!!onAccountLinked} onProof={prove} onError={setError} />
      {error && (
        <p role="alert" className="text-danger">
          {error}
        </p>
      )}
    </div>
  );
  if (!buttonTargetId) return button;
  return target && createPortal(button, target);
};
