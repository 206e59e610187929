import { createStore } from "@/core/session/createStore";
import { keepCaret } from "@/ui/form/autosave/keepCaret";
import { addUnsavedDocument, removeUnsavedDocument, type UnsavedDocument } from "@/ui/form/autosave/unsavedDocuments";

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
    // A sign-out closes twice.
    if (waiting.length === 0) return;
    const unsent = waiting.map(({ content }) => content).join(" ");
    const isAlone = waiting.length === 1 && !text.trim();
    returned = isAlone ? (waiting[0] ?? null) : null;
    // The space parts it from what is typed next.
    store.set({ text: `${unsent} ${text.trimStart()}`, waiting: [] });
  };

  const sendNext = async (send: Send) => {
    const [next] = store.get().waiting;
    if (!next) return;
    const isStored = await send(next);
    // Somebody else may be signed in by now.
    if (store.get().waiting[0] !== next) return;
    if (!isStored) return keepCaret(takeBack);
    store.set({ ...store.get(), waiting: store.get().waiting.slice(1) });
    await sendNext(send);
  };

  let sending = Promise.resolve();
  /** Who closes the window is asked first, a sign-out waits, and nothing leaves under another person's name. */
  const unsaved: UnsavedDocument = {
    running: () => null,
    save: () => sending,
    keep: () => false,
    holdsCopy: () => false,
    close: takeBack,
  };
  const start = async (send: Send) => {
    addUnsavedDocument(unsaved);
    const run = sendNext(send);
    sending = run;
    await run;
    if (sending === run) removeUnsavedDocument(unsaved);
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
      if (waiting.length === 0) void start(send);
    },
  };
};

const outboxes = new Map<string, ReturnType<typeof createOutbox>>();

/** Kept outside the page, which goes as soon as the person looks at another one. */
export const outboxOf = (key: string) => {
  const outbox = outboxes.get(key) ?? createOutbox();
  outboxes.set(key, outbox);
  return outbox;
};
