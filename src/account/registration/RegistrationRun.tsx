/*
 * Gathers what a registration depends on, the kept draft and the optional invitation, and decides
 * between three screens. While either is first being read it shows a loading bubble; then
 * findRegistrationObstacle may name a reason to stop; otherwise RegistrationSteps takes over with
 * the same data. A clock runs beside this, so an invitation that expires while the person is
 * typing turns into an obstacle without a reload.
 */
import { useSyncExternalStore } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import type { EspaceInvitation } from "@/core/records/espace";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { useInvitation } from "../invitations/useInvitation";
import { findRegistrationObstacle } from "./draft/findRegistrationObstacle";
import { RegistrationObstacleNotice } from "./draft/RegistrationObstacleNotice";
import { useRegistrationDraft } from "./draft/useRegistrationDraft";
import { invitationPath, registrationBasePath } from "./registrationPaths";
import { RegistrationSteps } from "./steps/RegistrationSteps";

export type RegistrationRunProps = {
  draftId: string | null;
  invitationToken: string | null;
  redirect: string | null;
  socialActionsSlotId?: string;
  /** The address that the first step starts with: it outlives the run, so that a typo can be mended. */
  email: string;
  onEmailChange: (email: string) => void;
};

/**
 * The tick carries no value: React reads the boolean again and renders only when it has flipped.
 * The function stands outside the hook so that its identity is stable and the timer is not set up
 * anew on each render.
 */
const everySecond = (notify: () => void) => {
  const timer = setInterval(notify, 1000);
  return () => clearInterval(timer);
};
const never = () => () => {};

/** Whether a moment has passed, noticed within a second. Without a moment it never does. */
const useIsPast = (moment: number | null) =>
  useSyncExternalStore(moment === null ? never : everySecond, () => moment !== null && moment <= Date.now());

const readExpiration = ({ expiration }: EspaceInvitation) => {
  const moment = Date.parse(expiration);
  // NaN compares false with any time, so a broken date would otherwise count as an invitation that
  // never expires.
  if (Number.isNaN(moment)) throw new Error("La date d’expiration de l’invitation est invalide.");
  return moment;
};

/** One registration: what the platform has kept of it, and what may keep it from going on. */
export const RegistrationRun = (props: RegistrationRunProps) => {
  const { draftId, invitationToken, redirect, onEmailChange } = props;
  const router = useWorkspaceRouter();
  const registration = useRegistrationDraft(draftId);
  const { data: invitation = null, ...invitationQuery } = useInvitation(invitationToken);
  const isInvitationPast = useIsPast(invitation && readExpiration(invitation));

  // The email is held by RegistrationFlow, above the keyed run, so it is still there if the new
  // address gives the run another key.
  const restartWith = (email: string) => {
    onEmailChange(email);
    router.replace(registrationBasePath(invitationToken, redirect));
  };

  // Only a first reading blocks the screen. When a known invitation is fetched again, the steps
  // stay mounted and keep what was typed.
  if (registration.isLoading || (invitationQuery.isFetching && !invitation))
    return <LoadingBubble label="Chargement du parcours d’inscription" />;

  const obstacle = findRegistrationObstacle({
    draft: registration.draft,
    draftError: registration.error,
    invitation,
    invitationError: invitationQuery.error,
    isInvitationPast,
  });
  if (obstacle)
    return (
      <RegistrationObstacleNotice
        obstacle={obstacle}
        onRetry={() => {
          // Asks again only for what failed; what was read well is left alone.
          if (registration.error) registration.refetch();
          if (invitationQuery.error) invitationQuery.refetch();
        }}
        onRestart={() => restartWith("")}
        onOpenInvitation={() => invitationToken && router.replace(invitationPath(invitationToken))}
      />
    );
  return <RegistrationSteps {...props} {...{ registration, invitation, restartWith }} />;
};
