import { beforeEach, expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { ThemeProvider, useTheme } from "./ThemeProvider";
import { UIProvider, useUI } from "./UIProvider";

beforeEach(() => localStorage.clear());

const ThemeButton = () => {
  const { theme, resolvedTheme, setTheme } = useTheme();
  return (
    <button type="button" onClick={() => setTheme("dark")}>
      {theme} {resolvedTheme}
    </button>
  );
};

test("the theme is what the person chose, here or in another tab, and light without a readable choice", async () => {
  localStorage.setItem("brevantil-theme", "blue");
  await render(<ThemeButton />, { wrapper: ThemeProvider });
  const root = document.documentElement;
  await page.getByRole("button", { name: "light light" }).click();
  await expect.element(page.getByRole("button", { name: "dark dark" })).toBeVisible();
  expect([root.className, root.style.colorScheme, localStorage.getItem("brevantil-theme")]).toEqual(
    Array(3).fill("dark"),
  );

  localStorage.setItem("brevantil-theme", "system");
  window.dispatchEvent(new StorageEvent("storage", { key: "brevantil-theme" }));
  await expect.element(page.getByRole("button", { name: "system light" })).toBeVisible();
  expect(root.className).toBe("light");
});

const ToolsButton = () => {
  const { isMobile, showTools, setShowTools } = useUI();
  return (
    <button type="button" onClick={() => setShowTools(!showTools)}>
      {isMobile ? "phone" : "wide"}, tools {showTools ? "shown" : "hidden"}
    </button>
  );
};

test("the tools stay as the person left them, until the window becomes or stops being a phone's", async () => {
  await page.viewport(1024, 800);
  await render(<ToolsButton />, { wrapper: UIProvider });
  const button = (name: string) => page.getByRole("button", { name });
  await button("wide, tools hidden").click();
  await page.viewport(769, 800);
  await expect.element(button("wide, tools shown")).toBeVisible();
  await page.viewport(768, 800);
  await button("phone, tools shown").click();
  await expect.element(button("phone, tools hidden")).toBeVisible();
  await page.viewport(1024, 800);
  await expect.element(button("wide, tools hidden")).toBeVisible();
});
