/*
 * Shares the user's chat windows and the panel's open state with the components below it. A window
 * operation checks the id, applies a rule from chatWindows to the store's current value and sets
 * the result; the store then triggers a render, and an effect saves the new state. A change of
 * user brings a new store filled from storage, while the panel's state carries over.
 */
import { createContext, type PropsWithChildren, useContext, useEffect, useMemo, useState } from "react";
import { useAuth } from "@/core/session/contextAuthentification";
import { createStore, useStore } from "@/core/session/createStore";
import {
  type ChatWindow,
  type ChatWindows,
  closeWindow,
  dismissWindow,
  minimizeWindow,
  openWindow,
  parsePositiveId,
  restoreWindow,
} from "./chatWindows";
import { type ConversationMeta, findConversationMeta, findConversationTitle } from "./conversationMeta";
import { readChatWindows, writeChatWindows } from "./storedChatWindows";

type OpenedConversation = {
  /**
   * Unknown because callers may hold the id as a number or a text; parsePositiveId settles it
   * before use.
   */
  conversationId: unknown;
  title?: string | null;
  photoProfil?: string | null;
  partenaireUtilisateurId?: number | null;
};

/** With an invalid id, an operation does nothing or gives null. */
type MessagesContextValue = {
  chatWindows: readonly ChatWindow[];
  openChatWindow: (conversation: OpenedConversation) => Promise<void>;
  minimizeChatWindow: (conversationId: unknown) => void;
  restoreChatWindow: (conversationId: unknown) => void;
  closeChatWindow: (conversationId: unknown) => void;
  /** Closes the window and adds it to the dismissed ones. */
  dismissChatWindow: (conversationId: unknown) => void;
  getConversationTitle: (conversationId: unknown) => Promise<string | null>;
  getConversationMeta: (conversationId: unknown) => Promise<ConversationMeta | null>;
  isPanelOpen: boolean;
  openPanel: () => void;
  closePanel: () => void;
  togglePanel: () => void;
};

/**
 * Null marks the absence of a provider, which useMessagesContext turns into an error.
 */
const MessagesContext = createContext<MessagesContextValue | null>(null);

/** The store of the user's windows; empty while nobody is signed in. */
const useChatWindows = (utilisateurId: number | null) =>
  useMemo(() => {
    // Changes to this store are never saved, because the effect in MessagesProvider skips a null
    // user.
    if (utilisateurId === null) return createStore<ChatWindows>({ chatWindows: [], dismissed: [] });
    // Storage is read when the user changes, not on each render; from then on the store holds the
    // truth.
    return createStore(readChatWindows(utilisateurId));
  }, [utilisateurId]);

/** Holds the floating chat windows, and keeps them in local storage. */
export const MessagesProvider = ({ children }: PropsWithChildren) => {
  const { utilisateur } = useAuth();
  const utilisateurId = utilisateur?.utilisateurId ?? null;
  const { get, set, subscribe } = useChatWindows(utilisateurId);
  const state = useStore({ get, subscribe });
  const [isPanelOpen, setIsPanelOpen] = useState(false);

  // Also runs right after a store is created. If the stored windows belonged to another account,
  // the store starts empty, and this write replaces them with empty lists under the new owner.
  useEffect(() => {
    if (utilisateurId !== null) writeChatWindows(utilisateurId, state);
  }, [utilisateurId, state]);

  // Memoized so that consumers render again when the windows or the panel change, not whenever the
  // provider renders.
  const value = useMemo((): MessagesContextValue => {
    const { chatWindows } = state;
    // Reads the store with get() instead of this render's state. openChatWindow may wait for a
    // title first, and a window closed in the meantime would come back if the rule started from
    // the older list.
    const change = (rule: (windows: ChatWindows, id: number) => ChatWindows) => (conversationId: unknown) => {
      const id = parsePositiveId(conversationId);
      if (id !== null) set(rule(get(), id));
    };
    // Wraps a lookup so that it receives a checked id and the window already known for it, if
    // there is one. An invalid id gives null without calling the lookup.
    const find =
      <Answer,>(ask: (id: number, window: ChatWindow | undefined) => Promise<Answer | null>) =>
      async (conversationId: unknown) => {
        const id = parsePositiveId(conversationId);
        const known = chatWindows.find((window) => window.conversationId === id);
        return id === null ? null : ask(id, known);
      };
    const getConversationTitle = find(findConversationTitle);

    return {
      chatWindows,
      openChatWindow: async ({ conversationId, title, photoProfil = null, partenaireUtilisateurId }) => {
        // An empty title counts as missing. The lookup tries a window already in the list, then
        // the summary; if both give nothing, the id serves as the title, so conversation 12 is
        // called “12”.
        const knownTitle = title || (await getConversationTitle(conversationId));
        const open = change((windows, id) =>
          openWindow(windows, {
            conversationId: id,
            title: knownTitle || String(id),
            avatar: photoProfil,
            partenaireUtilisateurId: parsePositiveId(partenaireUtilisateurId),
            collapsed: false,
          }),
        );
        open(conversationId);
      },
      minimizeChatWindow: change(minimizeWindow),
      restoreChatWindow: change(restoreWindow),
      closeChatWindow: change(closeWindow),
      dismissChatWindow: change(dismissWindow),
      getConversationTitle,
      getConversationMeta: find(findConversationMeta),
      isPanelOpen,
      openPanel: () => setIsPanelOpen(true),
      closePanel: () => setIsPanelOpen(false),
      // Starts from the latest value, so two toggles before a render cancel each other out.
      togglePanel: () => setIsPanelOpen((isOpen) => !isOpen),
    };
  }, [state, get, set, isPanelOpen]);
  return <MessagesContext value={value}>{children}</MessagesContext>;
};

export const useMessagesContext = () => {
  const value = useContext(MessagesContext);
  if (!value) throw new Error("useMessagesContext must be used within MessagesProvider");
  return value;
};
