import type { PermissionState } from "@capacitor/core";

/** What a page keeps in an entry of the history, beside its address. */
export type HistoryState = Readonly<Record<string, unknown>>;

export type AlertPermission = { display: PermissionState };

/** Everything that the application asks of the device it runs on. */
export type NativeBridge = {
  saveFile(blob: Blob, fileName: string): Promise<void>;
  googleCredential(clientId: string): Promise<string>;
  facebookAccessToken(appId: string): Promise<string>;
  haptic(): Promise<void>;
  checkNotificationPermission(): Promise<AlertPermission>;
  requestNotificationPermission(): Promise<AlertPermission>;
  showNotification(id: string, title: string, body: string): Promise<void>;
  /** The current page on the application's own origin, which the web view's address doesn't show. */
  location(): URL;
  navigate(href: string, replace: boolean): void;
  historyState(): HistoryState | null;
  writeHistory(path: string, state: HistoryState, replace: boolean): void;
  /** The headers of every API request. */
  headers(): Promise<Headers>;
  /** Stores the session token that a response header brings. */
  receiveHeaders(readHeader: (name: string) => string | null): Promise<void>;
  socketAuth(): Promise<{ mobileSessionToken?: string; applicationOrigin?: string }>;
};

let nativeBridge: NativeBridge | null = null;

export const setNativeBridge = (bridge: NativeBridge) => {
  nativeBridge = bridge;
};

export const getNativeBridge = () => nativeBridge;

export const currentLocationUrl = () => nativeBridge?.location() ?? new URL(window.location.href);

export const navigateViaBridge = (href: string) => {
  if (nativeBridge) nativeBridge.navigate(href, false);
  else window.location.assign(href);
};

export const readHistoryState = (): HistoryState | null =>
  nativeBridge ? nativeBridge.historyState() : window.history.state;

export const writeHistoryState = (path: string, state: HistoryState, replace: boolean) => {
  if (nativeBridge) nativeBridge.writeHistory(path, state, replace);
  else if (replace) window.history.replaceState(state, "", path);
  else window.history.pushState(state, "", path);
};
