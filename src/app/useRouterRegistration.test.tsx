/*
 * Runs the registration hook under a real browser router, with a page loader that ends only when
 * the test says so. Each test opens a link, looks at what stands on the screen during the wait,
 * then lets the page come and looks again. The text of `main` carries both the pathname and the
 * sign of waiting.
 */
import { BrowserRouter, useLocation } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { openLink, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { writeHistoryState } from "@/core/shell/nativeBridge";
import { useRouterRegistration } from "./useRouterRegistration";

/**
 * Hoisted because `vi.mock` is lifted above the imports, and its factory could not reach an
 * ordinary constant.
 */
const slowPage = vi.hoisted(() => ({ arrive: () => {} }));
vi.mock("@/routing/routeTable", () => ({
  loadPage: () =>
    new Promise<void>((resolve) => {
      // A later load takes the place of this one, so `arrive` ends the last load asked for.
      slowPage.arrive = resolve;
    }),
}));

const Application = () => {
  const isOpening = useRouterRegistration("https://brevantil.test");
  return (
    <main style={{ height: 5000 }}>
      {useLocation().pathname} {isOpening && "arrive"}
    </main>
  );
};

const expectPage = (text: string) => expect.element(page.getByRole("main")).toHaveTextContent(text);

beforeEach(async () => {
  // Comes before the rendering, since the router reads the address when it mounts.
  window.history.replaceState(null, "", "/comptes/espaces");
  setInAppRoutePatterns(["/comptes/espaces", "/comptes/profil", "/espace"]);
  await render(<Application />, { wrapper: BrowserRouter });
});

test("a page that is slow to come leaves the one before as it was read, then starts at its top", async () => {
  window.scrollTo(0, 600);
  openLink("/comptes/profil", false);
  // The sign comes only after 100 ms of waiting; the expectation tries again until then.
  await expectPage("/comptes/espaces arrive");
  expect(window.scrollY).toBe(600);
  slowPage.arrive();
  await expectPage("/comptes/profil");
  expect(window.scrollY).toBe(0);
});

test("who has gone elsewhere before a page comes stays there", async () => {
  openLink("/comptes/profil", false);
  await expectPage("/comptes/espaces arrive");
  writeHistoryState("/espace?panneaux=2", {}, false);
  await expectPage("/espace arrive");
  slowPage.arrive();
  // Waited for first: "/espace" is already on the screen, so the next check alone would pass
  // before the load had ended.
  await expect.element(page.getByRole("main")).not.toHaveTextContent("arrive");
  await expectPage("/espace");
});
