/*
 * Shows one conversation as a single wide button with avatar, title, last message and an unread
 * mark. It holds no state: the list works out the title and presence and decides what a selection
 * does.
 */
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import type { PresenceStatus } from "@/ui/presence/presenceRecords";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import type { InternalConversation } from "../records/messages";
import { messageText } from "../records/messageText";

type ConversationRowProps = {
  conversation: InternalConversation;
  /**
   * Worked out by the caller, and used for both the visible name and the avatar.
   */
  title: string;
  /** The other participant's presence. */
  status: PresenceStatus | null;
  onSelect: () => void;
};

/**
 * The verified name is for a conversation with one known partner; a group, or a null partner id,
 * gets the plain title. Without a last message, that line is left out.
 */
export const ConversationRow = ({ conversation, title, status, onSelect }: ConversationRowProps) => {
  const { isGroup, partenaireUtilisateurId, partenaireVerified, photoProfil, lastMessage, unreadCount } = conversation;
  // The count is reduced to yes or no: 1 and 12 look the same, with unmuted text and a labelled
  // dot.
  const isUnread = unreadCount > 0;
  return (
    <li>
      <button
        type="button"
        onClick={onSelect}
        className="flex w-full items-center gap-3 rounded-control p-2 text-left hover:bg-accent-soft"
      >
        <AvatarWithStatus photoProfil={photoProfil} name={title} status={status} size={48} showStatus />
        <span className="flex min-w-0 flex-1 flex-col">
          {partenaireUtilisateurId !== null && !isGroup ? (
            <VerifiedIdentityName
              name={title}
              verified={partenaireVerified}
              identityType="utilisateur"
              isCut
              nameClassName="font-semibold"
            />
          ) : (
            <span className="truncate font-semibold">{title}</span>
          )}
          {lastMessage && (
            <span className={`truncate ${isUnread ? "" : "text-muted"}`}>{messageText(lastMessage)}</span>
          )}
        </span>
        {isUnread && (
          <span role="img" aria-label="Non lu" title="Non lu" className="size-2.5 shrink-0 rounded-full bg-mark" />
        )}
      </button>
    </li>
  );
};
