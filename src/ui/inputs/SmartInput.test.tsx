import { scanByHand } from "@tests/helpers/scanByHand";
import { type ComponentProps, useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { countResults, useAnnouncedResults } from "../feedback/useAnnouncedResults";
import { SmartInput } from "./SmartInput";
import type { SmartInputFilter, SmartInputFilterGroup } from "./search/smartFilters";

const etats: SmartInputFilterGroup = {
  id: "etat",
  label: "État",
  multiple: false,
  options: ["Brouillon", "Envoyée", "Payée"].map((label) => ({ id: label, label, value: label })),
};
const filterOf = (label: string): SmartInputFilter => ({
  groupId: "etat",
  groupLabel: "État",
  option: { id: label, label, value: label },
});

const showSearch = async (props: ComponentProps<typeof SmartInput>) => {
  const onFiltersChange = vi.fn();
  const onSearchChange = vi.fn();
  await render(<SmartInput {...props} onFiltersChange={onFiltersChange} onSearchChange={onSearchChange} />);
  return { field: page.getByRole("searchbox"), onFiltersChange, onSearchChange };
};
const optionsOf = (onFiltersChange: ReturnType<typeof vi.fn>) =>
  onFiltersChange.mock.calls.map(([filters]) => filters.map(({ option }: SmartInputFilter) => option.id).join());

test("filters are chosen in the panel and removed from the box", async () => {
  const { field, onFiltersChange } = await showSearch({ filterGroups: [etats] });
  await page.getByRole("button", { name: "Ouvrir les filtres" }).click();
  await page.getByRole("button", { name: "Envoyée" }).click();
  await page.getByRole("button", { name: "Payée", exact: true }).click();
  await page.getByRole("button", { name: "1 filtre actif, fermer les filtres" }).click();

  await field.click();
  await userEvent.keyboard("a{Backspace}");
  await expect.element(page.getByText("Payée")).toBeVisible();
  await userEvent.keyboard("{Backspace}");
  expect(optionsOf(onFiltersChange)).toEqual(["Envoyée", "Payée", ""]);
});

test("who chooses a filter hears how many results are left, and the next page doesn’t say it again", async () => {
  const List = () => {
    const [filters, setFilters] = useState<SmartInputFilter[]>([]);
    useAnnouncedResults(countResults(filters.length > 0 ? 1 : 3));
    return <SmartInput filterGroups={[etats]} onFiltersChange={setFilters} />;
  };
  const list = await render(<List />);
  await page.getByRole("button", { name: "Ouvrir les filtres" }).click();
  await page.getByRole("button", { name: "Envoyée" }).click();
  await expect.element(page.getByText("1 résultat")).toBeInTheDocument();
  await list.unmount();
  expect(page.getByText("1 résultat").query()).toBeNull();
});

test("the filter of one’s own is a word in the search field", async () => {
  const { onSearchChange } = await showSearch({ filterGroups: [etats] });
  await page.getByRole("button", { name: "Ouvrir les filtres" }).click();
  await page.getByRole("button", { name: "Filtre personnalisé…" }).click();
  await expect.element(page.getByRole("dialog")).not.toBeInTheDocument();
  await userEvent.keyboard("vip");
  expect(onSearchChange).toHaveBeenLastCalledWith("vip");
});

test("only new content of the initial filters takes the place of what was chosen", async () => {
  const onFiltersChange = vi.fn();
  const box = (label: string) => <SmartInput initialFilters={[filterOf(label)]} onFiltersChange={onFiltersChange} />;
  const { rerender } = await render(box("Payée"));
  await page.getByRole("button", { name: "Retirer : Payée" }).click();
  await rerender(box("Payée"));
  await rerender(box("Brouillon"));
  expect(optionsOf(onFiltersChange)).toEqual(["Payée", "", "Brouillon"]);
});

/** The keys as the scanner's listener hears them, one right after the other whatever the machine is busy with. */
const pressQuickly = (keys: string[]) => {
  for (const key of keys) document.activeElement?.dispatchEvent(new KeyboardEvent("keydown", { key, bubbles: true }));
};

test.each([
  ["the quick end of a word", "Perceuse colonne", [..."olonne"], "Perceuse colonne"],
  ["the quick end of a word and Enter", "Perceuse colonne", [..."olonne", "Enter"], "Perceuse colonne"],
  ["a code scanned behind a text", "tab4006381333931", [..."4006381333931", "Enter"], "4006381333931"],
])("after %s the search holds the right text", async (_burst, text, burst, search) => {
  const { field, onSearchChange } = await showSearch({ scannerEnabled: true });
  await expect.element(page.getByRole("button", { name: "Scanner" })).toBeVisible();
  await field.fill(text);
  pressQuickly(burst);
  await new Promise((resolve) => setTimeout(resolve, 400));
  await expect.element(field).toHaveValue(search);
  expect(onSearchChange).toHaveBeenLastCalledWith(search);
});

test("a code that is scanned beside the search is searched, but not one that is scanned into an open dialog", async () => {
  const { field } = await showSearch({ scannerEnabled: true });
  await render(
    <>
      <input aria-label="Prix" defaultValue="4100" />
      <div role="dialog">
        <input aria-label="Code-barres" />
      </div>
      <div role="dialog">
        <form>
          <fieldset disabled />
        </form>
        <button type="button">Enregistrement…</button>
      </div>
    </>,
  );
  await expect.element(page.getByRole("button", { name: "Scanner" })).toBeVisible();
  const [price, barcode] = [page.getByLabelText("Prix"), page.getByLabelText("Code-barres")];
  await price.click();
  scanByHand("2002610002090");
  await expect.element(field).toHaveValue("2002610002090");
  await expect.element(price).toHaveValue("4100");
  for (const code of ["2002610002045", "2002610002090"]) {
    await barcode.fill("");
    scanByHand(code);
    await expect.element(barcode).toHaveValue(code);
  }
  await expect.element(field).toHaveValue("2002610002090");

  // One that is being saved takes nothing more.
  page.getByRole("button", { name: "Enregistrement…" }).element().focus();
  scanByHand("2002610002045");
  await expect.element(field).toHaveValue("2002610002045");
});
