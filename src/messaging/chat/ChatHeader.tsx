import { X } from "lucide-react";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import type { ConversationMeta } from "../windows/conversationMeta";
import { PresenceStatusText } from "./PresenceStatusText";

type ChatHeaderProps = { title: string; partner?: ConversationMeta; onClose: () => void };

export const ChatHeader = ({ title, partner, onClose }: ChatHeaderProps) => {
  const partnerId = partner?.partenaireUtilisateurId ?? null;
  const presenceMap = useFollowedPresence([partnerId]);
  const { status, lastSeen } = partnerId === null ? { status: null, lastSeen: null } : (presenceMap[partnerId] ?? {});
  return (
    <header className="flex items-center gap-3 border-line border-b py-2 pr-2 pl-4">
      {/* The text beside it tells the presence too. */}
      <span aria-hidden className="flex">
        <AvatarWithStatus photoProfil={partner?.avatar} name={title} status={status ?? null} size={32} showStatus />
      </span>
      <div className="flex min-w-0 flex-1 flex-col">
        {partnerId === null ? (
          <strong className="truncate font-semibold">{title}</strong>
        ) : (
          <VerifiedIdentityName
            name={title}
            verified={partner?.partenaireVerified ?? false}
            identityType="utilisateur"
            isCut
            nameClassName="font-semibold"
          />
        )}
        {partnerId !== null && (
          <PresenceStatusText status={status} lastSeen={lastSeen} className="truncate text-muted text-sm" />
        )}
      </div>
      <button
        type="button"
        aria-label="Fermer"
        title="Fermer"
        onClick={onClose}
        className="grid size-10 shrink-0 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink pointer-coarse:size-11"
      >
        <X size={20} strokeWidth={1.75} aria-hidden />
      </button>
    </header>
  );
};
