import { parseId } from "@/core/records/parseId";

/** A conversation that floats over every page: a bubble when collapsed, else a card. */
export type ChatWindow = {
  conversationId: number;
  title: string;
  avatar: string | null;
  /** The other participant of a one-to-one conversation. */
  partenaireUtilisateurId: number | null;
  collapsed: boolean;
};

export type ChatWindows = {
  /** Most recently opened first. */
  chatWindows: readonly ChatWindow[];
  /** Ids of the conversations whose window was dismissed. */
  dismissed: readonly number[];
};

const maxWindows = 4;

/** Stored windows and callers give an id as a number or as a text. */
export const parsePositiveId = (value: unknown) => parseId(String(value));

const without = (windows: readonly ChatWindow[], conversationId: number) =>
  windows.filter((window) => window.conversationId !== conversationId);

const putFirst = (windows: readonly ChatWindow[], window: ChatWindow) =>
  [window, ...without(windows, window.conversationId)].slice(0, maxWindows);

/** The window of a conversation of which only the id is known. */
export const bareWindow = (conversationId: number): ChatWindow => ({
  conversationId,
  title: String(conversationId),
  avatar: null,
  partenaireUtilisateurId: null,
  collapsed: false,
});

export const openWindow = ({ chatWindows, dismissed }: ChatWindows, window: ChatWindow): ChatWindows => ({
  chatWindows: putFirst(chatWindows, window),
  dismissed: dismissed.filter((id) => id !== window.conversationId),
});

export const restoreWindow = ({ chatWindows, dismissed }: ChatWindows, id: number): ChatWindows => {
  const window = chatWindows.find(({ conversationId }) => conversationId === id) ?? bareWindow(id);
  return { chatWindows: putFirst(chatWindows, { ...window, collapsed: false }), dismissed };
};

export const minimizeWindow = ({ chatWindows, dismissed }: ChatWindows, id: number): ChatWindows => ({
  chatWindows: chatWindows.map((window) => (window.conversationId === id ? { ...window, collapsed: true } : window)),
  dismissed,
});

export const closeWindow = ({ chatWindows, dismissed }: ChatWindows, id: number): ChatWindows => ({
  chatWindows: without(chatWindows, id),
  dismissed,
});

export const dismissWindow = ({ chatWindows, dismissed }: ChatWindows, id: number): ChatWindows => ({
  chatWindows: without(chatWindows, id),
  dismissed: [...new Set([...dismissed, id])],
});
