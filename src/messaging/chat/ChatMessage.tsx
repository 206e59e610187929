import { memo } from "react";
import { tenantUrl } from "@/core/navigation/hosts/tenantDomain";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { formatDateTime } from "@/ui/format";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import type { Message } from "../records/messages";
import { messageText } from "../records/messageText";
import { mediathequeMessageLink } from "./mediathequeMessageLink";

export type Participant = { name: string; avatar?: string | null };

type ChatMessageProps = {
  message: Message;
  isOutgoing: boolean;
  /** Stands beside the time, for screen readers: an element of its own would take a quarter longer to open a thread. */
  sender: string;
  /** The name above the first of several messages by the same member of a group. */
  heading: string | null;
  /** The avatar beside the last incoming message. The assistant names itself. */
  author?: Participant;
};

const incomingLook = "self-start ml-6 rounded-bl-sm bg-canvas";
const outgoingLook = "self-end rounded-br-sm bg-accent text-on-accent";

const isFromAssistant = ({ kind }: Message) => kind === "assistant" || kind === "facebookReply";

/** Memoised, since a thread can hold thousands. */
export const ChatMessage = memo(({ message, isOutgoing, sender, heading, author }: ChatMessageProps) => {
  const { path, error } = mediathequeMessageLink(message);
  const date = Number.isNaN(Date.parse(message.dateCreation)) ? "Date invalide" : formatDateTime(message.dateCreation);
  return (
    <>
      {/* Hidden, since each message names its sender for screen readers. */}
      {heading && (
        <p aria-hidden className="wrap-anywhere mt-2 ml-6 px-3 text-muted text-sm">
          {heading}
        </p>
      )}
      <div
        className={`group wrap-anywhere relative max-w-4/5 whitespace-pre-wrap text-pretty rounded-card px-3 py-2 ${isOutgoing ? outgoingLook : incomingLook}`}
      >
        {author && !isFromAssistant(message) && (
          <AvatarWithStatus
            photoProfil={author.avatar}
            name={author.name}
            size={16}
            className="absolute! right-full bottom-0 mr-2"
          />
        )}
        {/* `group-[:hover]`, because `group-hover` ignores a tap on a phone. */}
        <time
          dateTime={message.dateCreation}
          className={`pointer-events-none absolute bottom-full z-1 mb-1 whitespace-nowrap rounded-control bg-ink px-2 py-1 text-canvas text-sm opacity-0 transition-opacity group-[:hover]:opacity-100 ${isOutgoing ? "right-0" : "left-0"}`}
        >
          {isFromAssistant(message) ? date : `${date} · ${sender}`}
        </time>
        {isFromAssistant(message) && <strong className="font-semibold">Assistant Médiathèques · </strong>}
        <span>{messageText(message)}</span>
        {message.deliveryStatus === "queued" && <p className="mt-1 text-sm opacity-80">En attente de l’assistant…</p>}
        {message.deliveryStatus === "failed" && (
          <p role="alert" className="mt-1 font-semibold text-sm">
            L’assistant n’a pas pu répondre. Vous pouvez renvoyer votre message.
          </p>
        )}
        {path && <SharedWorkLink path={path} espaceId={message.metadata?.espaceId} />}
        {error && <p className="mt-1 font-semibold text-sm">{error}</p>}
      </div>
    </>
  );
});

/** Leads to the workspace that has the work; whoever isn’t a member of it reads the title alone. */
const SharedWorkLink = ({ path, espaceId }: { path: string; espaceId: unknown }) => {
  const { espaces } = useEspaceActive();
  const espace = espaces.find((other) => other.espaceId === espaceId && other.memberStatus === "active");
  // Earlier messages don’t name their workspace.
  if (!espace && espaceId !== undefined) return null;
  return (
    <CrossHostLink
      href={espace ? tenantUrl(espace.sousDomaine, path) : path}
      className="mt-1 block font-semibold underline underline-offset-2"
    >
      Ouvrir dans Médiathèques
    </CrossHostLink>
  );
};
