/*
 * Drives the payment dialog in a browser against a stubbed platform, and reads the body of the
 * POST to see what would be recorded. Opening the dialog returns a function that saves, waits for
 * the dialog to close and gives that body. The tests about midnight must install the fake clock
 * before they open the dialog, so that its first day is already the faked one.
 */
import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, onTestFinished, test, vi } from "vitest";
import { page } from "vitest/browser";
import type { Invoice } from "../records/invoice";
import { PaymentModal } from "./PaymentModal";

const partner = { partnerId: 3, partnerName: "Fara", partnerCompany: null, partnerEmail: null, partnerPhone: null };
/**
 * 120 in total less 45 already paid leaves 75, the amount that the untouched dialog is expected to
 * send.
 */
const amounts = { subtotal: 120, discountTotal: 0, taxTotal: 0, total: 120, paidTotal: 45, remainingAmount: 75 };
const invoice: Invoice = {
  ...partner,
  ...amounts,
  id: 7,
  number: "FAC-7",
  status: "partial",
  currency: "EUR",
  issueDate: "2026-03-01",
  dueDate: null,
  notes: null,
  accountingEntryId: null,
};

const openPayment = async (answer = success(invoice)) => {
  const requests = stubPlatform(() => answer);
  const onClose = vi.fn();
  await renderInEspace(<PaymentModal invoice={invoice} onClose={onClose} />);
  // Waits for onClose before it looks for the request, so it suits only an answer that closes the
  // dialog: a success or a 409.
  return async () => {
    await page.getByRole("button", { name: "Enregistrer le paiement" }).click();
    await expect.poll(() => onClose.mock.calls).toHaveLength(1);
    return requests.find(({ method }) => method === "POST")?.json();
  };
};

/** A minute before midnight in Antananarivo. Returns the way past it. */
const startAtMidnight = () => {
  // Only the date and intervals are faked. Timeouts stay real, so the polling of the assertions
  // goes on.
  const toFake = ["Date", "setInterval", "clearInterval"] as const;
  // Antananarivo is three hours ahead of UTC, so this is 23:59:30 there on 1 March.
  vi.useFakeTimers({ toFake: [...toFake], now: Date.parse("2026-03-01T20:59:30Z") });
  onTestFinished(() => void vi.useRealTimers());
  // Sixty seconds on, it is 00:00:30 on 2 March, and the intervals due by then have run.
  return () => vi.advanceTimersByTime(60_000);
};

test("a payment is in cash, of all that is due, on the workspace’s day, also in a dialog left open overnight", async () => {
  const passMidnight = startAtMidnight();
  const save = await openPayment();
  await expect.element(page.getByLabelText("Reçu le")).toHaveValue("2026-03-01");
  passMidnight();
  await expect.element(page.getByLabelText("Reçu le")).toHaveValue("2026-03-02");
  expect(await save()).toMatchObject({ amount: 75, method: "cash", currency: "EUR", paymentDate: "2026-03-02" });
});

// Either step fixes the day: typing makes the form dirty, sending makes it submitted, even though
// the platform refuses it.
test.for(["typed", "sent"])("a payment that was %s before midnight keeps its day", async (step) => {
  const passMidnight = startAtMidnight();
  await openPayment(refusal(400, "invalidState"));
  if (step === "typed") await page.getByLabelText("Montant reçu").fill("12,50");
  else await page.getByRole("button", { name: "Enregistrer le paiement" }).click();
  // Time may pass midnight only once the refused submission is over, or the test would catch the
  // form halfway.
  await expect.element(page.getByRole("button", { name: "Enregistrer le paiement" })).toBeEnabled();
  passMidnight();
  await page.getByLabelText("Payé par").click();
  await expect.element(page.getByLabelText("Reçu le")).toHaveValue("2026-03-01");
});

test("a part that came by telephone on another day is recorded as such", async () => {
  const save = await openPayment();
  await page.getByLabelText("Montant reçu").fill("12,50");
  await page.getByLabelText("Payé par").click();
  await page.getByRole("option", { name: "Mobile Money" }).click();
  await page.getByLabelText("Reçu le").fill("2025-12-31");
  expect(await save()).toMatchObject({ amount: 12.5, method: "mobile_money", paymentDate: "2025-12-31" });
});

// save resolves only if the 409 closed the dialog, so the message checked last is one that
// outlives it.
test("once a colleague has changed the invoice, the dialog makes way for it", async () => {
  const save = await openPayment(refusal(409, "invalidState"));
  await expect.element(page.getByText("Cette facture a déjà reçu 45,00 €.")).toBeVisible();
  await save();
  await expect.element(page.getByText("Cette facture vient de changer")).toBeVisible();
});
