/*
 * Shows the screen of a registration that matches its draft. Without a draft it asks for the email
 * address, in the invited form when there is an invitation; afterwards registrationStep derives
 * the step from the draft. The steps therefore don't call one another: they change the draft, and
 * the next render follows. Editing the profile again is the exception, held in local state because
 * the draft alone would lead back to the password.
 */
import { useState } from "react";
import type { EspaceInvitation } from "@/core/records/espace";
import { type RegistrationStep, registrationStep, registrationSteps } from "../draft/registrationStep";
import type { OngoingRegistration } from "../draft/useRegistrationDraft";
import type { RegistrationRunProps } from "../RegistrationRun";
import { CodeStep } from "./CodeStep";
import { EmailStep } from "./EmailStep";
import { InvitedEmailStep } from "./InvitedEmailStep";
import { PasswordStep } from "./PasswordStep";
import { ProfileStep } from "./ProfileStep";

type RegistrationStepsProps = RegistrationRunProps & {
  registration: OngoingRegistration;
  invitation: EspaceInvitation | null;
  /**
   * Called with the current draft's address when the user wants another one. An invitation fixes
   * the address, so CodeStep then gets no callback and shows no button for it.
   */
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
  restartWith,
}: RegistrationStepsProps) => {
  // Set by the password step and cleared once the profile is saved.
  const [isEditingProfile, setEditingProfile] = useState(false);
  const { draft } = registration;
  // The editing flag wins over the draft, whose profile is already filled in. When the flag falls,
  // the step is derived from the draft again.
  const step = isEditingProfile ? "profile" : registrationStep(draft);
  const destination = { invitationToken, redirect };

  return (
    <div className="flex flex-col gap-6">
      <StepProgress step={step} />
      {!draft &&
        (invitation ? (
          <InvitedEmailStep invitation={invitation} {...destination} />
        ) : (
          <EmailStep defaultEmail={email} socialActionsSlotId={socialActionsSlotId} {...destination} />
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

/**
 * Declared below its use, which works because the component renders after the whole module has
 * been evaluated.
 */
const StepProgress = ({ step }: { step: RegistrationStep }) => {
  // Counts from 1 for the reader while the bars count from 0. For the second step the position is
  // 2, so the bars at 0 and 1 are marked and the others stay plain.
  const position = registrationSteps.indexOf(step) + 1;
  return (
    <div>
      <p className="text-sm text-muted">
        Étape {position} sur {registrationSteps.length}
      </p>
      <div aria-hidden className="mt-2 grid grid-cols-4 gap-1">
        {registrationSteps.map((each, index) => (
          <span key={each} className={`h-1 rounded-full ${index < position ? "bg-mark" : "bg-line"}`} />
        ))}
      </div>
    </div>
  );
};
