import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import { useState } from "react";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { refreshQueries } from "@/core/api/queryClient";
import { useWorkspaceRouter, WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import AssetRegisterPage from "./AssetRegisterPage";

const assetNumber = (id: number) => ({
  id,
  uid: `u${id}`,
  code: `AST-${id}`,
  name: `Bien ${id}`,
  status: "active",
  currency: "MGA",
  currentValue: 0,
  healthScore: 100,
});

const pathname = "/espace/assets";

const Pane = ({ query }: { query: string }) => {
  const [search, setSearch] = useState(query);
  const router = { ...useWorkspaceRouter(), replace: (href: string) => setSearch(href.replace(pathname, "")) };
  return (
    <WorkspaceRouteProvider value={{ router, pathname, search, params: {} }}>
      <AssetRegisterPage />
    </WorkspaceRouteProvider>
  );
};

type AssetTypeRow = { id: number; name: string; active?: boolean };

const openRegister = async (query: string, types: AssetTypeRow[]) => {
  const fleet = { total: 25 };
  const requests = stubPlatform((request) => {
    const { pathname, searchParams } = new URL(request.url);
    const listed = searchParams.has("active") ? types.filter(({ active }) => active !== false) : types;
    if (pathname !== "/api/assets") return success(pathname.endsWith("/types") ? listed : []);
    const first = (Number(searchParams.get("page")) - 1) * 12;
    const ids = Array.from({ length: fleet.total }, (_, index) => index + 1).slice(first, first + 12);
    return success({ items: ids.map(assetNumber), total: fleet.total });
  });
  const registerAt = (search: string) => (
    <AccountingCurrencyProvider currency="MGA">
      <Pane key={search} query={search} />
    </AccountingCurrencyProvider>
  );
  const { queryClient, rerender } = await renderInEspace(registerAt(query), {
    bootstrap: bootstrapOf(1, [activeModuleOf(1, "assets")]),
  });
  const listQueries = () => requests.map(pathOf).flatMap((path) => path.split("/api/assets?").slice(1));
  return { fleet, queryClient, listQueries, comeBackTo: (search: string) => rerender(registerAt(search)) };
};

const press = (name: string | RegExp) => page.getByRole("button", { name }).click();

test("the address filters the first load; a sort keeps the page, and a shrunk list goes to its last", async () => {
  const { fleet, queryClient, listQueries } = await openRegister("?typeId=4&categoryId=9", [{ id: 4, name: "Froid" }]);
  await expect.element(page.getByText("1 / 3")).toBeVisible();
  await press("Suivant");
  await press(/ouvrir les filtres/);
  await page.getByText("Valeur", { exact: true }).click();
  await expect
    .poll(listQueries)
    .toEqual([
      "typeId=4&page=1&limit=12&sort=updatedAt",
      "typeId=4&page=2&limit=12&sort=updatedAt",
      "typeId=4&page=2&limit=12&sort=currentValue",
    ]);

  fleet.total = 2;
  await refreshQueries(queryClient, ["assets"]);
  await expect.element(page.getByText("1 / 1")).toBeVisible();
  await expect.element(page.getByRole("heading", { name: "Bien 2", exact: true })).toBeVisible();
});

test("the address may name a type that is no longer active", async () => {
  const { listQueries } = await openRegister("?typeId=4", [{ id: 4, name: "Froid", active: false }]);
  await expect.element(page.getByText("1 / 3")).toBeVisible();
  expect(listQueries()).toEqual(["typeId=4&page=1&limit=12&sort=updatedAt"]);
});

test("without types and places, new=1 names both instead of opening the form", async () => {
  await openRegister("?new=1", []);
  await expect.poll(() => page.getByRole("button", { name: "Configurer" }).elements()).toHaveLength(2);
  await expect.element(page.getByRole("dialog")).not.toBeInTheDocument();
});

test("a type that was added since the last visit is no longer missing", async () => {
  const types: AssetTypeRow[] = [];
  const { comeBackTo } = await openRegister("", types);
  await expect.element(page.getByText("1 / 3")).toBeVisible();
  types.push({ id: 4, name: "Froid" });
  await comeBackTo("?new=1");
  await expect.element(page.getByText("Il manque un emplacement pour pouvoir créer des assets.")).toBeVisible();
});
