/*
 * Renders the session and device lists in a browser against a stubbed platform, and judges them by
 * what the page shows and by the requests that reach the stub. Every test sets the stub's answers
 * before it renders, so that the first load already finds them. Two of the stubs read local
 * variables on each request, which lets a test change what the server says midway.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { AuthorizedDevicesSection } from "./AuthorizedDevicesSection";
import { SessionsSection } from "./SessionsSection";

/**
 * One mock serves the whole file: the second test expects no call after the other session is
 * revoked, then exactly one after its own.
 */
const reloadSession = vi.fn(async () => null);

/**
 * Counts as active: no revocation, and an end in 2099. The cast widens revokedAt, so that a copy
 * can later be given a date.
 */
const session = {
  refreshSessionId: "1",
  sessionId: "own",
  userAgent: "Chrome Android",
  expiration: "2099-01-01T00:00:00Z",
  dateCreation: "2026-01-01T00:00:00Z",
  derniereUtilisationAt: null,
  revokedAt: null as string | null,
};

const open = (list: ReactNode = <SessionsSection sessionId="own" />) =>
  renderInEspace(list, { auth: { reloadSession } });

test("a list that could not be read is not told as an empty one, and can be read again", async () => {
  let isUp = false;
  stubPlatform(() => (isUp ? success({ sessions: [] }) : refusal(500, "internalError", "La plateforme est en panne.")));
  await open();
  await expect.element(page.getByText("La plateforme est en panne.")).toBeVisible();
  // Checked once the failure shows, since an empty state that is missing during loading would
  // prove nothing.
  await expect.element(page.getByText("Aucune session", { exact: true })).not.toBeInTheDocument();

  isUp = true;
  await page.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(page.getByText("Aucune session", { exact: true })).toBeVisible();
});

test("another device is signed out of the account, the one in use signs in again", async () => {
  const other = { ...session, refreshSessionId: "2", sessionId: "other", userAgent: "Firefox Windows" };
  const requests = stubPlatform((request) => {
    if (request.method === "GET") return success({ sessions: [session, other] });
    // The first DELETE dates the other session, so the next GET returns it as revoked; the DELETE
    // of the session in use leaves that date alone.
    if (!other.revokedAt) other.revokedAt = "2026-01-02T00:00:00Z";
    return success({ revoked: true });
  });
  await open();
  await page.getByRole("button", { name: "Actions de cette session" }).click();
  await page.getByRole("menuitem", { name: "Révoquer l’appareil" }).click();
  await expect.element(page.getByText("Révoquée", { exact: true })).toBeVisible();
  await expect.element(page.getByText("La session a été révoquée.")).toBeVisible();
  expect(reloadSession).not.toHaveBeenCalled();

  await page.getByRole("button", { name: "Actions de cet appareil" }).click();
  await page.getByRole("menuitem", { name: "Déconnecter cet appareil" }).click();
  await vi.waitFor(() => expect(reloadSession).toHaveBeenCalledOnce());
  // The paths carry refreshSessionId, not sessionId, in the order of the clicks.
  expect(requests.filter(({ method }) => method === "DELETE").map(pathOf)).toEqual([
    "/auth/sessions/2",
    "/auth/sessions/1",
  ]);
});

test.each([680, 785])("where the page has %i pixels, a device can be revoked", async (width) => {
  const device = {
    ...session,
    status: "authorized",
    activeOnServer: false,
    revocationReason: null,
    deviceMetadata: {
      device: { manufacturer: "Samsung", model: "SM-S911B", type: "mobile" },
      browser: { name: "Android WebView", version: "124.0.6367.179" },
      platform: { name: "Android", version: "13" },
      locale: { language: "fr-MG", timeZone: "Indian/Antananarivo" },
    },
  };
  const ended = { ...device, refreshSessionId: "2", sessionId: "other", status: "revoked" };
  stubPlatform(() => success({ devices: [device, ended] }));
  const { container } = await open(
    <div style={{ width }}>
      <AuthorizedDevicesSection sessionId="own" />
    </div>,
  );
  const menu = page.getByRole("button", { name: "Actions de cet appareil" });
  await expect.element(menu).toBeVisible();
  // At a width of 680, the button's right edge may lie at most 680 pixels from the container's
  // left edge; one pushed out by wide columns could still count as visible.
  const end = container.getBoundingClientRect().left + width;
  expect(menu.element().getBoundingClientRect().right).toBeLessThanOrEqual(end);
});
