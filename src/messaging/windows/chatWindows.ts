/** A conversation that stays within reach over every page: a bubble while it is collapsed, else a card. */
export type ChatWindow = {
  conversationId: number;
  title: string;
  avatar: string | null;
  /** The other one, in a conversation of two. */
  partenaireUtilisateurId: number | null;
  collapsed: boolean;
};

export type ChatWindows = {
  /** The one opened last comes first. */
  chatWindows: readonly ChatWindow[];
  /** Conversations whose window the person didn't want. */
  dismissed: readonly number[];
};

const mostWindows = 4;

const without = (windows: readonly ChatWindow[], conversationId: number) =>
  windows.filter((window) => window.conversationId !== conversationId);

const putFirst = (windows: readonly ChatWindow[], window: ChatWindow) =>
  [window, ...without(windows, window.conversationId)].slice(0, mostWindows);

/** A window of which nothing is known but its conversation. */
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
