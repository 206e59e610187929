import { useState } from "react";
import type { EspaceInvitation } from "@/core/records/espace";
import { registrationStep } from "../draft/registrationStep";
import type { OngoingRegistration } from "../draft/useRegistrationDraft";
import type { RegistrationRunProps } from "../RegistrationRun";
import { CodeStep } from "./CodeStep";
import { EmailStep } from "./EmailStep";
import { InvitedEmailStep } from "./InvitedEmailStep";
import { PasswordStep } from "./PasswordStep";
import { ProfileStep } from "./ProfileStep";
import { StepProgress } from "./StepProgress";

type RegistrationStepsProps = RegistrationRunProps & {
  registration: OngoingRegistration;
  invitation: EspaceInvitation | null;
  restartWith: (email: string) => void;
};

/** The four steps, one at a time. */
export const RegistrationSteps = ({
  registration,
  invitation,
  invitationToken,
  redirect,
  socialActionsSlotId,
  email,
  onEmailChange,
  restartWith,
}: RegistrationStepsProps) => {
  const [isEditingProfile, setEditingProfile] = useState(false);
  const { draft } = registration;
  const step = isEditingProfile ? "profile" : registrationStep(draft);
  const destination = { invitationToken, redirect };

  return (
    <div className="flex flex-col gap-6">
      <StepProgress step={step} />
      {!draft &&
        (invitation ? (
          <InvitedEmailStep invitation={invitation} {...destination} />
        ) : (
          <EmailStep {...{ email, onEmailChange, socialActionsSlotId }} {...destination} />
        ))}
      {draft && step === "code" && (
        <CodeStep
          draft={draft}
          registration={registration}
          onChangeEmail={invitation ? undefined : () => restartWith(draft.email)}
        />
      )}
      {draft && step === "profile" && (
        <ProfileStep draft={draft} registration={registration} onSaved={() => setEditingProfile(false)} />
      )}
      {draft && step === "password" && (
        <PasswordStep
          draft={draft}
          registration={registration}
          onEditProfile={() => setEditingProfile(true)}
          {...destination}
        />
      )}
    </div>
  );
};
