import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { type PropsWithChildren, useMemo } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { ModuleHeaderProvider, useModuleContextTabs, useModuleHeaderRegistration } from "./ModuleHeaderProvider";
import { PageHeader } from "./PageHeader";
import { PageHeaderDefaultsProvider } from "./PageHeaderDefaultsProvider";
import { PageTitleScope } from "./PageTitleScope";
import { addToRouteManifest } from "./routeManifest";

/**
 * The mock's factory is moved above the imports, so what it reads has to be hoisted with it. An
 * object lets a test change the answer later.
 */
const access = vi.hoisted(() => ({ isAllowed: true }));
vi.mock("@/core/workspace/contextAccessControl", async (importOriginal) => ({
  ...(await importOriginal()),
  useAccessControl: () => ({
    utilisateur: null,
    canAccessHref: () => access.isAllowed,
    canAccessPermission: () => true,
  }),
}));

const push = vi.fn();
const router = { push, replace: vi.fn(), back: vi.fn(), forward: vi.fn(), refresh: vi.fn() };
/**
 * A page two levels below the module, without a query: no return address comes from the URL, so
 * the back button falls to the parent page.
 */
const pane = { router, pathname: "/espace/wifi/sites/12", search: "", params: {} };

const ModuleFrame = ({ sites = "Sites", children }: PropsWithChildren<{ sites?: string }>) => {
  // The registration effect depends on this object: the memo keeps it the same until the label
  // changes, which then registers a new header under the same module key.
  const header = useMemo(
    () => ({ moduleKey: "wifi" as const, titre: "WiFi", tabs: [{ label: sites, href: "/espace/wifi/sites" }] }),
    [sites],
  );
  useModuleHeaderRegistration(header);
  return <PageTitleScope title="WiFi">{children}</PageTitleScope>;
};

/**
 * The header provider has to enclose the frame, since registering a header outside it throws.
 */
const InEspace = ({ children }: PropsWithChildren) => (
  <WorkspaceRouteProvider value={pane}>
    <ModuleHeaderProvider>
      <PageTitleScope title="Espace">{children}</PageTitleScope>
    </ModuleHeaderProvider>
  </WorkspaceRouteProvider>
);

beforeEach(() => {
  access.isAllowed = true;
  // The parent of a page is sought among these patterns.
  addToRouteManifest(["/espace", "/espace/*", "/espace/wifi", "/espace/wifi/sites", "/espace/wifi/sites/:siteId"]);
});

test("a page names the document after itself and what encloses it, and leads back to the page above", async () => {
  const Page = ({ titre }: { titre: string }) => (
    <InEspace>
      <ModuleFrame>
        <PageHeader titre={titre} />
      </ModuleFrame>
    </InEspace>
  );
  // The spaces around the title are trimmed before it is used.
  const { rerender, unmount } = await renderInEspace(<Page titre=" Agence " />);
  expect(document.title).toBe("Agence · WiFi · Espace");
  await page.getByRole("button", { name: "Retour vers Sites" }).click();
  expect(push).toHaveBeenCalledExactlyOnceWith("/espace/wifi/sites");

  // A page titled like its module is named once, not "WiFi · WiFi · Espace".
  await rerender(<Page titre="WiFi" />);
  expect(document.title).toBe("WiFi · Espace");
  await unmount();
  expect(document.title).toBe("Brevantil");
});

test("the tabs that a page adds stay when the frame changes its own", async () => {
  // Created outside the component, because a new array at each render would run the effect that
  // sets the tabs again.
  const contextTabs = [{ label: "Aperçu", beforeMain: true, onClick: () => {} }];
  const Page = () => {
    useModuleContextTabs(contextTabs);
    return <PageHeader titre="Agence" />;
  };
  const Frame = ({ sites }: { sites: string }) => (
    <InEspace>
      <ModuleFrame sites={sites}>
        <Page />
      </ModuleFrame>
    </InEspace>
  );
  const tabs = () => [...document.querySelectorAll(".menu-header-tabs > *")].map(({ textContent }) => textContent);
  const { rerender } = await renderInEspace(<Frame sites="Sites" />);
  await expect.poll(tabs).toEqual(["Aperçu", "Sites"]);
  // The module key is unchanged, so the cleanup that empties the added tabs doesn't run.
  await rerender(<Frame sites="Points d’accès" />);
  await expect.poll(tabs).toEqual(["Aperçu", "Points d’accès"]);
});

test("what a layout adds stands in the outermost header only, and nobody sees a page that is refused to them", async () => {
  const Page = () => (
    <InEspace>
      <PageHeaderDefaultsProvider action={<button type="button">Exporter</button>}>
        <PageHeader titre="Sites" action={<button type="button">Ajouter</button>}>
          <PageHeader titre="Alertes" manageDocumentTitle={false} />
        </PageHeader>
      </PageHeaderDefaultsProvider>
    </InEspace>
  );
  const { container, rerender } = await renderInEspace(<Page />);
  // The layout's action comes before the page's own. The list is complete: a second "Exporter" in
  // the inner header, or a back button with its empty text, would break it.
  expect([...container.querySelectorAll("button")].map(({ textContent }) => textContent)).toEqual([
    "Exporter",
    "Ajouter",
  ]);
  expect(document.title).toBe("Sites · Espace");

  // Changing the flag renders nothing by itself; the new render makes the header ask again.
  access.isAllowed = false;
  await rerender(<Page />);
  expect(container.textContent).toBe("");
});
