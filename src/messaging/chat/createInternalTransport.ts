import { messagesApi } from "../api/messagesApi";
import type { Message } from "../records/messages";
import type { ChatTransport } from "./ChatTransport";
import type { OutgoingMessage } from "./createOutbox";
import { pageLength } from "./thread";

/** The transport of an internal conversation, for the signed-in user. */
export const createInternalTransport = (conversationId: number, utilisateurId: number | undefined): ChatTransport => {
  // The route returns the whole conversation, which is too much to render: it is paged here.
  let loaded: Message[] | null = null;
  let pendingSend: { requestId: string; afterId: number } | null = null;

  const load = async () => {
    loaded = await messagesApi.listConversationMessages(conversationId);
    return loaded;
  };
  /** The route takes no request id: only the conversation can tell whether a failed send was stored. */
  const findStored = async ({ content, requestId }: OutgoingMessage) => {
    if (pendingSend?.requestId !== requestId) return undefined;
    const { afterId } = pendingSend;
    return (await load()).find(
      (message) =>
        message.messageId > afterId && message.utilisateurId === utilisateurId && message.content === content,
    );
  };
  const post = async ({ content, requestId }: OutgoingMessage) => {
    const known = loaded ?? (await load());
    pendingSend = { requestId, afterId: known.at(-1)?.messageId ?? 0 };
    const message = await messagesApi.sendConversationMessage({ conversationId, content, metadata: null });
    loaded = [...known, message];
    return message;
  };

  return {
    route: "messages",
    canReply: true,
    maxLength: 20_000,
    messages: async (before) => {
      if (before === null) return (await load()).slice(-pageLength);
      return (loaded ?? (await load())).filter(({ messageId }) => messageId < before).slice(-pageLength);
    },
    send: async (outgoing) => {
      const message = (await findStored(outgoing)) ?? (await post(outgoing));
      pendingSend = null;
      return message;
    },
  };
};
