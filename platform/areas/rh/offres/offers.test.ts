/*
 * Follows offers through the client of the screens and through the one that candidates use, so
 * that each change is seen from both sides. One long test takes an offer through its whole life;
 * the others cover refused posters, an unknown country and the list of recruiting companies. Where
 * the routes would refuse a state that a test needs, the store is changed directly.
 */
import { espaces } from "@platform/core/accounts";
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import type { RhOfferInput } from "@/modules/rh/records/offer";
import { recruitmentApi, rhApi } from "@/modules/rh/rhApi";
import { offers } from "./offers";
import { newOffer } from "./offers.demo";

/**
 * The title has a middle dot, a dash and accents to put the making of the slug to the test.
 */
const driver: RhOfferInput = { ...newOffer, title: "Livreur·se — à vélo", description: "Livrer le centre-ville." };

/** The header of a PNG, with zeros up to the wanted length. */
const png = (width: number, height: number, length = 100) => {
  // In a PNG the width and height are big-endian numbers at bytes 16 and 20. That is enough to
  // read a size, so no real picture is needed.
  const content = Buffer.alloc(length);
  content.write("\x89PNG\r\n", "latin1");
  content.writeUInt32BE(width, 16);
  content.writeUInt32BE(height, 20);
  return new File([content], "affiche.png", { type: "image/png" });
};

test("an offer goes from draft to closed, and candidates keep seeing the company that first published it", async () => {
  const { become, store, own } = await startTestPlatform();
  become("hanta");
  // 8000 × 5000 is exactly 40 million pixels, the largest that is accepted. The missing type of
  // employment makes the next step fail.
  const { id } = await rhApi.createOffer({ ...driver, employmentType: null }, png(8000, 5000), crypto.randomUUID());
  await expect(rhApi.moveOffer(id, "published")).rejects.toThrow("Précisez le type d’emploi");
  await expect(recruitmentApi.offer(id)).rejects.toThrow("ne reçoit plus de candidatures");

  // Null sends no file, and the poster is still there further down: an update without one keeps
  // it.
  await rhApi.updateOffer(id, driver, null);
  await rhApi.moveOffer(id, "published");
  // The workspace is renamed after the publication, yet the offer must keep the name that it was
  // published under.
  store(espaces).change(demo.epicerie, { nom: "Épicerie du Lac" });
  expect(await rhApi.offer(id)).toMatchObject({
    companyName: "Épicerie Hanta",
    slug: "livreur-se-à-vélo",
    poster: { width: 8000, height: 5000 },
    expired: false,
  });
  expect(await recruitmentApi.offer(id)).toEqual({ id, title: driver.title, companyName: "Épicerie Hanta" });
  // The offer is published at this point, so editing has to wait until it is suspended.
  await expect(rhApi.updateOffer(id, driver, null)).rejects.toThrow("brouillon ou suspendue");

  await rhApi.moveOffer(id, "suspended");
  await expect(recruitmentApi.offer(id)).rejects.toThrow("ne reçoit plus de candidatures");
  const expiresAt = "2020-01-01T00:00:00.000Z";
  const custom = { companySource: "custom", companyName: "Vanille du Nord" } as const;
  // While the offer is suspended even its company may change, from the workspace to one typed by
  // hand, which has no logo.
  await rhApi.updateOffer(id, { ...driver, ...custom, expiresAt, removePoster: true }, null);
  await expect(rhApi.moveOffer(id, "published")).rejects.toMatchObject({
    fieldErrors: { expiresAt: [expect.any(String)] },
  });
  // The route has just refused to publish an expired offer, so the store is set directly. This
  // stands for an offer whose date passes while it is published.
  own()(offers).change(id, { status: "published" });
  expect(await rhApi.offer(id)).toMatchObject({ ...custom, companyLogoUrl: null, poster: null, expired: true });
  await expect(recruitmentApi.offer(id)).rejects.toThrow("ne reçoit plus de candidatures");

  // Closing is final: the move back to published is not among those allowed.
  await rhApi.moveOffer(id, "closed");
  await expect(rhApi.moveOffer(id, "published")).rejects.toThrow("ne permet pas ce changement");
});

// The first two go just over a limit: 10 × 1024² + 1 = 10,485,761 bytes, and 8000 × 5001 =
// 40,008,000 pixels. The third has the name and type of a PNG but other content.
test.each([
  ["over 10 MB", png(10, 10, 10 * 1024 ** 2 + 1), "10 Mo maximum"],
  ["over 40 million pixels", png(8000, 5001), "40 millions de pixels"],
  ["that is no picture", new File(["<svg/>"], "affiche.png", { type: "image/png" }), "JPEG, PNG ou WebP"],
])("a poster %s is refused, and the offer with it", async (_name, poster, sentence) => {
  const { become, own } = await startTestPlatform();
  become("hanta");
  // Counted beforehand, because the demo already has offers of its own.
  const before = own()(offers).all().length;
  await expect(rhApi.createOffer(driver, poster, crypto.randomUUID())).rejects.toThrow(sentence);
  expect(own()(offers).all()).toHaveLength(before);
});

test("an offer in a country without a name is refused, or no page could show it", async () => {
  const { become } = await startTestPlatform();
  become("hanta");
  // “QQ” has the form of a country code, so a check of two capital letters alone would let it
  // through.
  await expect(rhApi.createOffer({ ...driver, countryCode: "QQ" }, null, crypto.randomUUID())).rejects.toMatchObject({
    fieldErrors: { countryCode: [expect.any(String)] },
  });
});

test("a company recruits, with its latest offer, as long as one is published", async () => {
  const { become, openDevice, own } = await startTestPlatform();
  become("hanta");
  const companies = () => openDevice().call("GET /api/rh/recruitment/recruiting-companies");
  const open = own()(offers).find({ status: "published" }) ?? expect.unreachable("No open offer");
  expect(await companies()).toEqual([
    { offerId: open.id, offerSlug: open.slug, companyName: "Épicerie Hanta", companyLogoUrl: expect.any(String) },
  ]);
  // The demo has no other open offer, so suspending this one takes the company off the list.
  await rhApi.moveOffer(open.id, "suspended");
  expect(await companies()).toEqual([]);
});
