import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setAppNavigate, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { type NativeBridge, setNativeBridge } from "@/core/shell/nativeBridge";
import { followLinkClicks } from "./followLinkClicks";

const navigate = vi.fn();
let stopFollowing = () => {};

beforeEach(() => {
  setAppNavigate(navigate);
  setInAppRoutePatterns(["/tarification"]);
  setNativeBridge({ location: () => new URL("https://brevantil.test/") } as NativeBridge);
  stopFollowing = followLinkClicks();
});
afterEach(() => {
  stopFollowing();
  navigate.mockClear();
});

/** Presses the text inside the link; gives whether the browser would have followed it. */
const press = (link: string, event: MouseEventInit = {}) => {
  document.body.innerHTML = link;
  // Nothing may leave the page of the tests.
  window.addEventListener("click", (click) => click.preventDefault(), { once: true });
  const click = new MouseEvent("click", { bubbles: true, cancelable: true, ...event });
  document.querySelector("b")?.dispatchEvent(click);
};

test.each([
  ["a plain click", {}],
  ["a click with Shift", { shiftKey: true }],
])("%s on a link opens its page inside the application", (_name, event) => {
  press('<a href="/tarification"><b>Tarifs</b></a>', event);
  expect(navigate).toHaveBeenCalledWith("/tarification", expect.objectContaining({ replace: false }));
});

test.each([
  ["another button", '<a href="/tarification"><b>Tarifs</b></a>', { button: 1 }],
  ["Ctrl", '<a href="/tarification"><b>Tarifs</b></a>', { ctrlKey: true }],
  ["a download", '<a href="/tarification" download><b>Tarifs</b></a>', {}],
  ["a fragment", '<a href="#prix"><b>Prix</b></a>', {}],
  ["a link that leads nowhere", "<a><b>Prix</b></a>", {}],
])("%s is left to the web view", (_name, link, event) => {
  press(link, event);
  expect(navigate).not.toHaveBeenCalled();
});
