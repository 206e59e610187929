import { useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { Modal } from "../modal/Modal";
import { FtTable } from "./FtTable";

const Details = () => {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <button type="button" onClick={() => setIsOpen(true)}>
        Détails
      </button>
      <Modal open={isOpen} titre="Détails" onClose={() => setIsOpen(false)} actions={null}>
        <input aria-label="Commentaire" />
        <p>Livré en mars</p>
      </Modal>
    </>
  );
};

test("a row opens by a press or a key of its own, never by those of what it holds", async () => {
  const openRow = vi.fn();
  const archive = vi.fn();
  await render(
    <FtTable
      rows={["Riz", "Huile", "Sel"]}
      columns={[
        { key: "nom", header: "Produit", render: (nom) => nom },
        { key: "note", header: "Note", render: (nom) => <input aria-label={`Note ${nom}`} /> },
        { key: "details", header: <b>Détails</b>, render: (nom) => nom === "Riz" && <Details /> },
        {
          key: "Actions",
          header: "",
          render: () => (
            <button type="button" onClick={archive}>
              Archiver
            </button>
          ),
        },
        { key: "action", header: "De trop", render: () => "De trop" },
      ]}
      getRowKey={(nom) => nom}
      onRowClick={openRow}
      canOpenRow={(nom) => nom !== "Sel"}
    />,
  );
  expect(page.getByRole("table").element().textContent).not.toContain("De trop");
  const row = page.getByRole("row", { name: /^Riz/ });

  await page.getByLabelText("Note Riz").click();
  await userEvent.keyboard("à peser{Enter}");
  await expect.element(page.getByLabelText("Note Riz")).toHaveValue("à peser");
  await row.getByRole("button", { name: "Archiver" }).click();
  await userEvent.keyboard("{Enter}");
  expect(archive).toHaveBeenCalledTimes(2);
  await row.getByRole("button", { name: "Détails" }).click();
  await userEvent.keyboard("un sac{Enter}");
  await expect.element(page.getByLabelText("Commentaire")).toHaveValue("un sac");
  await page.getByText("Livré en mars").click();
  await page.getByRole("button", { name: "Fermer" }).click();
  await expect.element(page.getByRole("button", { name: "Sel", exact: true })).not.toBeInTheDocument();
  await page.getByText("Sel", { exact: true }).click();
  expect(openRow).not.toHaveBeenCalled();

  await page.getByRole("row", { name: /^Huile/ }).click({ position: { x: 6, y: 20 } });
  expect(openRow).toHaveBeenLastCalledWith("Huile", 1);
  row.getByRole("button", { name: "Riz", exact: true }).element().focus();
  await userEvent.keyboard("{Enter} ");
  expect(openRow).toHaveBeenCalledTimes(3);
  expect(openRow).toHaveBeenLastCalledWith("Riz", 0);
});

test("actions are described by the record’s name, also those that a row gets later", async () => {
  const table = (action: string) => (
    <FtTable
      rows={["Riz"]}
      columns={[
        { key: "nom", header: "Produit", render: (nom) => nom },
        {
          key: "actions",
          header: "",
          render: () => (
            <button key={action} type="button">
              {action}
            </button>
          ),
        },
      ]}
      getRowKey={(nom) => nom}
    />
  );
  const { rerender } = await render(table("Archiver"));
  await expect.element(page.getByRole("button", { name: "Archiver" })).toHaveAccessibleDescription("Riz");
  await rerender(table("Restaurer"));
  await expect.element(page.getByRole("button", { name: "Restaurer" })).toHaveAccessibleDescription("Riz");
});

test.each([
  ["the window", undefined],
  ["a pane", { height: 300, overflow: "auto" }],
])("a long list that scrolls in %s renders rows as they come near, and all of them for print", async (_name, style) => {
  const rows = Array.from({ length: 150 }, (_row, index) => index);
  await render(
    <div style={style}>
      <FtTable rows={rows} columns={[{ key: "n", header: "N°", render: (row) => row }]} getRowKey={(row) => row} />
    </div>,
  );
  const rendered = () => document.querySelectorAll("tbody tr");
  expect(rendered().length).toBeLessThan(50);

  window.dispatchEvent(new Event("beforeprint"));
  expect(rendered()).toHaveLength(150);
  window.dispatchEvent(new Event("afterprint"));
  await expect.poll(() => rendered().length).toBeLessThan(50);

  const scrollToEnd = () => {
    document.querySelector("tbody tr:last-child")?.scrollIntoView();
    return rendered().length;
  };
  await expect.poll(scrollToEnd).toBe(150);
});

test("Shift+Tab in a long list keeps the row in sight, below the headings", async () => {
  const rows = Array.from({ length: 16 }, (_row, index) => `Produit ${index}`);
  await render(
    <div style={{ height: 300, width: 900, overflow: "auto" }}>
      <FtTable
        rows={rows}
        columns={[{ key: "nom", header: "Produit", render: (nom) => nom }]}
        getRowKey={(nom) => nom}
        onRowClick={() => {}}
      />
    </div>,
  );
  page.getByRole("button", { name: "Produit 15" }).element().focus();
  const tops: number[] = [];
  for (let press = 0; press < 12; press += 1) {
    await userEvent.tab({ shift: true });
    tops.push(document.activeElement?.getBoundingClientRect().top ?? 0);
  }
  const heading = page.getByRole("columnheader").element().getBoundingClientRect();
  expect(Math.min(...tops)).toBeGreaterThanOrEqual(heading.bottom);
});
