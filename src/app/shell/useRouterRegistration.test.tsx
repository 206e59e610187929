import { BrowserRouter, useLocation } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { openLink, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { type Router, useRouter } from "@/core/navigation/routerHooks";
import { writeHistoryState } from "@/core/shell/nativeBridge";
import { useRouterRegistration } from "./useRouterRegistration";

const slowPages = vi.hoisted(() => new Map<string, () => void>());
const arrive = (path: string) => slowPages.get(path)?.();
vi.mock("@/routing/routeTable", () => ({
  loadPage: (path: string) => new Promise<void>((resolve) => slowPages.set(path, resolve)),
}));

let router: Router;
const Application = () => {
  router = useRouter();
  const isOpening = useRouterRegistration("https://brevantil.test");
  return (
    <main style={{ height: 5000 }}>
      {useLocation().pathname} {isOpening && "arrive"}
    </main>
  );
};

const expectPage = (text: string) => expect.element(page.getByRole("main")).toHaveTextContent(text);

beforeEach(async () => {
  window.history.replaceState(null, "", "/comptes/espaces");
  setInAppRoutePatterns(["/comptes/espaces", "/comptes/profil", "/espace"]);
  await render(<Application />, { wrapper: BrowserRouter });
});

test("a page that is slow to come leaves the one before as it was read, then starts at its top", async () => {
  window.scrollTo(0, 600);
  router.push("/comptes/profil");
  await expectPage("/comptes/espaces arrive");
  expect(window.scrollY).toBe(600);
  arrive("/comptes/profil");
  await expectPage("/comptes/profil");
  expect(window.scrollY).toBe(0);
});

test("who has gone elsewhere before a page comes stays there", async () => {
  openLink("/comptes/profil", false);
  await expectPage("/comptes/espaces arrive");
  writeHistoryState("/espace?panneaux=2", {}, false);
  await expectPage("/espace arrive");
  arrive("/comptes/profil");
  await expect.element(page.getByRole("main")).not.toHaveTextContent("arrive");
  await expectPage("/espace");
});

test.each<[string, () => void]>([
  ["a link", () => openLink("/comptes/profil", false)],
  ["a push that is told not to", () => router.push("/comptes/profil", { scroll: false })],
])("%s doesn’t scroll", async (_name, open) => {
  window.scrollTo(0, 600);
  open();
  arrive("/comptes/profil");
  await expectPage("/comptes/profil");
  expect(window.scrollY).toBe(600);
});

test.each([
  ["/comptes/profil", "/espace"],
  ["/espace", "/comptes/profil"],
])("`replace` then `push` apply in their order when %s arrives before %s", async (...arrivals) => {
  router.replace("/comptes/profil");
  router.push("/espace");
  router.push("/espace");
  for (const path of arrivals) arrive(path);
  await expectPage("/espace");
  window.history.back();
  await expectPage("/comptes/profil");
});
