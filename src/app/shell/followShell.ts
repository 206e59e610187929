import { App } from "@capacitor/app";
import { Network } from "@capacitor/network";
import { openLink } from "@/core/navigation/openLink";

/** Set once the link that launched the application has been followed. It survives a reload, and not the next launch. */
const launchFollowedKey = "brevantil:launchFollowed";

/** Turns the Android shell’s events into navigations and window events. */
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
  let isFollowing = true;
  App.getLaunchUrl().then((launch) => {
    if (!launch || !isFollowing || sessionStorage.getItem(launchFollowedKey)) return;
    sessionStorage.setItem(launchFollowedKey, "1");
    openLink(launch.url, true);
  });

  return () => {
    isFollowing = false;
    for (const listener of listeners) listener.then(({ remove }) => remove());
  };
};

const goBack = (canGoBack: boolean) => {
  const popups = document.querySelectorAll('[role="dialog"], [role="menu"], [role="listbox"]');
  if ([...popups].some((popup) => popup.checkVisibility())) {
    document.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));
  } else if (canGoBack) window.history.back();
  else App.minimizeApp();
};
