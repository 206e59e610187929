import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useState } from "react";
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { useRouter } from "@/core/navigation/routerHooks";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { DateInput } from "../inputs/DateInput";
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

test("a filter shows at once, while the router still takes its time", async () => {
  const Period = () => {
    const { filter, setFilters } = useListState<"du">({ inUrl: true });
    return <DateInput label="Du" value={filter("du")} onChange={(du) => setFilters({ du })} />;
  };
  const SlowPane = () => {
    const [search, setSearch] = useState("?du=2026-01-01");
    const router = {
      ...useRouter(),
      replace: (href: string) => setTimeout(() => setSearch(href.replace("/espace/produits", "")), 20),
    };
    return (
      <WorkspaceRouteProvider value={{ router, pathname: "/espace/produits", search, params: {} }}>
        <Period />
      </WorkspaceRouteProvider>
    );
  };
  await renderInEspace(<SlowPane />);
  const field = page.getByLabelText("Du");
  await field.click({ position: { x: 20, y: 20 } });
  await userEvent.keyboard("11302026");
  await expect.element(field).toHaveValue("2026-11-30");
});
