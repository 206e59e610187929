/*
 * Drives the links and the router hooks in a real browser, where the hosts are simulated: the
 * window keeps its own host, and the application's origin travels in the state of history entries.
 * `Application` joins that origin to the router's location, hands the result to the link code
 * through the native bridge, and prints it in an `output` that `expectAddress` reads. The starting
 * path must be in the window before `open` mounts the router, which takes it from there. The last
 * test needs route parameters only, and runs on a memory router instead.
 */
import type { PropsWithChildren, ReactNode } from "react";
import { BrowserRouter, MemoryRouter, Route, Routes, useLocation, useNavigate } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { createNativeBridge } from "../shell/createNativeBridge";
import { setNativeBridge } from "../shell/nativeBridge";
import { useApplicationOrigin } from "./hosts/useApplicationOrigin";
import { ApplicationOriginContext, useTenantSubdomain } from "./hosts/useTenantSubdomain";
import { Link } from "./Link";
import { useAnswerRouter } from "./leaving/useAnswerRouter";
import { setAppNavigate, setInAppRoutePatterns } from "./openLink";
import { useRouteParams } from "./routerHooks";
import { WorkspaceLink } from "./WorkspaceLink";
import { type WorkspacePane, WorkspaceRouteProvider } from "./workspaceNavigation";

const Application = ({ children }: PropsWithChildren) => {
  const origin = useApplicationOrigin();
  const location = useLocation();
  const address = origin + location.pathname + location.search + location.hash;
  setAppNavigate(useNavigate());
  // Set again at each render, so that a link resolves against the simulated address now shown, and
  // not against the test window's.
  setNativeBridge(
    createNativeBridge({ location: () => new URL(address), historyState: () => null, writeHistory: () => {} }),
  );
  return (
    <ApplicationOriginContext value={origin}>
      {children}
      <output>{address}</output>
    </ApplicationOriginContext>
  );
};

const open = (children: ReactNode) =>
  render(
    <BrowserRouter>
      <Application>{children}</Application>
    </BrowserRouter>,
  );

const link = (name: string) => page.getByRole("link", { name });
const expectAddress = (address: string) => expect.element(page.getByRole("status")).toHaveTextContent(address);

/** The clicks that no link answered, as the page's own listener would see them. */
let unanswered: string[];
const noteClick = (event: MouseEvent) => {
  // A link that took the click has prevented its default by now, as React listens below the
  // document. A link with a hash is left to the browser, which must make its own entry in the
  // history.
  if (event.defaultPrevented || !(event.target instanceof HTMLAnchorElement) || event.target.hash) return;
  unanswered.push(event.target.text);
  // Without this the browser would load the link and end the test page.
  event.preventDefault();
};

beforeEach(() => {
  unanswered = [];
  document.addEventListener("click", noteClick);
  window.history.pushState(null, "", "/comptes/espaces");
  setInAppRoutePatterns(["/comptes/espaces", "/comptes/profil", "/espace", "/espace/*"]);
});

afterEach(() => document.removeEventListener("click", noteClick));

test("a plain # link stays on the workspace's host, and going back returns to the platform's", async () => {
  const Tenant = () => <p>{useTenantSubdomain() ?? "plateforme"}</p>;
  await open(
    <>
      <Tenant />
      <Link href="https://hanta.brevantil.test/espace/crm">Contacts</Link>
      <a href="#detail">Détail</a>
    </>,
  );
  await expectAddress("https://brevantil.test/comptes/espaces");
  await link("Contacts").click();
  await expectAddress("https://hanta.brevantil.test/espace/crm");
  await expect.element(page.getByRole("paragraph")).toHaveTextContent("hanta");

  await link("Détail").click();
  // The same hash again replaces its entry instead of adding one: the history holds
  // `/comptes/espaces`, `/espace/crm` and `/espace/crm#detail`, so going back by 2 reaches the
  // first.
  await link("Détail").click();
  await expectAddress("https://hanta.brevantil.test/espace/crm#detail");
  // The browser gives a `#` entry no state of its own, so the origin found here was written after
  // the click.
  expect(window.history.state.usr).toEqual({ applicationOrigin: "https://hanta.brevantil.test" });

  window.history.go(-2);
  await expectAddress("https://brevantil.test/comptes/espaces");
  await expect.element(page.getByRole("paragraph")).toHaveTextContent("plateforme");
});

test("an entry of the history that names a host of another domain is the platform's", async () => {
  // Written as the router stores it, with the navigation's state under `usr` and the position
  // under `idx`, before the router that reads it is mounted.
  window.history.pushState({ usr: { applicationOrigin: "https://hanta.ancien.example" }, idx: 0 }, "", "/espace");
  await open(null);
  await expectAddress("https://brevantil.test/espace");
});

test("a link leaves to the page the clicks that are not for it", async () => {
  await open(
    <>
      <Link href="/comptes/profil">Profil</Link>
      <Link href="/comptes/profil" onClick={(event) => event.preventDefault()}>
        Retenu
      </Link>
    </>,
  );
  await link("Retenu").click();
  await link("Profil").click({ modifiers: ["Shift"] });
  // “Retenu” is absent because its own handler had prevented the default, which `noteClick` skips.
  // The Shift click reached the document untouched.
  expect(unanswered).toEqual(["Profil"]);
  await expectAddress("https://brevantil.test/comptes/espaces");
  await link("Profil").click();
  await expectAddress("https://brevantil.test/comptes/profil");
});

test("in a pane a link to a page of the workspace opens there, any other in the application", async () => {
  const push = vi.fn();
  // One mock stands for all the methods, so a call to another one than `push` would show in the
  // same list.
  const router = { push, replace: push, back: push, forward: push, refresh: push };
  const pane: WorkspacePane = { router, pathname: "/espace/crm", search: "?page=2", params: {} };
  await open(
    <WorkspaceRouteProvider value={pane}>
      <WorkspaceLink href="/ventes/dashboard#mois">Ventes</WorkspaceLink>
      <WorkspaceLink href="?page=3">Suite</WorkspaceLink>
      <WorkspaceLink href="/comptes/profil">Profil</WorkspaceLink>
      <WorkspaceLink href="/espace/crm" target="_blank">
        À part
      </WorkspaceLink>
    </WorkspaceRouteProvider>,
  );
  await link("Ventes").click();
  await link("Suite").click();
  // `?page=3` is resolved against the pane's `/espace/crm`, not the window's `/comptes/espaces`,
  // and a change of the query alone asks for no scroll.
  expect(push.mock.calls).toEqual([
    ["/espace/ventes/dashboard#mois", { scroll: true }],
    ["/espace/crm?page=3", { scroll: false }],
  ]);
  await link("Profil").click();
  await expectAddress("https://brevantil.test/comptes/profil");
  await link("À part").click();
  await expectAddress("https://brevantil.test/espace/crm");
  // Still the two calls from above: neither the page outside the workspace nor the link with a
  // target went through the pane.
  expect(push).toHaveBeenCalledTimes(2);
});

test("an answer opens its page, unless the person has left the one that asked", async () => {
  let answer = () => {};
  const Save = () => {
    const router = useAnswerRouter();
    // Kept outside the component, so that the test can still call it once `Save` is unmounted,
    // like a late reply.
    answer = () => router.push("/comptes/profil");
    return <Link href="/espace">Ailleurs</Link>;
  };
  await open(
    <Routes>
      <Route path="/comptes/*" element={<Save />} />
      <Route path="/espace" element={<p>Accueil</p>} />
    </Routes>,
  );
  answer();
  await expectAddress("https://brevantil.test/comptes/profil");
  await link("Ailleurs").click();
  await expectAddress("https://brevantil.test/espace");
  answer();
  // This click needs the page at `/espace` and takes a moment, in which a push that went through
  // would show.
  await page.getByText("Accueil").click();
  await expectAddress("https://brevantil.test/espace");
});

test.each([
  ["/comptes/messages/personal/15", { segments: ["personal", "15"] }],
  ["/comptes/messages", {}],
  ["/espace/inconnu/page/", { unavailablePath: ["inconnu", "page"] }],
  ["/espace/crm/caf%C3%A9", { id: "café" }],
])("the address %s gives its page %j", async (address, params) => {
  const Params = () => <output>{JSON.stringify(useRouteParams())}</output>;
  await render(
    <MemoryRouter initialEntries={[address]}>
      <Routes>
        {["/comptes/messages/*", "/espace/*", "/espace/crm/:id"].map((path) => (
          <Route key={path} path={path} element={<Params />} />
        ))}
      </Routes>
    </MemoryRouter>,
  );
  await expect.element(page.getByRole("status")).toHaveTextContent(JSON.stringify(params));
});
