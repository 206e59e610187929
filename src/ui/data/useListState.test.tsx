import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useState } from "react";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { useRouter } from "@/core/navigation/routerHooks";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { useListState } from "./useListState";

const List = ({ debounceMs }: { debounceMs: number }) => {
  const list = useListState<"etat">({ inUrl: true, debounceMs });
  return (
    <>
      <input aria-label="Recherche" value={list.search} onChange={({ target }) => list.setSearch(target.value)} />
      <button type="button" onClick={() => list.setFilters({ etat: "actif" })}>
        Actifs
      </button>
      <p>{`page ${list.page}, ${list.filter("etat")}`}</p>
    </>
  );
};

const Pane = ({ debounceMs = 10 }) => {
  const [search, setSearch] = useState("?etat=actif&page=3&search=riz");
  const router = { ...useRouter(), replace: (href: string) => setSearch(href.replace("/espace/produits", "")) };
  return (
    <WorkspaceRouteProvider value={{ router, pathname: "/espace/produits", search, params: {} }}>
      <List debounceMs={debounceMs} />
      <button type="button" onClick={() => setSearch("?search=sel")}>
        {search}
      </button>
    </WorkspaceRouteProvider>
  );
};

test("a list starts from its pane's URL, writes a new search there from page 1, and follows a link", async () => {
  await renderInEspace(<Pane />);
  const field = page.getByLabelText("Recherche");
  await expect.element(field).toHaveValue("riz");
  await page.getByRole("button", { name: "Actifs" }).click();
  await expect.element(page.getByText("page 3, actif")).toBeVisible();

  await field.fill("huile ");
  await page.getByRole("button", { name: "?etat=actif&search=huile+" }).click();
  await expect.element(field).toHaveValue("sel");
});

test("a search that is still being typed is applied before a press elsewhere can leave the page", async () => {
  await renderInEspace(<Pane debounceMs={60_000} />);
  await page.getByLabelText("Recherche").fill("huile");
  await page.getByRole("button", { name: "Actifs" }).click();
  await expect.element(page.getByRole("button", { name: "?etat=actif&search=huile" })).toBeVisible();
});
