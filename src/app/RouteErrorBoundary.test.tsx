/*
 * Renders RouteErrorBoundary around children that throw, and checks what stands in their place. A
 * plain error gives an alert that lasts until routeKey changes, a PageCodeError gives buttons that
 * depend on navigator.onLine, and a redirect gives a loader plus a call to the registered navigate
 * function.
 */
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { setAppNavigate, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { PageCodeError, redirect } from "@/core/navigation/routes/routeErrors";
import { type NativeBridge, setNativeBridge } from "@/core/shell/nativeBridge";
import { RouteErrorBoundary } from "./RouteErrorBoundary";

const Failing = () => {
  throw new Error("Périmètre Messages invalide.");
};
const Redirecting = () => redirect("/espace/messages/listes-messages");

test("a page that fails leaves an error screen, until the next entry of the history", async () => {
  const report = vi.spyOn(console, "error").mockImplementation(() => {});
  const { rerender } = await render(
    <RouteErrorBoundary routeKey="one">
      <Failing />
    </RouteErrorBoundary>,
  );
  await expect.element(page.getByRole("alert", { name: "Cette page n’a pas pu être ouverte." })).toBeVisible();
  // React may log through console.error as well, so the arguments of all calls are flattened and
  // the message is found whichever call carried it.
  expect(report.mock.calls.flat()).toContain("Chargement de la page impossible");

  // The new key alone clears the error: "two" differs from the "one" kept in the state, so the
  // children are rendered again.
  await rerender(<RouteErrorBoundary routeKey="two">Mes espaces</RouteErrorBoundary>);
  await expect.element(page.getByText("Mes espaces")).toBeVisible();
  report.mockRestore();
});

test.each([
  ["online it offers the reload, as after an update", true, ["Recharger la page", "Réessayer"]],
  ["offline it waits for the connection", false, ["Réessayer"]],
])("a page whose code doesn’t arrive: %s", async (_case, isOnline, buttons) => {
  vi.spyOn(console, "error").mockReturnValue();
  // onLine is a read-only getter, so it is spied on rather than assigned.
  vi.spyOn(navigator, "onLine", "get").mockReturnValue(isOnline);
  const Missing = () => {
    throw new PageCodeError(new TypeError("Failed to fetch dynamically imported module"));
  };
  await render(
    <RouteErrorBoundary routeKey="one">
      <Missing />
    </RouteErrorBoundary>,
  );
  expect(
    page
      .getByRole("button")
      .elements()
      .map(({ textContent }) => textContent),
  ).toEqual(buttons);
  vi.restoreAllMocks();
});

test("a page that asks for another one is replaced by it", async () => {
  const navigate = vi.fn();
  setAppNavigate(navigate);
  setInAppRoutePatterns(["/espace/messages/listes-messages"]);
  // The origin of this address is the applicationOrigin expected in the history entry below.
  setNativeBridge({ location: () => new URL("https://demo.brevantil.test/espace/messages") } as NativeBridge);
  await render(
    <RouteErrorBoundary routeKey="one">
      <Redirecting />
    </RouteErrorBoundary>,
  );
  await expect.element(page.getByRole("status", { name: "Chargement en cours" })).toBeVisible();
  const entry = { replace: true, state: { applicationOrigin: "https://demo.brevantil.test" } };
  expect(navigate).toHaveBeenCalledWith("/espace/messages/listes-messages", entry);
});
