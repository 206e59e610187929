/*
 * Chooses the form that answers a pending question and wires its outcome back to the entry that
 * raised it. The account link and registration forms send their answer through `api` and hand the
 * result to `onAnswer`, which may finish the sign-in or raise another question. The two-factor
 * form receives `onSession` instead, since a session is what it ends in. Giving up calls
 * `onCancel` in all three cases.
 */
import type { AccountSession, TwoFactorChallenge } from "@/core/records/account";
import { TwoFactorForm } from "../signIn/TwoFactorForm";
import { AccountLinkForm } from "./AccountLinkForm";
import { FacebookRegistrationForm } from "./FacebookRegistrationForm";
import { GoogleRegistrationForm } from "./GoogleRegistrationForm";
import type { SocialAuthResult } from "./socialAuthRecords";
import type { SocialProvider } from "./socialProvider";

/** What the platform asks for before a provider may let somebody in. */
export type Question =
  Exclude<SocialAuthResult, { status: "login" }> | { status: "requiresTwoFactor"; challenge: TwoFactorChallenge };

type SocialQuestionProps = Pick<SocialProvider<unknown>, "name" | "api"> & {
  question: Question;
  describe: (failure: unknown) => string;
  onAnswer: (result: SocialAuthResult, isNewAccount?: boolean) => Promise<void>;
  onSession: (session: AccountSession) => Promise<void>;
  onCancel: () => void;
};

export const SocialQuestion = ({
  name,
  api,
  question,
  describe,
  onAnswer,
  onSession,
  onCancel,
}: SocialQuestionProps) => {
  const RegistrationForm = name === "Google" ? GoogleRegistrationForm : FacebookRegistrationForm;
  const { challengeId } = question.challenge;
  // The status narrows the type of `question.challenge`, so each form receives the fields its own
  // case guarantees. The keys on the first two forms remount them when the challenge changes, so
  // nothing typed for an earlier one is kept.
  switch (question.status) {
    case "requiresAccountLink":
      return (
        <AccountLinkForm
          key={challengeId}
          email={question.challenge.email}
          {...{ name, describe, onCancel }}
          onConfirm={async (motDePasse) => onAnswer(await api.confirmLink(challengeId, motDePasse))}
        />
      );
    // The `true` marks a new account: a login without a second factor then leads to the
    // registration summary instead of the usual page after sign-in.
    case "requiresRegistration":
      return (
        <RegistrationForm
          key={challengeId}
          challenge={question.challenge}
          {...{ describe, onCancel }}
          onRegister={async (profile) => onAnswer(await api.register(challengeId, profile), true)}
        />
      );
    case "requiresTwoFactor":
      return (
        <TwoFactorForm
          id={`${name.toLowerCase()}-two-factor-code`}
          name={`code${name}TwoFactor`}
          text={`Votre compte Brevantil est protégé par la double authentification. Saisissez le code à six chiffres de votre application d’authentification pour terminer la connexion avec ${name}.`}
          submitLabel="Vérifier et continuer"
          backLabel="Annuler"
          {...{ challengeId, describe, onSession }}
          onBack={onCancel}
        />
      );
  }
};
