/*
 * Reduces the draft, the invitation and their errors to the first reason that stops a
 * registration, or null. The checks run in order and the first match wins, so a mismatch of
 * addresses is reported even if the invitation has also expired.
 */
import type { RegistrationDraft } from "@/core/records/account";
import type { EspaceInvitation } from "@/core/records/espace";
import { describeRegistrationFailure, isDraftGone } from "../registrationErrors";

/** What a person can do about an obstacle. */
export type WayOn = "retry" | "restart" | "restartAsInvited" | "openInvitation";
export type RegistrationObstacle = { title: string; text: string; waysOn: WayOn[] };

type RegistrationState = {
  draft: Pick<RegistrationDraft, "email"> | null;
  draftError: unknown;
  invitation: Pick<EspaceInvitation, "email" | "status"> | null;
  invitationError: unknown;
  isInvitationPast: boolean;
};

/** What keeps a registration from going on, once everything that it needs has been asked for. */
export const findRegistrationObstacle = ({
  draft,
  draftError,
  invitation,
  invitationError,
  isInvitationPast,
}: RegistrationState): RegistrationObstacle | null => {
  if (invitation && draft && invitation.email !== draft.email)
    return {
      title: "Brouillon incompatible",
      text: "Ce brouillon ne correspond pas à l’adresse email de l’invitation.",
      waysOn: ["restartAsInvited"],
    };
  // An error counts only while there is no draft: a failed new reading must not take away a draft
  // that is already known.
  if (draftError && !draft)
    return {
      title: "Inscription inaccessible",
      text: describeRegistrationFailure(draftError),
      waysOn: isDraftGone(draftError) ? ["restart", "retry"] : ["retry", "restart"],
    };
  // The same holds for the invitation. Restarting would not bring it back, so only a retry is
  // offered.
  if (invitationError && !invitation)
    return {
      title: "Invitation inaccessible",
      text: describeRegistrationFailure(invitationError),
      waysOn: ["retry"],
    };
  if (invitation && invitation.status !== "pending")
    return {
      title: "Invitation indisponible",
      text: "Cette invitation n’est plus en attente.",
      waysOn: ["openInvitation"],
    };
  // Comes after the status check, so an invitation that was answered and is also past is called
  // unavailable, not expired.
  if (isInvitationPast)
    return {
      title: "Invitation expirée",
      text: "La création de compte ne peut plus accepter cette invitation.",
      waysOn: [],
    };
  return null;
};
