/*
 * Renders the payment page with a stubbed checkout and follows it down the free path, the wait for
 * memberships and the minimum amount. The purchase rule is mocked to true so that the form can be
 * reached, while navigation keeps its real code behind spies unless a test replaces it.
 */
import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { StrictMode } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { paymentsApi } from "../../paymentsApi";
import type { Checkout } from "../../records/checkout";
import PaiementPage from "./PaiementPage";

vi.mock("@/core/navigation/applicationNavigation", { spy: true });
vi.mock("../arePurchasesAllowed", () => ({ arePurchasesAllowed: () => true }));
afterEach(() => void vi.restoreAllMocks().clearAllMocks());

const url = "/paiement?sku=a&docid=b&exbo=1&ts=1&sig=c&return=/espace/facturation-credits";

/**
 * `total` repeats `montant` because the form throws when they differ. Zero leads to the free path,
 * 1 to the form.
 */
const stubCheckout = (montant: number) => {
  const paymentBreakdown = { originalPrice: 1, creditUtilise: 0, amountDue: 1, promoCode: null, total: montant };
  const checkout = { espaceId: 1, montant, checkoutToken: "t", checkoutItem: { kind: "credit" }, paymentBreakdown };
  vi.spyOn(paymentsApi, "checkout").mockResolvedValue(checkout as Checkout);
};

test("with effects run twice, a free checkout is finalised once and the page leaves once", async () => {
  stubCheckout(0);
  // Keeps the test page from really navigating away; the call is still recorded.
  vi.mocked(replaceApplicationRoute).mockImplementation(() => {});
  const requests = stubPlatform(() =>
    success({ status: "completed", referenceTransaction: "a", codeProduit: "ia25", typeProduit: "credit" }),
  );
  const dispatch = vi.spyOn(window, "dispatchEvent");
  await renderInEspace(
    <StrictMode>
      <PaiementPage />
    </StrictMode>,
    { url },
  );

  await expect.poll(() => replaceApplicationRoute).toHaveBeenCalledOnce();
  // StrictMode runs mount effects twice, so a second finalisation would show up here as a second
  // path.
  expect(requests.map(pathOf)).toEqual(["/paiements/checkouts/zero/finalize"]);
  expect(dispatch.mock.calls.map(([{ type }]) => type)).toEqual(
    ["credits", "subscription", "modules", "payments"].map((subject) => `${subject}:changed`),
  );
});

// The return path lies under /espace and no membership is known yet, so the destination is null
// and the loading bubble must outlast the checkout's own request.
test("the page waits for the memberships that name its way back", async () => {
  stubCheckout(1);
  const espaceActive = { espaces: [], selectionStatus: "loading" as const };
  const screen = await renderInEspace(<PaiementPage />, { url, espaceActive });
  // Without this wait, the bubble could be that of the checkout still loading.
  await expect.poll(() => screen.queryClient.isFetching()).toBe(0);
  await expect.element(screen.getByRole("status", { name: "Préparation du paiement" })).toBeVisible();
});

// 300 is itself accepted, as the form compares with `>=`.
test.each([
  [299, true],
  [300, false],
])("a quote of %s MGA is below the minimum: %s", async (amount, isBelow) => {
  stubCheckout(1);
  vi.spyOn(paymentsApi, "quote").mockResolvedValue({ amount, checkoutToken: "u" });
  const screen = await renderInEspace(<PaiementPage />, { url });
  const pay = screen.getByRole("button", { name: `Payer ${amount} MGA` });
  await expect.poll(() => pay.query()?.hasAttribute("disabled")).toBe(isBelow);
  expect(screen.getByText("Le montant minimum accepté est de 300 MGA.").elements()).toHaveLength(isBelow ? 1 : 0);
});
