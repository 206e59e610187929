import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { navigationProgressStartEvent } from "@/core/navigation/applicationNavigation";
import NavigationSnapshot from "./NavigationSnapshot";

const leaveFor = (url: string) => {
  const detail = { url, navigationType: "push", showImmediately: true } as const;
  window.dispatchEvent(new CustomEvent(navigationProgressStartEvent, { detail }));
};

test("the page that is left stays on the screen, still and out of reach, until the address changes", async () => {
  await render(
    <>
      <main data-page-root>Mes espaces</main>
      <NavigationSnapshot />
    </>,
    { wrapper: MemoryRouter },
  );
  const progress = page.getByRole("status", { name: "Chargement de la page suivante" });
  const main = document.querySelector("main");

  leaveFor(window.location.href);
  expect(progress.query()).toBeNull();

  leaveFor("https://demo.brevantil.test/espace");
  await expect.element(progress).toBeVisible();
  expect(document.querySelector("[data-navigation-snapshot]")).toHaveTextContent("Mes espaces");
  expect(main?.inert).toBe(true);

  window.dispatchEvent(new HashChangeEvent("hashchange"));
  await vi.waitFor(() => expect(document.querySelector("[data-navigation-snapshot]")).toBeNull());
  expect([main?.inert, document.body.style.overflow]).toEqual([false, ""]);
});
