/*
 * Listens to Capacitor's application and network events and passes them on as link openings,
 * window events or a step back. The function it returns stops all of this.
 */
import { App } from "@capacitor/app";
import { Network } from "@capacitor/network";
import { openLink } from "@/core/navigation/openLink";

/** Turns what happens to the application on the phone into what pages know: links, and the window's own events. */
export const followShell = () => {
  const listeners = [
    App.addListener("appUrlOpen", ({ url }) => openLink(url, false)),
    App.addListener("appStateChange", ({ isActive }) => {
      if (isActive) window.dispatchEvent(new Event("focus"));
    }),
    App.addListener("backButton", ({ canGoBack }) => goBack(canGoBack)),
    Network.addListener("networkStatusChange", ({ connected }) => {
      window.dispatchEvent(new Event(connected ? "online" : "offline"));
    }),
  ];
  // The launch URL arrives later, so this flag keeps it from being opened once following has
  // stopped.
  let isFollowing = true;
  App.getLaunchUrl().then((launch) => {
    if (launch && isFollowing) openLink(launch.url, true);
  });

  return () => {
    isFollowing = false;
    // addListener gives a promise of its handle, so removal waits until the listener is
    // registered.
    for (const listener of listeners) listener.then(({ remove }) => remove());
  };
};

const goBack = (canGoBack: boolean) => {
  // An open dialog or menu takes the back button first, as Escape. Otherwise it goes back in the
  // history, and with nothing left there the application is minimised.
  if (document.querySelector('[role="dialog"], [role="menu"]')) {
    document.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));
  } else if (canGoBack) window.history.back();
  else App.minimizeApp();
};
