/*
 * Checks where `openLink` sends an address, with the window, the shell and the Capacitor plugins
 * replaced by mocks. The current page is a workspace's, so relative links start from its host. A
 * link that fits an application route goes to `navigate`; the others that are accepted go to a new
 * window outside the shell, and inside it to Capacitor's browser or the system.
 */
import { Browser } from "@capacitor/browser";
import { Network } from "@capacitor/network";
import { beforeEach, expect, test, vi } from "vitest";
import { currentLocationUrl } from "../shell/nativeBridge";
import { isInsideShell } from "../shell/shellPlugins";
import { openLink, resolveInAppTarget, setAppNavigate, setInAppRoutePatterns, setOfflineNotice } from "./openLink";

vi.mock("@capacitor/browser", () => ({ Browser: { open: vi.fn() } }));
vi.mock("@capacitor/network", () => ({ Network: { getStatus: vi.fn() } }));
vi.mock("../shell/nativeBridge", () => ({ currentLocationUrl: vi.fn() }));
vi.mock("../shell/shellPlugins", () => ({ isInsideShell: vi.fn() }));

const tenantPage = "https://demo.brevantil.test/espace";
const page = { open: vi.fn(), dispatchEvent: vi.fn(), location: { assign: vi.fn() } };
const navigate = vi.fn();

beforeEach(() => {
  // Clears the calls but not the return values: once a test has set `isInsideShell` to true, this
  // doesn't undo it for tests added after it.
  vi.clearAllMocks();
  vi.stubGlobal("window", page);
  vi.mocked(currentLocationUrl).mockReturnValue(new URL(tenantPage));
  setAppNavigate(navigate);
  setInAppRoutePatterns(["/", "/comptes/espaces", "/comptes/profil", "/espace", "/espace/*"]);
});

// `/comptes/applications/9` becomes a page of the platform, so it changes host and keeps `?x=1`.
// The refusals come from the scheme, the port, the user name and the host in turn; the last
// address passes these and fits no route.
test.each([
  ["/crm/12", "https://demo.brevantil.test/espace/crm/12"],
  ["/comptes/applications/9?x=1", "https://brevantil.test/comptes/espaces?x=1"],
  ["/comptes/profil", "https://brevantil.test/comptes/profil"],
  ["https://demo.brevantil.test/", "https://demo.brevantil.test/espace"],
  ["https://www.brevantil.test/espace", "https://brevantil.test/espace"],
  ["http://brevantil.test/espace", undefined],
  ["https://brevantil.test:8443/espace", undefined],
  ["https://moi@brevantil.test/espace", undefined],
  ["https://api.brevantil.test/espace", undefined],
  ["/page-inconnue", undefined],
])("the link %s leads inside the application to %s", (href, target) =>
  expect(resolveInAppTarget(href, tenantPage)?.href).toBe(target),
);

test("a page of the application opens in it and carries its origin", () => {
  openLink("/comptes/profil?onglet=photo#haut", true);
  // `openLink` also passes `scroll` as undefined, which this comparison treats as absent.
  expect(navigate).toHaveBeenCalledExactlyOnceWith("/comptes/profil?onglet=photo#haut", {
    replace: true,
    state: { applicationOrigin: "https://brevantil.test" },
  });
});

// A `blob:` address takes the origin of the address inside it, so it is the scheme that gets it
// refused.
test.each(["javascript:alert(1)", "http://brevantil.test/connexion", "blob:https://brevantil.test/1"])(
  "the link %s is refused",
  (href) => expect(() => openLink(href, false)).toThrow("Ce lien ne peut pas être ouvert."),
);

test("a file of a local platform opens without https", () => {
  // Plain http passes here because the link has the same origin as the API, port included.
  vi.stubEnv("NEXT_PUBLIC_API_URL", "http://127.0.0.1:4301");
  openLink("http://127.0.0.1:4301/android/releases/latest/download", false);
  expect(page.open).toHaveBeenCalledOnce();
});

test("outside the shell another site opens in a window that knows nothing of this one", () => {
  openLink("https://autre.example/", false);
  expect(page.open).toHaveBeenCalledExactlyOnceWith(new URL("https://autre.example/"), "_blank", "noopener,noreferrer");
});

test("a page of the platform's website opens there, also from a workspace", () => {
  openLink("/emplois/vendeuse-12", false);
  expect(page.open.mock.lastCall?.[0].href).toBe("https://brevantil.test/emplois/vendeuse-12");
});

test("inside the shell the system takes a telephone link, and the browser another site when there is a network", async () => {
  vi.mocked(isInsideShell).mockReturnValue(true);
  openLink("tel:+261340000000", false);
  expect(page.location.assign).toHaveBeenCalledExactlyOnceWith(new URL("tel:+261340000000"));

  vi.mocked(Network.getStatus).mockResolvedValueOnce({ connected: true, connectionType: "wifi" });
  openLink("https://autre.example/", false);
  // `openLink` returns before the network status is known, so the test has to wait for the
  // outcome.
  await vi.waitFor(() => expect(Browser.open).toHaveBeenCalledExactlyOnceWith({ url: "https://autre.example/" }));

  const tellOffline = vi.fn();
  setOfflineNotice(tellOffline);
  vi.mocked(Network.getStatus).mockResolvedValueOnce({ connected: false, connectionType: "none" });
  openLink("https://autre.example/", false);
  await vi.waitFor(() => expect(tellOffline).toHaveBeenCalledOnce());
  // The event is sent before the notice, so it is already recorded here.
  expect(page.dispatchEvent.mock.lastCall?.[0].type).toBe("offline");
  // Still the one call made while there was a network.
  expect(Browser.open).toHaveBeenCalledOnce();
});
