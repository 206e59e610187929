/*
 * Mounts components made by `dynamic` in a browser, with a loader that rejects twice before it
 * delivers, and checks what stands on the screen meanwhile. The first piece is retried by clicks,
 * the silent one by `online` events on the window.
 */
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { dynamic } from "./dynamic";

const failTwice = () => {
  vi.spyOn(console, "error").mockReturnValue();
  const lost = new TypeError("Failed to fetch dynamically imported module");
  return vi
    .fn(async () => ({ default: () => <p>Trois notifications</p> }))
    .mockRejectedValueOnce(lost)
    .mockRejectedValueOnce(lost);
};

test("a piece whose code doesn’t arrive fails alone, and can be tried again", async () => {
  const Notifications = dynamic(failTwice());
  await render(
    <>
      <input aria-label="Note" />
      <Notifications />
    </>,
  );
  await page.getByLabelText("Note").fill("Appeler Rasoa");
  await expect.element(page.getByRole("button", { name: "Recharger la page" })).toBeVisible();
  // The mount used up the first rejection and this click meets the second, so the button comes
  // back and only the next click gets the code.
  await page.getByRole("button", { name: "Réessayer" }).click();
  await page.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(page.getByText("Trois notifications")).toBeVisible();
  await expect.element(page.getByLabelText("Note")).toHaveValue("Appeler Rasoa");
});

test("a silent piece shows no failure, and comes with the network", async () => {
  const Notifications = dynamic(failTwice(), { silent: true });
  const { container } = await render(<Notifications />);
  expect(container.textContent).toBe("");
  // One event isn't enough: the second load is rejected too, and `loadCode` ignores a call while
  // another is pending.
  await vi.waitFor(() => {
    window.dispatchEvent(new Event("online"));
    expect(container.textContent).toBe("Trois notifications");
  });
});
