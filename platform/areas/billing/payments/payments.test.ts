/*
 * Tests purchases of plans and credits from the link to the activation, mostly through the
 * application's own client against a running platform. `start` offers the steps as small functions
 * that the tests chain: a link, its opening, a quote with its initialisation, and an answer posted
 * to the payment form. Most tests call the activation directly, so they decide when a paid payment
 * takes effect. Time is moved by setting the clock, so links, payments and plans expire without
 * waiting.
 */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { demo } from "@platform/core/demo";
import { type PlatformSettings, startPlatform } from "@platform/core/server";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { io } from "socket.io-client";
import { expect, onTestFinished, test, vi } from "vitest";
import { paymentsApi } from "@/billing/paymentsApi";
import type { Checkout } from "@/billing/records/checkout";
import type { BillingCycle } from "@/billing/records/subscription";
import { abonnements, creditEntriesOf, subscriptionOf } from "../../workspace/espaceBilling";
import { activatePayment, payments } from "./payments";

/**
 * Starts from the current clock, so calls add up.
 */
const travel = (minutes: number) => vi.setSystemTime(Date.now() + minutes * 60_000);
const day = 24 * 60;

/** Hanta buys for the Épicerie, which has four members, through the application's own client. */
const start = async (settings?: Partial<PlatformSettings>) => {
  // A session of a thousand days outlasts the longest test, which travels 10 + 364 + 2 + 30 = 406
  // days.
  const platform = await startTestPlatform({ sessionMinutes: 1000 * day, ...settings });
  const hanta = platform.become("hanta");
  vi.stubEnv("NEXT_PUBLIC_PAPI_FORM_ORIGIN", platform.url);

  const linkTo = async (codeAbonnement: string, cycleFacturation?: BillingCycle) => {
    const { url } = await paymentsApi.createCheckoutLink({ codeAbonnement, cycleFacturation, espaceId: demo.epicerie });
    // The link's `url` is a bare path, which `URL` can't parse without a base.
    return new URL(url, platform.url).searchParams;
  };
  const open = (link: URLSearchParams, promoCode = "") =>
    paymentsApi.checkout(new URLSearchParams([...link, ["promoCode", promoCode]]));
  const initialize = async (checkout: Checkout) => {
    // The checkout's own token holds no amount, so the payment is opened with the token of the
    // quote.
    const { checkoutToken, amount } = await paymentsApi.quote(checkout);
    const payment = await paymentsApi.initialize({ checkoutToken, initializationId: "a", provider: "MVOLA" });
    return {
      ...payment,
      amount,
      // Sends the amount of this very quote: an answer from an earlier quote carries the earlier
      // amount.
      answer: (outcome: string) =>
        fetch(payment.paymentLink, { method: "POST", body: new URLSearchParams({ outcome, amount: `${amount}` }) }),
      read: () => paymentsApi.tracking(payment.referencePaiement, payment.trackingToken),
    };
  };
  // Takes every payment, whatever its status, so the tests can show that one under review or
  // already activated adds nothing.
  const activateAll = () => {
    for (const { paymentId } of platform.own()(payments).all()) activatePayment(platform, paymentId);
  };
  const pay = async (checkout: Checkout) => {
    await (await initialize(checkout)).answer("paid");
    activateAll();
  };
  // The last entry holds the balance; without an entry it's 0. When no wallet is named, the
  // balance is the one that document credits go to.
  const balance = (wallet?: "ia") => creditEntriesOf(platform.own(), wallet).at(-1)?.soldeApresCredits ?? 0;
  return { ...platform, hanta, linkTo, open, initialize, activateAll, pay, balance };
};

test("a changed or expired link is refused, and so is a member who may not buy", async () => {
  const { linkTo, open, signIn } = await start();
  const link = await linkTo("ia25");
  // Each value is tried alone on a copy of the link. All but `sig` keep the old signature, which
  // then no longer fits.
  const changes = { sku: "ia500.monthly", docid: "2.x", exbo: "0", ts: "9999999999", sig: "x" };
  for (const [name, value] of Object.entries(changes)) {
    const changed = new URLSearchParams(link);
    changed.set(name, value);
    await expect(open(changed), name).rejects.toThrow("Ce lien de paiement est invalide.");
  }

  // The token is Hanta's, who may buy, so the last refusal in the loop shows that the right is
  // tested on the caller.
  const { checkoutToken } = await open(link);
  const offer = { codeAbonnement: "ia25", espaceId: demo.epicerie };
  for (const [login, refusal] of [
    ["mamy", "403 permissionDenied"],
    ["solo", "403 espaceAccessDenied"],
  ] as const) {
    const { call } = signIn(login);
    expect(await call("POST /paiements/checkout-link", offer)).toBe(refusal);
    expect(await call(`GET /paiements/checkout?${link}`)).toBe(refusal);
    expect(await call("POST /paiements/papi/devis", { checkoutToken })).toBe(refusal);
  }
  await expect(linkTo("Gratuit")).rejects.toThrow("Cette offre ne demande aucun paiement.");
  const quoted = await paymentsApi.quote({ checkoutToken, montant: 1.25 });
  await expect(paymentsApi.quote({ ...quoted, montant: 1.25 })).rejects.toThrow("déjà calculé");

  // One minute more than a link is valid.
  travel(61);
  await expect(open(link)).rejects.toThrow("Ce lien de paiement a expiré.");
});

test("a link has one payment, at the price last shown, and is credited once", async () => {
  const { linkTo, open, initialize, activateAll, balance } = await start();
  const link = await linkTo("cvCredit");
  const before = balance();
  const first = await initialize(await open(link));
  const reduced = await open(link, "BIENVENUE");
  const second = await initialize(reduced);
  // The full price of 0.69 gives 3070.5, the reduced one of 0.55 gives 2447.5, and both are
  // rounded up.
  expect([first.amount, second.amount]).toEqual([3071, 2448]);
  // One order keeps one payment: the reference stays, and so does the token derived from it, while
  // the amount changes.
  expect(second).toMatchObject({ referencePaiement: first.referencePaiement, trackingToken: first.trackingToken });

  // This answer carries 3071 while the payment now asks for 2448, so it doesn't count.
  await first.answer("paid");
  expect(await first.read()).toMatchObject({ status: "pending" });
  // Once paid, neither a repeated answer nor a late cancellation changes the payment.
  for (const outcome of ["paid", "paid", "cancelled"]) await second.answer(outcome);
  expect(await first.read()).toMatchObject({ status: "paid", provisioned: false });
  activateAll();
  // Run a second time because a double credit would show in the balance below.
  activateAll();
  expect(await initialize(reduced)).toMatchObject({ status: "paid", amount: 2448 });
  await expect(open(link)).rejects.toThrow("Cette commande est déjà réglée.");
  expect(balance()).toBe(before + 1);
});

test("a payment that was refused or has expired gives way to a new one; one under review doesn’t", async () => {
  const { linkTo, open, initialize, activateAll, balance } = await start();
  const checkout = await open(await linkTo("ia25"));
  const refused = await initialize(checkout);
  await refused.answer("failed");
  const forgotten = await initialize(checkout);
  // Long enough for the payment to expire, but not the checkout token, which is used again below.
  travel(31);
  await forgotten.answer("paid");
  expect(await forgotten.read()).toMatchObject({ status: "expired" });
  const reviewed = await initialize(checkout);
  await reviewed.answer("review");
  expect((await initialize(checkout)).referencePaiement).toBe(reviewed.referencePaiement);
  activateAll();
  expect(balance("ia")).toBe(0);

  await reviewed.answer("paid");
  activateAll();
  expect(balance("ia")).toBe(25);
});

test("while a payment of the plan is under review the plan can’t be bought again, but credits can", async () => {
  const { linkTo, open, initialize, activateAll } = await start();
  // Both are opened before the review starts, so the refusal is shown for a new link and for a
  // checkout that was already open.
  const [checkout, other] = [await open(await linkTo("Pro", "annual")), await open(await linkTo("Pro", "annual"))];
  const reviewed = await initialize(checkout);
  await reviewed.answer("review");
  const refusal = "Un paiement de votre abonnement est en cours de contrôle. Attendez son résultat.";
  await expect(linkTo("Pro", "annual")).rejects.toThrow(refusal);
  await expect(initialize(other)).rejects.toThrow(refusal);
  await initialize(await open(await linkTo("ia25")));

  await reviewed.answer("paid");
  activateAll();
  // Still within the 365 days just bought: with the review over, a further year can be ordered.
  travel(300 * day);
  await initialize(await open(await linkTo("Pro", "annual")));
});

test("only the last opened payment of the plan can be answered, so that the plan isn’t paid for twice", async () => {
  const { linkTo, open, initialize } = await start();
  const [left, credits, last] = [
    await initialize(await open(await linkTo("Pro", "annual"))),
    await initialize(await open(await linkTo("ia25"))),
    await initialize(await open(await linkTo("Pro", "annual"))),
  ];
  await last.answer("review");
  // `left` gave way to the later payment of the plan. `credits` was opened between the two and
  // stays valid, as it doesn't pay for the plan.
  for (const payment of [left, credits, last]) await payment.answer("paid");
  expect(await left.read()).toMatchObject({ status: "cancelled" });
  for (const payment of [credits, last]) expect(await payment.read()).toMatchObject({ status: "paid" });
});

test("a promotion makes an order free once, and nothing else does", async () => {
  const { linkTo, open, balance } = await start();
  const [link, otherLink] = [await linkTo("ia100"), await linkTo("ia100")];
  await expect(open(link, "FAUX")).rejects.toThrow("Ce code promo n’existe pas.");
  await expect(paymentsApi.finalizeFreeCheckout((await open(link)).checkoutToken)).rejects.toThrow("doit être réglée");

  const [free, otherFree] = [await open(link, "OFFERT"), await open(otherLink, "OFFERT")];
  await paymentsApi.finalizeFreeCheckout(free.checkoutToken);
  // Opened without the code, the settled order still answers with its free price. Finalising it
  // again adds nothing: the balance ends at 100, not 200.
  await paymentsApi.finalizeFreeCheckout((await open(link)).checkoutToken);
  // This checkout was priced before the code was spent, so the refusal has to come when it's
  // finalised.
  await expect(paymentsApi.finalizeFreeCheckout(otherFree.checkoutToken)).rejects.toThrow("déjà utilisé");
  expect(balance("ia")).toBe(100);
});

test("an unpaid payment is cancelled when its promotion moves to another order, or its order becomes free", async () => {
  const { linkTo, open, initialize, activateAll, balance } = await start();
  const abandoned = await initialize(await open(await linkTo("ia500"), "BIENVENUE"));
  const link = await linkTo("ia25");
  // Takes the promotion over from the first order, whose payment is thereby cancelled.
  const replaced = await initialize(await open(link, "BIENVENUE"));
  // The same order becomes free, which cancels the payment `replaced` that was open for it.
  await paymentsApi.finalizeFreeCheckout((await open(link, "OFFERT")).checkoutToken);
  for (const payment of [abandoned, replaced]) {
    await payment.answer("paid");
    expect(await payment.read()).toMatchObject({ status: "cancelled" });
  }
  activateAll();
  // The 25 credits come from the free order; neither cancelled payment adds any.
  expect(balance("ia")).toBe(25);
});

test.for(["annual", "monthly"] as const)(
  "the rest of a month isn’t taken off an upgrade once another %s order is paid",
  async (cycle) => {
    const { linkTo, open, initialize, pay } = await start();
    await pay(await open(await linkTo("Pro")));
    // Priced with the unused days of the month taken off. The next paid order changes the
    // subscription, so this price no longer holds, neither for the open payment nor for the
    // checkout.
    const upgrade = await open(await linkTo("Pro", "annual"));
    const opened = await initialize(upgrade);
    await pay(await open(await linkTo("Pro", cycle)));
    expect(await opened.read()).toMatchObject({ status: "cancelled" });
    await expect(initialize(upgrade)).rejects.toThrow("Votre abonnement a changé entre-temps.");
  },
);

test("a plan that was chosen on two devices is paid for on one of them", async () => {
  const { linkTo, open, initialize, activateAll } = await start();
  const [phone, computer] = [await open(await linkTo("Pro")), await open(await linkTo("Pro"))];
  await (await initialize(phone)).answer("paid");
  // Refused even before the activation: a paid plan counts from the moment it's paid.
  await expect(initialize(computer)).rejects.toThrow("Votre abonnement a changé entre-temps.");
  activateAll();
  await expect(initialize(computer)).rejects.toThrow("Votre abonnement a changé entre-temps.");
});

test("only the tracking token follows a payment, and its connection hears nothing else", async () => {
  const { linkTo, open, initialize, url, realtime } = await start();
  const payment = await initialize(await open(await linkTo("ia25")));
  // Its token is genuine but signed over another reference, so it mustn't open the first payment.
  const other = await initialize(await open(await linkTo("ia25")));
  const connect = (paymentTrackingToken: string) => {
    const auth = { paymentReference: payment.referencePaiement, paymentTrackingToken };
    const socket = io(url, { transports: ["websocket"], auth, forceNew: true, reconnection: false });
    onTestFinished(() => void socket.disconnect());
    return socket;
  };
  expect(await paymentsApi.tracking(payment.referencePaiement, other.trackingToken)).toEqual({ status: "notFound" });
  expect(await nextEvent(connect(other.trackingToken), "connect_error")).toMatchObject({ message: "forbidden" });

  const socket = connect(payment.trackingToken);
  await nextEvent(socket, "connect");
  // Resolves with the first event, whatever its name. The message to everyone and the one about
  // the other payment are sent earlier, so they would be caught here if this connection heard
  // them.
  const heard = new Promise((resolve) => socket.onAny((...event) => resolve(event)));
  realtime.toEveryone("module:availabilityChanged");
  await other.answer("failed");
  await payment.answer("cancelled");
  expect(await heard).toEqual(["papi:payment:updated", await payment.read()]);
});

test("a purchase that was paid just before a restart is activated after it", async () => {
  const folder = mkdtempSync(join(tmpdir(), "payments-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const dataFile = join(folder, "platform.sqlite");
  const { linkTo, open, initialize, own } = await start({ dataFile });
  await initialize(await open(await linkTo("ia25")));
  // Written straight to the store, which leaves the payment paid but not activated, as a stop
  // between the two steps would. It has the id 1 because the data file is new.
  own()(payments).change(1, { status: "paid" });

  // The start itself must activate the payment, as this test doesn't call `activatePayment`.
  const restarted = await startPlatform({ port: 0, dataFile });
  onTestFinished(restarted.close);
  expect(restarted.store.acrossEspaces(payments).get(1)).toMatchObject({ provisioned: true });
});

test("Pro is bought, upgraded for what is left of its month, renewed, and ends on Gratuit", async () => {
  const { linkTo, open, pay, own, hanta } = await start();
  const monthly = await open(await linkTo("Pro", "monthly"));
  // Four members at 4.5 USD.
  expect(monthly.montant).toBe(18);
  await pay(monthly);
  expect(await hanta.call("GET /espaces/utilisateurs-factures")).toMatchObject({ montantMensuelUSD: 18 });
  expect(await hanta.call("GET /espaces/abonnement")).not.toHaveProperty("purchase");

  travel(10 * day);
  const annual = await open(await linkTo("Pro", "annual"));
  // A year costs 4 × 43.2 = 172.8. After 10 of 30 days, 20 are left, worth 18 × 20 / 30 = 12, so
  // 160.8 is due.
  expect(annual.paymentBreakdown).toMatchObject({ originalPrice: 172.8, creditUtilise: 12, total: 160.8 });
  await pay(annual);
  // Bought ahead, this month waits for the end of the year, and no other plan can be bought
  // meanwhile.
  await pay(await open(await linkTo("Pro", "monthly")));
  await expect(linkTo("Pro", "annual")).rejects.toThrow("Un plan déjà payé est programmé");

  // Days count from the row before. After 364 the year still runs, 2 more pass its end and the
  // scheduled month is current, and 30 more leave the free plan.
  for (const [days, code, validiteJours] of [
    [364, "Pro", 365],
    [2, "Pro", 30],
    [30, "Gratuit", 30],
  ] as const) {
    travel(days * day);
    expect(subscriptionOf(own())).toMatchObject({ codeAbonnement: code, validiteJours });
  }
});

test("two orders for the same plan give two periods, one after the other", async () => {
  const { linkTo, open, pay, own } = await start();
  // By now the next day has begun in the workspace.
  vi.setSystemTime(new Date().setUTCHours(24 + 22));
  await pay(await open(await linkTo("Pro")));
  const next = await open(await linkTo("Pro"));
  await pay(next);
  const [first, second] = own()(abonnements).where({ codeAbonnement: "Pro" });
  // This zone is three hours ahead of UTC. At 22:00 UTC its next day has begun, so a date taken in
  // UTC wouldn't match.
  const localDay = new Intl.DateTimeFormat("fr", { dateStyle: "medium", timeZone: "Indian/Antananarivo" });
  expect(next.resumeAbonnement).toContain(`à partir du ${localDay.format(new Date(first?.dateExpiration ?? ""))}.`);
  // The second period starts at the very moment the first one ends, without a gap or an overlap.
  expect(second?.dateDebut).toBe(first?.dateExpiration);
  expect(subscriptionOf(own())).toEqual(first);
});
