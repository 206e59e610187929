/*
 * Checks through the profile route when the currency of a workspace stops being changeable. The
 * first test starts without business data and adds one document; the second relies on the demo
 * data of the café.
 */
import { demo } from "@platform/core/demo";
import { platformAreas } from "@platform/platformAreas";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { account } from "../account/area";
import { workspace } from "./area";

/**
 * Account and workspace data stay because the tests need Hanta and her shop; the other areas are
 * emptied so that no demo amount settles the currency beforehand.
 */
const withoutBusinessData = platformAreas.map((area) =>
  area === account || area === workspace ? area : { ...area, demoData: [] },
);

/**
 * Has no lines, so it shows that a document settles the currency even before it holds an amount.
 */
const draft = { partnerId: null, notes: "", lines: [], currency: "EUR", autoSave: true };

test.for([
  ["a quote", "/api/ventes/orders", { ...draft, documentType: "quote", orderDate: "2040-03-01", validUntil: null }],
  ["an invoice", "/api/facturation/invoices", { ...draft, issueDate: "2040-03-01", dueDate: null }],
] as const)("%s settles the currency of its workspace", async ([, path, body]) => {
  const hanta = (await startTestPlatform({ areas: withoutBusinessData })).signIn("hanta");
  const profile = { nom: "Épicerie Hanta", telephone: "+261202210045", lieuPrincipalId: demo.boutique };

  // Succeeds because nothing is recorded yet. After the POST, the same request with the currency
  // changed back is refused.
  expect(await hanta.call("PATCH /espaces", { ...profile, devise: "EUR" })).toMatchObject({ nom: profile.nom });
  await hanta.call(`POST ${path}`, body);
  expect(await hanta.call("PATCH /espaces", { ...profile, devise: "MGA" })).toBe("409 espaceCurrencyInUse");
});

test("Wi-Fi sales settle the currency of a workspace that keeps no books", async () => {
  // Keeps all the demo data, unlike the test above, so the very first change is refused.
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  const profile = { nom: "Café Réseau", telephone: "+261202210045", lieuPrincipalId: demo.salle, devise: "EUR" };
  expect(await hanta.call("PATCH /espaces", profile)).toBe("409 espaceCurrencyInUse");
});
