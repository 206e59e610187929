/*
 * Shows a collapsed conversation as a round avatar with its unread count and the partner's
 * presence. Clicking the avatar asks the parent to restore the window, and the small cross asks it
 * to dismiss the conversation. The bubble changes no window itself: it only passes the
 * conversation's id to the callbacks.
 */
import { X } from "lucide-react";
import { CountBadge } from "@/ui/feedback/CountBadge";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { isUtilisateurId } from "@/ui/presence/presenceRecords";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";

type ChatBubbleProps = {
  conversationId: number;
  avatar: string | null;
  title: string;
  /**
   * Null when no partner is known; the bubble then shows no status.
   */
  partenaireUtilisateurId: number | null;
  unreadCount: number;
  onRestore: (conversationId: number) => void;
  onDismiss: (conversationId: number) => void;
};

/** A collapsed chat window. */
export const ChatBubble = ({
  conversationId,
  avatar,
  title,
  partenaireUtilisateurId,
  unreadCount,
  onRestore,
  onDismiss,
}: ChatBubbleProps) => {
  // Null passes; a number that isUtilisateurId refuses stops the render here, before it can be
  // followed as a user.
  if (partenaireUtilisateurId !== null && !isUtilisateurId(partenaireUtilisateurId))
    throw new Error("partenaireUtilisateurId doit être un entier strictement positif.");
  // Called even when the partner is null, because a hook can't be skipped on some renders.
  const presenceMap = useFollowedPresence([partenaireUtilisateurId]);
  // A partner without an entry in the map gives null too, the same as no partner at all.
  const status = partenaireUtilisateurId === null ? null : (presenceMap[partenaireUtilisateurId]?.status ?? null);
  return (
    <div className="group relative">
      <button
        type="button"
        aria-label={`Ouvrir la discussion avec ${title}`}
        title={title}
        onClick={() => onRestore(conversationId)}
        className="block rounded-full shadow-float"
      >
        <CountBadge count={unreadCount}>
          <AvatarWithStatus photoProfil={avatar} name={title} status={status} size={48} showStatus />
        </CountBadge>
      </button>
      <button
        type="button"
        aria-label="Fermer la conversation"
        onClick={() => onDismiss(conversationId)}
        className="absolute -top-2 -right-2 grid size-6 place-items-center rounded-full border border-line bg-raised text-muted opacity-0 transition-opacity hover:text-ink focus-visible:opacity-100 group-hover:opacity-100 pointer-coarse:opacity-100"
      >
        <X size={14} strokeWidth={1.75} aria-hidden />
      </button>
    </div>
  );
};
