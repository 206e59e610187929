import { useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from "react";
import { createPortal } from "react-dom";
import { dynamic } from "@/core/navigation/routes/dynamic";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import type { AccountSession } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { useAction } from "@/ui/data/useAction";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { registrationSummaryPath } from "../registration/registrationPaths";
import { describeFailure } from "../signIn/describeFailure";
import { leaveFor } from "../signIn/leaveFor";
import { readRedirect } from "../signIn/readRedirect";
import { resolvePostLoginPath } from "../signIn/resolvePostLoginPath";
import type { Question } from "./SocialQuestion";
import type { SocialAuthResult } from "./socialAuthRecords";
import { socialConfigKey } from "./socialConfigKey";
import type { SocialProvider } from "./socialProvider";

/** Imported lazily, to keep the form library off the sign-in page. */
const SocialQuestion = dynamic(async () => (await import("./SocialQuestion")).SocialQuestion, {
  loading: LoadingBubble,
});

/** Providers let people in where a sign-in or a registration starts. */
const canSignInHere = (pathname: string, searchParams: URLSearchParams) =>
  pathname === "/connexion" || (pathname === "/inscriptions" && !searchParams.has("registrationDraftId"));

const followPage = (notify: () => void) => {
  const observer = new MutationObserver(notify);
  observer.observe(document.body, { childList: true, subtree: true });
  return () => observer.disconnect();
};

/** The element with an id that somebody else draws, whenever it is in the page. */
const usePageElement = (id: string | undefined) =>
  useSyncExternalStore(followPage, () => (id === undefined ? null : document.getElementById(id)));

export type SocialAuthEntryProps = {
  /** Told whether a question of the provider's stands in the page. */
  onFlowActiveChange?: (isActive: boolean) => void;
  /** Given by pages that link the provider to the signed-in account; without it the entry signs in. */
  onAccountLinked?: () => void;
  /** What follows a sign-in; by default, the page that asked for it or the home page. */
  onSignedIn?: (session: AccountSession) => Promise<void>;
  /** The id of the element that receives the button. */
  buttonTargetId?: string;
};

/** Signs in, registers or links an account through a provider: its button, then whatever the platform asks for more. */
export const SocialAuthEntry = <Config,>({
  provider,
  onFlowActiveChange,
  onAccountLinked,
  onSignedIn,
  buttonTargetId,
}: SocialAuthEntryProps & { provider: SocialProvider<Config> }) => {
  const { name, api, Button } = provider;
  const searchParams = useWorkspaceSearchParams();
  const pathname = useWorkspacePathname();
  const isAvailable = Boolean(onAccountLinked ?? onSignedIn) || canSignInHere(pathname, searchParams);
  const { data: config } = useQuery({
    queryKey: socialConfigKey(name),
    queryFn: api.readConfig,
    enabled: isAvailable,
  });
  const target = usePageElement(buttonTargetId);
  const router = useWorkspaceRouter();
  const { reloadSession } = useAuth();
  const describe = describeFailure("Le serveur est momentanément inaccessible.", `La connexion ${name} a échoué.`);
  const [scriptError, setScriptError] = useState<string | null>(null);
  const [question, setQuestion] = useState<Question | null>(null);

  const isActive = question !== null;
  const reportActivity = useEffectEvent((active: boolean) => onFlowActiveChange?.(active));
  useEffect(() => reportActivity(isActive), [isActive]);

  const redirect = readRedirect(searchParams);
  const signIn = async (session: AccountSession) => {
    await reloadSession().catch((error: unknown) =>
      console.error(`[${name.toLowerCase()}-auth] La nouvelle session n’a pas pu être relue.`, error),
    );
    return onSignedIn ? onSignedIn(session) : leaveFor(router, resolvePostLoginPath(session, redirect));
  };

  const follow = async (result: SocialAuthResult, isNewAccount = false) => {
    if (result.status !== "login") return setQuestion(result);
    const { login } = result;
    if (login.requiresTwoFactor) return setQuestion({ status: "requiresTwoFactor", challenge: login.challenge });
    if (isNewAccount) return leaveFor(router, registrationSummaryPath(redirect));
    return signIn(login.authentication.session);
  };
  const prove = useAction(
    async (ask: () => Promise<string>) => {
      const proof = await ask();
      if (!onAccountLinked) return follow(await api.signIn(proof));
      await api.linkToAccount(proof);
      onAccountLinked();
    },
    { failure: describe, inlineError: true },
  );
  const error = prove.error ?? scriptError;

  if (!isAvailable || !config) return null;

  if (question)
    return (
      <SocialQuestion
        {...{ name, api, question, describe }}
        onAnswer={follow}
        onSession={signIn}
        onCancel={() => setQuestion(null)}
      />
    );

  const button = (
    // Whichever provider answers first, Google stands above.
    <div className={`flex flex-col gap-2 ${name === "Google" ? "order-first" : ""}`}>
      <Button
        config={config}
        busy={prove.isPending}
        isLinking={!!onAccountLinked}
        onProof={prove.run}
        onError={setScriptError}
      />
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
