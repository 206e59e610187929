/*
 * Shows one received contact request with its sender, optional message and age, and two buttons
 * that report the decision. It sends nothing itself: onAnswer passes the choice to the parent,
 * which gives back the progress through isPending and disabled.
 */
import { Check, X } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { formatElapsedShort } from "@/ui/format";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import type { ContactRequest } from "../records/messages";
import { PersonRow } from "./PersonList";

type ContactRequestRowProps = {
  request: ContactRequest;
  /** The answer to this request is being sent. */
  isPending: boolean;
  /**
   * Separate from isPending, so that a row can be blocked while another one is being answered: its
   * buttons are then disabled but keep their own labels.
   */
  disabled: boolean;
  /**
   * True accepts the request, false refuses it.
   */
  onAnswer: (accept: boolean) => void;
};

export const ContactRequestRow = ({
  request: { demandeurUtilisateurId, demandeurLabel, demandeurVerified, message, dateCreation },
  isPending,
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
          {isPending ? "Traitement…" : "Accepter"}
        </Button>
        <Button icon={X} look="quiet" className="text-danger!" disabled={disabled} onClick={() => onAnswer(false)}>
          {isPending ? "Traitement…" : "Refuser"}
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
