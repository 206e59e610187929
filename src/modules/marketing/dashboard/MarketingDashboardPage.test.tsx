import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import MarketingDashboardPage from "./MarketingDashboardPage";

afterEach(() => void vi.useRealTimers());

const rates = { openRate: 0, clickRate: 0, failureRate: 0 };
const counts = { contacts: 9, unsubscribedContacts: 0, sentEmails: 0, queuedEmails: 0, openEvents: 0, failedEmails: 0 };
const draft = { name: "A", subject: "B", audienceName: null, status: "draft", scheduledAt: null, ...rates };

const figures = (optInContacts: number) =>
  success({
    dashboard: { ...counts, ...rates, optInContacts },
    campaigns: [1, 2].map((campaignId) => ({ ...draft, campaignId, sentCount: 0, totalRecipients: 0 })),
    performance: [],
    activity: [],
  });

test("a tick replaces a slow load, and a failed one keeps the figures under a banner until the next", async () => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const slow = heldAnswer(figures(1));
  const answers = [slow.answer(), figures(2), refusal(500, "internalError"), figures(3)];
  const requests = stubPlatform(() => answers.shift() ?? expect.fail());
  await renderInEspace(<MarketingDashboardPage />);
  await expect.poll(() => requests.length).toBe(1);
  const banner = page.getByText("Actualisation du tableau de bord Marketing impossible");

  vi.advanceTimersByTime(30_000);
  await expect.element(page.getByText("2 autorisés")).toBeVisible();
  slow.release();
  vi.advanceTimersByTime(30_000);
  await expect.element(banner).toBeVisible();
  await expect.element(page.getByText("2 autorisés")).toBeVisible();
  vi.advanceTimersByTime(30_000);
  await expect.element(page.getByText("3 autorisés")).toBeVisible();
  await expect.element(banner).not.toBeInTheDocument();
});

test("one send holds every button, and its refusal is shown", async () => {
  const send = heldAnswer(refusal(409, "invalidState", "Déjà envoyée."));
  stubPlatform(({ method }) => (method === "POST" ? send.answer() : figures(1)));
  await renderInEspace(<MarketingDashboardPage />);

  await page.getByRole("button", { name: "Envoyer" }).first().click();
  await expect.element(page.getByRole("button", { name: "Envoi..." })).toBeDisabled();
  await expect.element(page.getByRole("button", { name: "Envoyer" })).toBeDisabled();
  send.release();
  await expect.element(page.getByText("Déjà envoyée.").first()).toBeVisible();
});
