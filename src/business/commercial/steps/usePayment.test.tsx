/*
 * Checks that a payment takes the day on which it is confirmed, not the day on which the page was
 * opened. The clock is set before rendering and moved past midnight between opening the dialog and
 * saving.
 */
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, onTestFinished, test, vi } from "vitest";
import { page } from "vitest/browser";
import type { Invoice } from "../records/invoice";
import { usePayment } from "./usePayment";

const partner = { partnerId: 3, partnerName: "Fara", partnerCompany: null, partnerEmail: null, partnerPhone: null };
const amounts = { subtotal: 100, discountTotal: 0, taxTotal: 0, total: 100, paidTotal: 0, remainingAmount: 100 };
const invoice: Invoice = {
  ...partner,
  ...amounts,
  id: 7,
  number: "FAC-7",
  status: "posted",
  currency: "MGA",
  issueDate: "2026-03-01",
  dueDate: null,
  notes: null,
  accountingEntryId: null,
};

/**
 * Stands for a page that holds the invoice and leaves the dialog to the hook.
 */
const PayButton = () => {
  const { run } = usePayment();
  return (
    <button type="button" onClick={() => run(invoice)}>
      Encaisser
    </button>
  );
};

test("a payment has the day of its confirmation, also on a page that was opened the day before", async () => {
  // In Antananarivo it is one minute to midnight.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.parse("2026-03-01T20:59Z") });
  // Restores the real clock even if the test fails, so that later tests don't run in March 2026.
  onTestFinished(() => void vi.useRealTimers());
  // A reading returns the invoice unchanged, so the comparison with the one shown lets the step go
  // on.
  const requests = stubPlatform(({ method }) => success(method === "GET" ? { invoice, lines: [] } : null));
  await renderInEspace(<PayButton />);
  await page.getByRole("button", { name: "Encaisser" }).click();
  // 21:01 UTC is 00:01 on 2 March in Antananarivo. Only the date is faked, so this moves the clock
  // without running any timer.
  vi.setSystemTime(Date.parse("2026-03-01T21:01Z"));
  await page.getByRole("button", { name: "Enregistrer le paiement" }).click();
  const payments = () => requests.filter(({ method }) => method === "POST");
  await expect.poll(payments).toHaveLength(1);
  expect(await payments()[0]?.json()).toMatchObject({ paymentDate: "2026-03-02" });
});
