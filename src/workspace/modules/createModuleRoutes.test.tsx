/*
 * Follows links through a module's routes and checks which layouts outlive the move. The module's
 * layout and a record's layout each hold a text field, and what is typed there serves as a probe:
 * the text survives just as long as its layout stays mounted.
 */
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { type PropsWithChildren, Suspense } from "react";
import { Link, Route, Routes } from "react-router";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { createModuleRoutes } from "./createModuleRoutes";

/**
 * The field is uncontrolled, so its text exists in the DOM alone and a remount empties it.
 */
const layoutWithField = (label: string) => async () => ({
  default: ({ children }: PropsWithChildren) => (
    <>
      <input aria-label={label} />
      {children}
    </>
  ),
});
/**
 * The link's name shows the route's parameters as well as its target, so finding the link also
 * proves what the page read from the address.
 */
const pageLeadingTo = (href: string) => async () => ({
  default: () => (
    <Link to={href}>
      {JSON.stringify(useWorkspaceParams())} vers {href}
    </Link>
  ),
});

test("some of a module’s pages share a layout of their own, inside the module’s", async () => {
  // Both record pages name this same loader; a second call to layoutWithField would make another
  // layout.
  const layout = layoutWithField("Fiche");
  // The landing and the pages are mere fillers here: the routes are built from the key and the
  // layout.
  const { default: ModulePages } = createModuleRoutes(
    { key: "assets", logo: "", layout: layoutWithField("Module"), landing: vi.fn(), pages: vi.fn() },
    {
      "/espace/assets/:id": { layout, page: pageLeadingTo("/espace/assets/7/files") },
      "/espace/assets/:id/files": { layout, page: pageLeadingTo("/espace/assets") },
      "/espace/assets": pageLeadingTo("/espace/assets/7"),
    },
  );
  await renderInEspace(
    <Suspense>
      <Routes>
        <Route path="/espace/assets/*" element={<ModulePages />} />
      </Routes>
    </Suspense>,
    { url: "/espace/assets/7" },
  );
  await page.getByLabelText("Module").fill("du module");
  await page.getByLabelText("Fiche").fill("de la fiche");
  // Names match by substring unless exact is set, and the next link's name is the beginning of
  // this one.
  await page.getByRole("link", { name: '{"id":"7"} vers /espace/assets/7/files', exact: true }).click();
  const toList = page.getByRole("link", { name: '{"id":"7"} vers /espace/assets', exact: true });
  await expect.element(toList).toBeVisible();
  await expect.element(page.getByLabelText("Fiche")).toHaveValue("de la fiche");
  await toList.click();
  // The list names no layout of its own, so the record's goes away while the module's keeps its
  // text.
  await expect.element(page.getByLabelText("Fiche")).not.toBeInTheDocument();
  await expect.element(page.getByLabelText("Module")).toHaveValue("du module");
});
