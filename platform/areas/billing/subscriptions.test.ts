/*
 * Runs subscription, billing country and AI credit scenarios against a test platform, through its
 * routes and the client APIs. Most of the state is built by real calls, but paid periods are
 * written straight into the store by buyPro, without a payment. Time is moved forward by faking
 * the clock, so the order of purchases, jumps and reads within a test decides which period is
 * current. The last test feeds altered answers to the parsers instead.
 */
import { demo } from "@platform/core/demo";
import type { Own } from "@platform/core/own";
import { inDays } from "@platform/core/time";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { iaCreditsApi } from "@/billing/credits/iaCreditsApi";
import { billingCountryApi } from "@/billing/pays/billingCountryApi";
import { parseIaEspaceSummary } from "@/billing/records/iaEspaceSummary";
import { parseOfferComparison } from "@/billing/records/offerComparison";
import { subscriptionsApi } from "@/billing/subscriptionsApi";
import { subscribe } from "../workspace/espaceBilling";
import { billingCountryRequests } from "./billingCountry";

/**
 * A million minutes is about 694 days, so the sessions outlast the jumps of a month or more made
 * below.
 */
const start = () => startTestPlatform({ sessionMinutes: 1_000_000 });
/**
 * Jumps add up, since each one counts from the clock as already moved: 31 days twice is 62.
 */
const travelDays = (days: number) => vi.setSystemTime(inDays(days));

/**
 * The bounds are days from the present clock: 0 to 30 is a current period, 30 to 60 a scheduled
 * one.
 */
const buyPro = (own: Own, from: number, to: number) =>
  subscribe(own, "Pro", {
    dateDebut: inDays(from),
    dateExpiration: inDays(to),
    purchase: {
      cycleFacturation: "monthly",
      prixAbonnement: 4.5,
      referencePaiement: "P1",
      montantPaye: 18,
      creditUtilise: 0,
    },
  });

test("a free downgrade is scheduled once, gives no paid plan, and never replaces one", async () => {
  const { signIn, own } = await start();
  const downgrade = (codeAbonnement = "Gratuit") =>
    signIn("hanta").call("POST /compte/abonnements/downgrade", { codeAbonnement, espaceId: demo.epicerie });
  // On the free plan there is nothing to leave, so no next plan is scheduled. An offer that costs
  // something can't be had by this route and is answered with 402.
  expect(await downgrade()).toMatchObject({ codeAbonnement: "Gratuit", abonnementSuivant: null });
  expect(await downgrade("Pro")).toBe("402 paymentRequired");

  const { dateExpiration } = buyPro(own(), 0, 30);
  const scheduled = await downgrade();
  // The paid plan stays current, and the free one applies on the day it expires.
  expect(scheduled).toMatchObject({ codeAbonnement: "Pro", abonnementSuivantDateApplication: dateExpiration });
  // Asking again gives the identical answer, so the first schedule stands.
  expect(await downgrade()).toEqual(scheduled);

  // Day 31 is past the first paid period. Of the two bought next, the second starts in 30 days,
  // and it is this paid, scheduled one that the downgrade may not replace.
  travelDays(31);
  buyPro(own(), 0, 30);
  buyPro(own(), 30, 60);
  expect(await downgrade()).toBe("409 invalidState");
});

test("a stranger gets nothing; a member sees the plan but not its payment, and changes nothing", async () => {
  const { signIn, own } = await start();
  buyPro(own(), 0, 30);
  const espaceId = demo.epicerie;
  const current = `GET /compte/abonnement?groupeAbonnement=brevantil&espaceId=${espaceId}`;
  expect(await signIn("solo", null).call(current)).toBe("403 espaceAccessDenied");
  // Both members see the plan, but only one of them sees the payment reference; for the other it
  // is null, not an error.
  expect((await signIn("tiana").call(current)).abonnement).toMatchObject({ referencePaiement: "P1" });
  expect((await signIn("mamy").call(current)).abonnement).toMatchObject({
    codeAbonnement: "Pro",
    referencePaiement: null,
  });
  expect(await signIn("mamy").call(`GET /compte/abonnements/pays-facturation?espaceId=${espaceId}`)).toBe(
    "403 permissionDenied",
  );

  // One body carries the fields of all three routes, so that the refusal comes from the permission
  // and not from a missing field. The member tried here is the one who may see the payment.
  const body = { espaceId, codeAbonnement: "Gratuit", codePays: "MG", adresseFacturation: "Analakely" };
  for (const [method, route] of [
    ["POST", "preview"],
    ["POST", "downgrade"],
    ["PUT", "pays-facturation"],
  ])
    expect(await signIn("tiana").call(`${method} /compte/abonnements/${route}`, body)).toBe("403 permissionDenied");
});

test("the regional price holds for a verified address, and only for that one", async () => {
  const { become, own } = await start();
  const hanta = become("hanta");
  const ask = (adresseFacturation: string) =>
    billingCountryApi.request(demo.epicerie, { codePays: "mg", adresseFacturation });
  // An empty decision accepts the request. The mere presence of "refuse" turns it down, even with
  // an empty value.
  const decide = (decision: object) =>
    hanta.send(`POST /verifications/pays/${own()(billingCountryRequests).all()[0]?.requestId}`, decision);
  const due = async () =>
    (await subscriptionsApi.preview({ codeAbonnement: "Pro", espaceId: demo.epicerie })).montantDu;

  await ask("Analakely");
  // A request that nobody has decided yet changes nothing: the full 18 is still due.
  expect(await due()).toBe(18);
  await decide({});
  // Asking again for the accepted address keeps the zone, and the amount falls from 18 to 6.
  expect([(await ask("Analakely")).tarif.codeZone, await due()]).toEqual(["LIC", 6]);

  // The earlier acceptance doesn't carry over to another address: once that one is refused, 18 is
  // due again.
  await ask("Ailleurs");
  await decide({ refuse: "", motifRejet: "Adresse introuvable" });
  expect([(await billingCountryApi.status(demo.epicerie)).demande, await due()]).toMatchObject([
    { statut: "rejected", eligible: false, motifDecision: "Adresse introuvable" },
    18,
  ]);
});

test("included AI credits are spent first, renewed each period and lost with the plan; the others stay", async () => {
  const { become, signIn, own } = await start();
  become("hanta");
  const hanta = signIn("hanta", demo.cafe);
  const suggest = () =>
    hanta.call("POST /api/tasmio/cv/suggestions", { cvId: 1, section: "profil", previousSuggestions: [] });
  const read = () => iaCreditsApi.getEspaceSummary(demo.cafe);
  // This call comes a day before the plan, so the totals of the plan's period checked below leave
  // it out.
  await suggest();
  travelDays(1);
  buyPro(own(demo.cafe), 0, 60);
  await suggest();
  await suggest();
  // The next call is meant to fail, so its one logged error is silenced.
  vi.spyOn(console, "error").mockImplementationOnce(() => {});
  await hanta.send("POST /assistant", { state: "down" });
  await suggest();

  // Four calls were made, but two count: the one before the plan and the failed one are left out.
  // The included 100 therefore stand at 98, and the failed call has cost nothing.
  expect(await read()).toMatchObject({
    wallet: { soldeInclus: 98, soldeAchete: 24 },
    parFonctionnalite: [{ module: "tasmio", fonctionnalite: "suggestion", operations: 2, credits: 2 }],
    parUtilisateur: [{ email: "hanta@brevantil.test", credits: 2 }],
    operations: [{ statut: "echouee", creditsDebites: 0 }, { statut: "terminee" }, {}, {}],
  });
  travelDays(31);
  // The first read after the jump may already renew the credits. The second must still find 100
  // included and 24 bought, 124 in all, and not a second allocation.
  await read();
  expect(await read()).toMatchObject({ disponible: 124, parJour: [] });
  // The plan was bought for 60 days and 62 have now passed since, so the renewed 100 expire too.
  // Movements come newest first: the unused 98 went before the new 100 arrived.
  travelDays(31);
  const { wallet, mouvements } = await read();
  expect(wallet).toMatchObject({ soldeInclus: 0, soldeAchete: 24 });
  expect(mouvements.slice(0, 3).map(({ typeMouvement, variation }) => `${typeMouvement} ${variation}`)).toEqual([
    "expiration -100",
    "allocation 100",
    "expiration -98",
  ]);
});

test("a faulty comparison or AI summary is refused at its path", async () => {
  const { become } = await start();
  become("hanta");
  const comparison = await subscriptionsApi.comparison();
  const [module] = comparison.modules;
  // The path tells how deep the check got: a blank code is refused at its field, an unknown one at
  // the whole module, and an extra key at that key.
  for (const [change, path] of [
    [{ plans: {} }, "data"],
    [{ modules: [{ ...module, codeModule: " " }] }, "data.modules[0].codeModule"],
    [{ modules: [{ ...module, codeModule: "paie" }] }, "data.modules[0]"],
    [
      { modules: [{ ...module, fonctionnalites: [{ titre: "a", description: "b", x: 1 }] }] },
      "data.modules[0].fonctionnalites[0].x",
    ],
  ] as const)
    expect(() => parseOfferComparison({ ...comparison, ...change })).toThrow(`invalide à ${path}.`);

  const summary = await iaCreditsApi.getEspaceSummary(demo.cafe);
  // The summary is read more leniently than the comparison: a number sent as text is converted,
  // and an unknown key is dropped.
  expect(parseIaEspaceSummary({ ...summary, disponible: "12", x: 1 })).toEqual({ ...summary, disponible: 12 });
  for (const [change, path] of [
    [{ wallet: { ...summary.wallet, soldeInclus: "" } }, "wallet.soldeInclus"],
    [{ wallet: {}, alerte: 1 }, "alerte"],
    [{ parJour: [{}, 1] }, "parJour.1"],
    [{ operations: [{ statut: "perdue" }] }, "statut"],
    [{ packs: [{ statutValeur: "mesure", prixUsd: 0 }] }, "prixUsd"],
  ] as const)
    expect(() => parseIaEspaceSummary({ ...summary, ...change })).toThrow(`La donnée IA ${path} est invalide.`);
});
