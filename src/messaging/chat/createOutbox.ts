import { createStore } from "@/core/session/createStore";

export type OutgoingMessage = { content: string; requestId: string };

/** Resolves to whether the message is stored. */
type Send = (message: OutgoingMessage) => Promise<boolean>;

type Outbox = {
  /** What stands in the field. */
  text: string;
  /** In their order; the first one is on its way. */
  waiting: readonly OutgoingMessage[];
};

/**
 * What a person has written in a conversation and isn't stored yet. Messages leave one at a time. When one fails, it comes
 * back into the field with those behind it, and nothing more leaves by itself.
 */
export const createOutbox = () => {
  const store = createStore<Outbox>({ text: "", waiting: [] });
  /** Under its former id, a text that came back is stored once. The same words typed anew are another message. */
  let returned: OutgoingMessage | null = null;

  const takeBack = () => {
    const { text, waiting } = store.get();
    const texts = [...waiting.map(({ content }) => content), text].filter((part) => part.trim());
    returned = texts.length === 1 ? (waiting[0] ?? null) : null;
    store.set({ text: texts.join(" "), waiting: [] });
  };

  const sendNext = async (send: Send) => {
    const [next] = store.get().waiting;
    if (!next) return;
    if (!(await send(next))) return takeBack();
    store.set({ ...store.get(), waiting: store.get().waiting.slice(1) });
    await sendNext(send);
  };

  return {
    ...store,

    write: (text: string) => {
      returned = null;
      store.set({ ...store.get(), text });
    },

    /** Empties the field, and sends what stood in it. */
    submit: (send: Send) => {
      const { text, waiting } = store.get();
      const content = text.trim();
      if (!content) return;
      const message = returned ?? { content, requestId: crypto.randomUUID() };
      returned = null;
      store.set({ text: "", waiting: [...waiting, message] });
      if (waiting.length === 0) void sendNext(send);
    },
  };
};

const outboxes = new Map<string, ReturnType<typeof createOutbox>>();

/** Kept outside the page, which goes as soon as the person looks at another one. */
export const outboxOf = (utilisateurId: number | undefined, conversationId: number) => {
  const key = `${utilisateurId}:${conversationId}`;
  const outbox = outboxes.get(key) ?? createOutbox();
  outboxes.set(key, outbox);
  return outbox;
};
