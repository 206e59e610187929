import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { pathOf, refusal, stubPlatform, success } from "@/core/api/platformStub";
import { stubBridge } from "@/core/session/stubBridge";
import { ToastHost } from "@/ui/toasts/ToastHost";
import { SessionsSection } from "./SessionsSection";

const { retry } = vi.hoisted(() => ({ retry: vi.fn(async () => null) }));
vi.mock("@/core/session/contextAuthentification", () => ({ useAuth: () => ({ retry }) }));
vi.mock("@/core/workspace/contextAccessControl", () => ({ useAccessControl: () => ({ canAccessHref: () => true }) }));

const session = {
  refreshSessionId: "1",
  sessionId: "own",
  userAgent: "Chrome Android",
  expiration: "2099-01-01T00:00:00Z",
  dateCreation: "2026-01-01T00:00:00Z",
  derniereUtilisationAt: null,
  revokedAt: null as string | null,
};

beforeEach(() => {
  stubBridge();
});

const open = () =>
  render(
    <MemoryRouter>
      <QueryClientProvider client={new QueryClient()}>
        <SessionsSection sessionId="own" />
        <ToastHost autoClose={false} />
      </QueryClientProvider>
    </MemoryRouter>,
  );

test("a list that could not be read is not told as an empty one, and can be read again", async () => {
  let isUp = false;
  stubPlatform(() => (isUp ? success({ sessions: [] }) : refusal(500, "internalError", "La plateforme est en panne.")));
  await open();
  await expect.element(page.getByText("La plateforme est en panne.")).toBeVisible();
  await expect.element(page.getByText("Aucune session", { exact: true })).not.toBeInTheDocument();

  isUp = true;
  await page.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(page.getByText("Aucune session", { exact: true })).toBeVisible();
});

test("another device is signed out of the account, the one in use signs in again", async () => {
  const other = { ...session, refreshSessionId: "2", sessionId: "other", userAgent: "Firefox Windows" };
  const requests = stubPlatform((request) => {
    if (request.method === "GET") return success({ sessions: [session, other] });
    if (!other.revokedAt) other.revokedAt = "2026-01-02T00:00:00Z";
    return success({ revoked: true });
  });
  await open();
  await page.getByRole("button", { name: "Actions de cette session" }).click();
  await page.getByRole("menuitem", { name: "Révoquer l’appareil" }).click();
  await expect.element(page.getByText("Révoquée")).toBeVisible();
  await expect.element(page.getByText("La session a été révoquée.")).toBeVisible();
  expect(retry).not.toHaveBeenCalled();

  await page.getByRole("button", { name: "Actions de cet appareil" }).click();
  await page.getByRole("menuitem", { name: "Déconnecter cet appareil" }).click();
  await vi.waitFor(() => expect(retry).toHaveBeenCalledOnce());
  expect(requests.filter(({ method }) => method === "DELETE").map(pathOf)).toEqual([
    "/auth/sessions/2",
    "/auth/sessions/1",
  ]);
});
