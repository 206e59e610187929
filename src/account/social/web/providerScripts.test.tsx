import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import type { ComponentType } from "react";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { LinkCard } from "../../links/LinkCard";
import { FacebookAuthEntry } from "../FacebookAuthEntry";
import { GoogleAuthEntry } from "../GoogleAuthEntry";
import type { SocialAuthEntryProps } from "../SocialAuthEntry";
import { ScriptLoader } from "./ScriptLoader";

/**
 * A data URL lets the browser load and run the source as a true script element, with its load
 * event, without any network.
 */
const scriptOf = (source: string) => `data:text/javascript,${encodeURIComponent(source)}`;

/** As much of the providers' scripts as the application calls. */
const googleScript = scriptOf(`
  let answer;
  window.google = { accounts: { id: {
    initialize: ({ client_id, callback }) => { answer = () => callback({ credential: "proof of " + client_id }); },
    renderButton: (place, { width }) => {
      const button = document.createElement("button");
      button.textContent = "Google " + (width <= 400);
      button.onclick = answer;
      place.append(button);
    },
  } } };
`);
/**
 * The answers are consumed in order: the first login is refused, the second gives a token. Both
 * depend on `init` having received the app id "f"; otherwise the callback gets `false`, which the
 * button treats as a refusal.
 */
const facebookScript = scriptOf(`
  let appId;
  const answers = [{ authResponse: null }, { authResponse: { accessToken: "proof" } }];
  window.FB = {
    init: (options) => { appId = options.appId; },
    login: (callback) => callback(appId === "f" && answers.shift()),
  };
`);

/**
 * Shows one provider's entry on a link card outside the shell, and returns the bodies posted to
 * the linking route together with the callback's spy. The environment must be stubbed before
 * rendering, since the buttons read the script URLs when they render.
 */
const link = async (Entry: ComponentType<SocialAuthEntryProps>) => {
  vi.stubEnv("NEXT_PUBLIC_GOOGLE_SCRIPT_URL", googleScript);
  vi.stubEnv("NEXT_PUBLIC_FACEBOOK_SCRIPT_URL", facebookScript);
  const linked: unknown[] = [];
  stubPlatform(async (request) => {
    const path = pathOf(request);
    if (path === "/auth/google/config") return success({ enabled: true, clientId: "g" });
    if (path === "/auth/facebook/config") return success({ enabled: true, appId: "f", graphVersion: "v1" });
    // Other requests, such as one for the session, are answered as for somebody who isn't signed
    // in.
    if (!path.startsWith("/account/links/")) return refusal(401, "authenticationRequired");
    linked.push(await request.json());
    return success({});
  });
  const onAccountLinked = vi.fn();
  const entry = <Entry onAccountLinked={onAccountLinked} />;
  await renderInEspace(<LinkCard titre="Google" infos="" isLinked={false} entry={entry} />, { inShell: false });
  return { linked, onAccountLinked };
};

test("a script that arrives while the person changes pages is there for the next one", async () => {
  const src = scriptOf("window.hasArrived = true");
  const onReady = vi.fn();
  const loader = <ScriptLoader src={src} onReady={onReady} onError={() => {}} />;
  const firstPage = createRoot(document.createElement("div"));
  // The flush makes the loader's effect add the script before the unmount that follows; without
  // it, the page could be gone before anything was requested.
  flushSync(() => firstPage.render(loader));
  firstPage.unmount();
  await vi.waitFor(() => expect(window).toHaveProperty("hasArrived"));
  // The unmounted loader has removed its own listeners, so the arrival isn't told to it. The
  // script element remains, and the second loader finds it by its `src`.
  expect(onReady).not.toHaveBeenCalled();
  await render(loader);
  await vi.waitFor(() => expect(onReady).toHaveBeenCalledOnce());
});

test("outside the shell Google's own button brings the proof", async () => {
  const { linked, onAccountLinked } = await link(GoogleAuthEntry);
  // The name shows that the width passed to Google was at most 400.
  await page.getByRole("button", { name: "Google true" }).click();
  await vi.waitFor(() => expect(onAccountLinked).toHaveBeenCalledOnce());
  // The proof contains "g", so the client id travelled from the configuration to Google, and the
  // credential back to the platform.
  expect(linked).toEqual([{ credential: "proof of g" }]);
});

test("outside the shell Facebook's window brings the proof, unless the person refuses", async () => {
  const { linked, onAccountLinked } = await link(FacebookAuthEntry);
  const button = page.getByRole("button", { name: "Lier mon compte Facebook" });
  await button.click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("Facebook n’a pas transmis l’autorisation");
  await button.click();
  await vi.waitFor(() => expect(onAccountLinked).toHaveBeenCalledOnce());
  // One body for two clicks: the refused attempt posted nothing.
  expect(linked).toEqual([{ accessToken: "proof" }]);
});
