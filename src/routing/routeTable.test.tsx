/*
 * Tests loadPage and routeTable on a small list of routes that takes the place of `./routes`. It
 * checks what survives a navigation, how a failed load of code is made up for, and which requests
 * for data go out with a page. The fields carry the address's parameter in their label, so a test
 * can tell which record is on screen.
 */
import type { ComponentType, PropsWithChildren } from "react";
import { MemoryRouter, useNavigate, useParams, useRoutes } from "react-router";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { prefetchRequest } from "@/core/api/prefetchedRequests";
import { loadPage, routeTable } from "./routeTable";

/**
 * The inputs here are uncontrolled: their text lives in the DOM and is lost when the component is
 * mounted anew, so it shows whether a mount was kept.
 */
const Frame = ({ children }: PropsWithChildren) => (
  <>
    <input aria-label="Cadre" />
    {children}
  </>
);
const Contact = () => <input aria-label={`Contact ${useParams().id}`} />;
const Conversations = () => <input aria-label={`Filtre ${useParams().id}`} />;
const Search = () => <input aria-label={`Recherche ${useParams().query}`} />;

/**
 * Gives a component the shape of an imported module, as page and layout loaders return it.
 */
const module = (Component: ComponentType<PropsWithChildren>) => ({ default: Component });
const loadReports = vi.fn(async () => module(() => "Rapports"));

vi.mock("@/core/api/prefetchedRequests");
// Vitest lifts this call above the imports, so the factory runs before the constants above have
// their values. They may be read only inside the loaders, which run later; hence `() =>
// loadReports()` rather than `loadReports` itself.
vi.mock("./routes", () => {
  const layouts = [async () => module(Frame)];
  return {
    routes: [
      { path: "/crm/:id", layouts, page: async () => module(Contact) },
      { path: "/messages/:id", layouts, page: async () => module(Conversations), keepMounted: true },
      { path: "/depots/:id", layouts, page: async () => module(Contact), prefetch: ["/api/inventaire/depot/:id"] },
      { path: "/recherche/:query", layouts, page: async () => module(Search) },
      { path: "/rapports", layouts: [], page: () => loadReports() },
      {
        path: "/ventes/*",
        layouts: [],
        // The inner table arrives with the frame's code, so the request for a single sale is known
        // only after this loader has resolved.
        page: async () => ({
          ...module(Frame),
          routes: [{ path: "/ventes/:id", layouts, page: async () => module(Contact), prefetch: ["/api/ventes/:id"] }],
        }),
        prefetch: ["/api/ventes/settings"],
      },
    ],
  };
});

let navigate: ReturnType<typeof useNavigate>;
const Pages = () => {
  // Hands the function out to the tests, which run outside the router's context and can't call the
  // hook.
  navigate = useNavigate();
  return useRoutes(routeTable);
};

test("the frame of two pages stays from one to the other, but nothing typed about a record reaches another", async () => {
  await render(
    <MemoryRouter initialEntries={["/crm/12"]}>
      <Pages />
    </MemoryRouter>,
  );
  const field = (name: string) => page.getByRole("textbox", { name, exact: true });
  await field("Cadre").fill("du cadre");
  await field("Contact 12").fill("du contact 12");
  navigate("/crm/13");
  // Same route, other id: the empty field proves that the page was mounted anew.
  await expect.element(field("Contact 13")).toHaveValue("");

  navigate("/messages/1");
  await field("Filtre 1").fill("Rasoa");
  navigate("/messages/2");
  // `keepMounted` keeps the component from one id to the next: the label changes and the text
  // stays.
  await expect.element(field("Filtre 2")).toHaveValue("Rasoa");

  navigate("/recherche/a");
  await field("Recherche a").fill("ab");
  navigate("/recherche/ab");
  // The text has to outlive a change of `:query`, although this route has no `keepMounted`.
  await expect.element(field("Recherche ab")).toHaveValue("ab");
  // Typed on the first page, and still there after five navigations.
  await expect.element(field("Cadre")).toHaveValue("du cadre");
});

test("code that could not be fetched is fetched again at the next visit, and then kept", async () => {
  loadReports.mockRejectedValueOnce(new TypeError("Failed to fetch dynamically imported module"));
  // Visit 1 fails, visit 2 fetches again and visit 3 uses what visit 2 brought: two calls. The
  // failed load must not reject here, or the loop would stop.
  for (const _visit of [1, 2, 3]) await loadPage("/rapports?mois=5");
  expect(loadReports).toHaveBeenCalledTimes(2);
});

const prefetchedFor = async (urls: string[]) => {
  vi.mocked(prefetchRequest).mockClear();
  // One after the other, so that the order of the recorded requests is fixed.
  for (const url of urls) await loadPage(url, 12);
  return vi.mocked(prefetchRequest).mock.calls.map(([path]) => path);
};

test("a page’s data is requested with its code, and only a real id reaches the request’s path", async () => {
  // %2F decodes to a slash, so the second id would lead out of `/api/inventaire/depot`. Neither it
  // nor 0 counts as an id, and only 7 causes a request.
  const urls = ["/depots/7", "/depots/..%2F..%2Fauth", "/depots/0"];
  expect(await prefetchedFor(urls)).toEqual(["/api/inventaire/depot/7"]);
});

test("what a module’s frame reads is requested only as the module first opens", async () => {
  const expected = ["/api/ventes/settings", "/api/ventes/1", "/api/ventes/2"];
  expect(await prefetchedFor(["/ventes/1", "/ventes/2"])).toEqual(expected);
});
