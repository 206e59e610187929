import type { PresenceStatus } from "@/ui/presence/presenceRecords";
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
      return "En ligne";
    case "idle":
      return "Inactif";
    case "lastSeen":
      return formatLastSeen(lastSeen);
    default:
      throw new Error("Le statut de présence est invalide.");
  }
};

export const PresenceStatusText = ({ className, ...presence }: PresenceStatusTextProps) => (
  <span className={className}>{describePresence(presence)}</span>
);
