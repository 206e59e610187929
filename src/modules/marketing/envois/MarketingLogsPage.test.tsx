import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import MarketingLogsPage from "./MarketingLogsPage";

afterEach(() => void vi.useRealTimers());

test("the queue follows the e-mails that leave, by the workspace’s clock, and is read again when one comes back", async () => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval", "Date"], now: new Date("2026-05-06T14:00Z") });
  const email = { emailQueueId: 1, toEmail: "ana@client.test", subject: "", status: "queued", attempts: 0 };
  const queue = [{ ...email, scheduledAt: "06/05/2026 17:00" }];
  stubPlatform(({ url }) => success(url.endsWith("/queue") ? queue : []));
  await renderInEspace(<MarketingLogsPage />);
  await expect.element(page.getByText("6 mai 2026, 17:00")).toBeVisible();

  queue.pop();
  vi.advanceTimersByTime(2000);
  await expect.element(page.getByText("Aucun email en attente")).toBeVisible();

  queue.push({ ...email, scheduledAt: "07/05/2026 09:00" });
  window.dispatchEvent(new Event("focus"));
  await expect.element(page.getByText("7 mai 2026, 09:00")).toBeVisible();
});
