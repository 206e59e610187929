/*
 * Checks the public list of recruiting companies from a device that is not signed in, while the
 * offers are changed directly in the store.
 */
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { offers } from "./offers";

test("a company recruits, with one of its offers, as long as one is published and not expired", async () => {
  const { openDevice, own } = await startTestPlatform();
  const companies = () => openDevice().call("GET /api/rh/recruitment/recruiting-companies");
  // Added after the demo’s offer, so this is the one that the list must name.
  const { id } = own()(offers).add({ title: "Livreur", slug: "livreur", status: "published", expiresAt: null });
  expect(await companies()).toEqual([
    { offerId: id, offerSlug: "livreur", companyName: "Épicerie Hanta", companyLogoUrl: expect.any(String) },
  ]);

  // The new offer closes by its date alone and the others by their status, which tests both
  // conditions at once.
  for (const offer of own()(offers).all())
    own()(offers).change(
      offer.id,
      offer.id === id ? { expiresAt: "2020-01-01T00:00:00.000Z" } : { status: "suspended" },
    );
  expect(await companies()).toEqual([]);
});
