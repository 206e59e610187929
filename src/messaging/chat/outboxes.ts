import { ApiNetworkError } from "@/core/records/apiErrors";
import { createStore } from "@/core/session/createStore";
import { showToast } from "@/ui/toasts/showToast";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import type { Message } from "../records/messages";
import { networkReturn } from "./networkReturn";
import { confirmFirst, doubtFirst, emptyOutbox, giveBackFirst, type OutgoingMessage, post } from "./outbox";
import { outboxOwner } from "./outboxOwner";

export type SendMessage = (message: OutgoingMessage) => Promise<Message>;

/**
 * One for each conversation in which something was typed. They outlive the screens: whoever comes back to a conversation
 * finds the text again, and a message that waits for the network leaves all the same.
 */
const outboxes = new Map<number, OpenOutbox>();
outboxOwner.subscribe(() => outboxes.clear());

export const outboxOf = (conversationId: number) => {
  const outbox = outboxes.get(conversationId) ?? openOutbox();
  outboxes.set(conversationId, outbox);
  return outbox;
};

const openOutbox = () => {
  const owner = outboxOwner.get();
  const { get, set, subscribe } = createStore(emptyOutbox);

  const deliver = async (send: SendMessage) => {
    for (let [next] = get().underway; next && outboxOwner.get() === owner; [next] = get().underway) {
      try {
        const sent = await send(next);
        // The conversation shows it before it leaves from here: it never blinks.
        await new Promise((resolve) => setTimeout(resolve));
        set(confirmFirst(get(), sent));
      } catch (error) {
        if (error instanceof ApiNetworkError) {
          set(doubtFirst(get()));
          await networkReturn();
        } else {
          const reason = messagesClientErrorText(error);
          set(giveBackFirst(get(), reason));
          showToast("error", reason);
        }
      }
    }
  };

  return {
    get,
    subscribe,
    write: (text: string) => set({ ...get(), text }),
    /** Sends what is written, after the given message, once all that is underway has left. */
    send: (after: number, send: SendMessage) => {
      const isDelivering = get().underway.length > 0;
      set(post(get(), after));
      if (!isDelivering) deliver(send);
    },
  };
};
export type OpenOutbox = ReturnType<typeof openOutbox>;
