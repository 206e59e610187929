/*
 * Turns an obstacle into a notice with one button for each way on that it lists.
 */
import { AccountNotice } from "@/account/signIn/AccountNotice";
import { Button } from "@/ui/buttons/Button";
import type { RegistrationObstacle } from "./findRegistrationObstacle";

type RegistrationObstacleNoticeProps = {
  obstacle: RegistrationObstacle;
  onRetry: () => void;
  onRestart: () => void;
  onOpenInvitation: () => void;
};

export const RegistrationObstacleNotice = ({
  obstacle: { title, text, waysOn },
  onRetry,
  onRestart,
  onOpenInvitation,
}: RegistrationObstacleNoticeProps) => {
  // Two entries share onRestart and differ only in their label, which tells an invited person
  // which address to use.
  const buttons = {
    retry: { label: "Réessayer", onClick: onRetry },
    restart: { label: "Recommencer", onClick: onRestart },
    restartAsInvited: { label: "Recommencer avec l’adresse invitée", onClick: onRestart },
    openInvitation: { label: "Voir l’invitation", onClick: onOpenInvitation },
  };
  // The order of waysOn matters: the first gets the main look, the others a quiet one. An empty
  // list, as for an expired invitation, leaves a notice without buttons.
  return (
    <AccountNotice title={title} text={text}>
      {waysOn.map((wayOn, index) => (
        <Button key={wayOn} look={index === 0 ? "main" : "quiet"} onClick={buttons[wayOn].onClick}>
          {buttons[wayOn].label}
        </Button>
      ))}
    </AccountNotice>
  );
};
