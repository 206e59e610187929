import { wordOf } from "@/core/values/words";
import { type PresenceStatus, presenceWords } from "@/ui/presence/presenceRecords";
import { formatLastSeen } from "./formatLastSeen";

type PresenceStatusTextProps = {
  /** Undefined until it is loaded, null when it is unavailable. */
  status: PresenceStatus | null | undefined;
  lastSeen: string | null | undefined;
  className?: string;
};

const describePresence = ({ status, lastSeen }: PresenceStatusTextProps) => {
  switch (status) {
    case undefined:
      return "Statut non chargé";
    case null:
      return "Statut indisponible";
    case "online":
    case "idle":
      return wordOf(presenceWords, status);
    case "lastSeen":
      return formatLastSeen(lastSeen);
    default:
      throw new Error("Le statut de présence est invalide.");
  }
};

export const PresenceStatusText = ({ className, ...presence }: PresenceStatusTextProps) => (
  <span className={className}>{describePresence(presence)}</span>
);
