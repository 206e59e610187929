import { Check, X } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { formatElapsedShort } from "@/ui/format";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import type { ContactRequest } from "../records/messages";
import { PersonRow } from "./PersonRow";

type ContactRequestRowProps = {
  request: ContactRequest;
  /** The answer to this request, or to another one, is on its way. */
  isAnswered: boolean;
  disabled: boolean;
  onAnswer: (accept: boolean) => void;
};

export const ContactRequestRow = ({
  request: { demandeurUtilisateurId, demandeurLabel, demandeurVerified, message, dateCreation },
  isAnswered,
  disabled,
  onAnswer,
}: ContactRequestRowProps) => (
  <PersonRow
    avatar={<AvatarWithStatus utilisateurId={demandeurUtilisateurId} name={demandeurLabel} size={64} showStatus />}
    name={demandeurLabel}
    verified={demandeurVerified}
    actions={
      <div className="flex gap-2 max-sm:w-full max-sm:*:flex-1">
        <Button icon={Check} disabled={disabled} onClick={() => onAnswer(true)}>
          {isAnswered ? "Traitement…" : "Accepter"}
        </Button>
        <Button icon={X} look="quiet" disabled={disabled} onClick={() => onAnswer(false)}>
          {isAnswered ? "Traitement…" : "Refuser"}
        </Button>
      </div>
    }
  >
    {message && <p className="wrap-anywhere">{message}</p>}
    <time dateTime={dateCreation} className="text-muted text-sm">
      {formatElapsedShort(dateCreation)}
    </time>
  </PersonRow>
);
