import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { MenuModal, type MenuModalItem } from "./MenuModal";

const showInRow = async (items: MenuModalItem[]) => {
  const openRow = vi.fn();
  await renderInEspace(
    <div {...{ onClick: openRow, onPointerDown: openRow }}>
      <MenuModal items={items} />
      <p>Ailleurs</p>
    </div>,
  );
  return { trigger: page.getByRole("button", { name: "Actions" }), openRow };
};

test("using a menu never reaches the row around it, and the document still hears each press", async () => {
  const onClick = vi.fn();
  const { trigger, openRow } = await showInRow([
    { label: "Archiver", onClick },
    { label: "Modifier", disabled: true },
  ]);
  const heard = vi.fn();
  for (const name of ["mousedown", "click"]) document.addEventListener(name, heard, { once: true });

  await trigger.click();
  expect(heard).toHaveBeenCalledTimes(2);
  await page.getByRole("menuitem", { name: "Modifier" }).click({ force: true });
  await page.getByRole("menuitem", { name: "Archiver" }).click();
  expect(onClick).toHaveBeenCalledOnce();
  expect(openRow).not.toHaveBeenCalled();

  await trigger.click();
  await page.getByText("Ailleurs").click();
  await expect.element(page.getByRole("menu")).not.toBeInTheDocument();
});

test("to screen readers a menu holds nothing but its actions", async () => {
  await renderInEspace(
    <MenuModal heading={<span role="img" aria-label="Vérifié" />} items={[{ label: "Archiver" }]} />,
  );
  await page.getByRole("button", { name: "Actions" }).click();
  const menu = page.getByRole("menu");
  await expect.element(menu.getByRole("menuitem")).toBeVisible();
  await expect.element(menu.getByRole("img")).not.toBeInTheDocument();
});

test("the keyboard opens the menu on its first action, and Escape gives the focus back", async () => {
  const { trigger } = await showInRow([{ label: "Modifier", disabled: true }, { label: "Archiver" }]);
  for (const key of ["{Enter}", " ", "{ArrowDown}"]) {
    trigger.element().focus();
    await userEvent.keyboard(key);
    await expect.element(page.getByRole("menuitem", { name: "Archiver" })).toHaveFocus();
    await userEvent.keyboard("{Escape}");
    await expect.element(trigger).toHaveFocus();
  }
});

test("arrows and letters move over the enabled items, and Enter runs the focused one", async () => {
  const onClick = vi.fn();
  const { trigger } = await showInRow([
    { label: "Voir" },
    { label: "Modifier", disabled: true },
    { label: "Éditer", onClick },
  ]);
  await trigger.click();
  for (const [key, name] of [
    ["{ArrowUp}", "Éditer"],
    ["{ArrowDown}", "Voir"],
    ["{ArrowDown}", "Éditer"],
    ["{Home}", "Voir"],
    ["e", "Éditer"],
  ] as const) {
    await userEvent.keyboard(key);
    await expect.element(page.getByRole("menuitem", { name })).toHaveFocus();
  }
  await userEvent.keyboard("{Enter}");
  await expect.element(trigger).toHaveFocus();
  expect(onClick).toHaveBeenCalledOnce();
});

test("while an action runs its menu says so, and it can't be chosen again", async () => {
  let finish = () => {};
  const duplicate = () => new Promise<void>((resolve) => (finish = resolve));
  const { trigger } = await showInRow([{ label: "Dupliquer", onClick: duplicate }]);
  const item = page.getByRole("menuitem", { name: "Dupliquer" });

  await trigger.click();
  await item.click();
  await expect.element(item).not.toBeInTheDocument();
  await expect.element(trigger).toHaveAttribute("aria-busy", "true");
  await expect.element(trigger).toHaveFocus();
  await trigger.click();
  await expect.element(item).toHaveAttribute("aria-disabled", "true");
  finish();
  await expect.element(item).not.toHaveAttribute("aria-disabled");
});
