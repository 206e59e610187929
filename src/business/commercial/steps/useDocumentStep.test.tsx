/*
 * Checks both ways in which a step learns that its document has changed: by its own reading
 * beforehand, and by the platform's refusal afterwards. A list of invoices pays what each row
 * shows, while the test lowers the stored invoice behind its back.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { facturationApi } from "../facturationApi";
import type { Invoice } from "../records/invoice";
import { fullPayment } from "./fullPayment";
import { useDocumentStep } from "./useDocumentStep";

/**
 * Pays from the row that was clicked, so an outdated row would send an outdated amount.
 */
const payAll = (invoice: Invoice) => facturationApi.pay(invoice, fullPayment(invoice, "2026-03-01"), "");

const List = () => {
  const { data = [] } = useEspaceQuery(["facturation", "factures"], () => facturationApi.invoices());
  const { run } = useDocumentStep("facturation", payAll, { invalidates: [["facturation"]] });
  return data.map((invoice) => (
    <button key={invoice.id} type="button" onClick={() => run(invoice)}>
      Encaisser {invoice.remainingAmount}
    </button>
  ));
};

const pay = (amount: number) => page.getByRole("button", { name: `Encaisser ${amount}` }).click();

test("a document that a colleague has changed is shown first, also when the platform is the one to notice", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const stored = { id: 7, status: "posted", currency: "MGA", paidTotal: 0, total: 820, remainingAmount: 820 };
  // Changes both fields together: the button shows remainingAmount, but fullPayment computes from
  // total and paidTotal.
  const change = (total: number) => Object.assign(stored, { total, remainingAmount: total });
  const payments: unknown[] = [];
  stubPlatform(async (request) => {
    // The reading of one invoice wraps it with its lines, while the list gives bare rows. The step
    // compares only the fields that both have.
    if (request.method === "GET")
      return success(pathOf(request).endsWith("/invoices/7") ? { invoice: stored, lines: [] } : [stored]);
    const { amount } = await request.json();
    payments.push(amount);
    // Lowered again between the reading and the payment.
    if (payments.length === 1) change(300);
    return amount > stored.remainingAmount ? refusal(400, "invalidPayload", "Le paiement dépasse.") : success(stored);
  });
  await renderInEspace(<List />);
  await expect.element(page.getByRole("button", { name: "Encaisser 820" })).toBeVisible();

  // The row still shows 820 while 410 is stored, so the step stops at its own reading and no
  // payment is sent.
  change(410);
  await pay(820);
  await expect.element(page.getByText("Ce document vient de changer.")).toBeVisible();
  expect(payments).toEqual([]);
  // The reading agrees on 410, but the stub then lowers the invoice to 300 and refuses. The
  // refresh after that refusal is what brings up the button for 300.
  await pay(410);
  await expect.element(page.getByText("Le paiement dépasse.")).toBeVisible();
  await pay(300);
  await expect.poll(() => payments).toEqual([410, 300]);
});
