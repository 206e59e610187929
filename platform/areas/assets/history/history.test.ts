/*
 * Checks the repairs, upgrades, transfers and files of an asset through the client’s own API,
 * against a test platform started anew for each test. `start` registers one oven under a fixed
 * `uid`, and the helpers `move` and `upload` act on that oven. The tests then read the asset’s
 * detail or the lists back, so they cover the routes, the writes and the figures together. `start`
 * must be awaited before any call.
 */
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { assetsApi } from "@/modules/assets/assetsApi";
import { newRepair, newUpgrade, toRepairBody } from "@/modules/assets/records/repair";
import type { AssetTransferInput } from "@/modules/assets/records/transfer";
import { assetTypes } from "../collections";
import { addAsset } from "../registre/assetWrites";

/**
 * Chosen here and handed to `addAsset`, so that the addresses are known without reading the asset
 * back.
 */
const uid = "four";

/** An oven of the shop, bought in 2020 for 1 000 000. */
const start = async () => {
  const platform = await startTestPlatform();
  const own = platform.own();
  const typeId = own(assetTypes).require(1).id;
  // The purchase date is the earliest that a repair, an upgrade or a transfer of this oven may
  // bear.
  const oven = {
    name: "Four",
    typeId,
    purchaseDate: "2020-01-10",
    purchasePrice: 1_000_000,
    locationId: demo.boutique,
  };
  addAsset(own, oven, todayOf(own), uid);
  // `hanta` is for raw requests, where a test needs the headers or the status and not the parsed
  // answer.
  return { ...platform, hanta: platform.become("hanta"), today: todayOf(own) };
};

/**
 * With no input this names neither a place nor an owner, which is itself one of the refused cases.
 * The empty date stands for today.
 */
const move = (input: Partial<AssetTransferInput>) =>
  assetsApi.createTransfer(
    uid,
    {
      toLocationId: undefined,
      toOwnerId: undefined,
      transferDate: "",
      note: "",
      ...input,
    },
    crypto.randomUUID(),
  );

const upload = (file: File, names?: { fileName?: string; fileType?: string }) =>
  assetsApi.uploadFile(uid, file, crypto.randomUUID(), names);

/**
 * The eight bytes that open a PNG are enough to be taken for a photo. In latin1, "\x89" stays a
 * single byte, where UTF-8 would write two and spoil the signature.
 */
const png = (name = "photo.png") => new File([Buffer.from("\x89PNG\r\n\x1a\n", "latin1")], name);

test("a repair’s part and an upgrade each count once, and enter the timeline and the financial history", async () => {
  const { today } = await start();
  // Amounts are text here, as a form gives them. The part’s price comes on top of the repair’s
  // cost.
  const repair = { ...newRepair, issue: "Ne chauffe plus", repairCost: "30000", partPrice: "45000" };
  await assetsApi.createRepair(uid, toRepairBody({ ...repair, partName: "Résistance" }), crypto.randomUUID());
  // Recorded second but dated earlier, and without any cost: it shows that lists go by the
  // repair’s date, not by the order of entry.
  await assetsApi.createRepair(
    uid,
    toRepairBody({ ...repair, repairCost: "", partPrice: "", repairDate: "2021-03-01" }),
    crypto.randomUUID(),
  );
  await assetsApi.createUpgrade(uid, { ...newUpgrade, title: "Sole", upgradeCost: "200000" }, crypto.randomUUID());

  const { financial, repairs, events, financialHistory } = await assetsApi.detail(uid);
  // 30 000 + 45 000 = 75 000 for the repair, and 1 000 000 + 75 000 + 200 000 = 1 275 000 in all.
  // A part counted twice would give 1 320 000.
  expect(financial).toMatchObject({ repairCosts: 75_000, capitalizedUpgrades: 200_000, tco: 1_275_000 });
  expect(repairs).toMatchObject([
    { repairDate: today, repairCost: 75_000, parts: [{ partName: "Résistance", price: 45_000 }] },
    { repairDate: "2021-03-01", repairCost: null, parts: [] },
  ]);
  // The timeline runs from the oldest: the purchase, the repair of 2021, then today’s repair and
  // upgrade. The repair without a cost is 0 here but stays null among the repairs.
  expect(events?.map(({ cost }) => cost)).toEqual([1_000_000, 0, 75_000, 200_000]);
  expect(financialHistory?.[0]).toMatchObject({ eventType: "upgrade_create", newTco: 1_275_000 });
  // With room for one row, the latest by date is kept, though the repair of 2021 was recorded
  // after it.
  expect(await assetsApi.repairs({ limit: 1 })).toMatchObject([
    { assetUid: uid, assetName: "Four", repairDate: today, repairCost: 75_000 },
  ]);
});

test("a transfer changes only what it names", async () => {
  await start();
  // The dated transfer comes first, since none may be dated before the latest and the next one is
  // dated today.
  await move({ toLocationId: demo.entrepot, transferDate: "2022-05-01" });
  await move({ toOwnerId: demo.mamy });

  const { asset } = await assetsApi.detail(uid);
  expect(asset).toMatchObject({ locationId: demo.entrepot, ownerId: demo.mamy });
  // The demo’s own transfers are in the list too, hence the filter. The latest comes first, and
  // each names only what it changed: the change of owner has no place, and the move has no owner.
  expect((await assetsApi.transfers()).filter(({ assetUid }) => assetUid === uid)).toMatchObject([
    { toLocationName: null, fromOwnerEmail: null, toOwnerEmail: asset.ownerEmail },
    { fromLocationName: expect.stringContaining("Boutique"), toLocationName: asset.locationName, toOwnerEmail: null },
  ]);
});

test("a transfer that goes nowhere, out of the workspace or out of order is refused under its field", async () => {
  await start();
  await move({ toLocationId: demo.entrepot, transferDate: "2022-05-01" });
  // Each case gives the input, the field that must carry the error, and words from its message.
  // The oven is at `entrepot` since 2022-05-01, so naming that place again moves nothing, and the
  // day before is already too early.
  const refusals: [Partial<AssetTransferInput>, string, string][] = [
    [{}, "toLocationId", "un autre emplacement"],
    [{ toLocationId: demo.entrepot }, "toLocationId", "un autre emplacement"],
    [{ toLocationId: demo.salle }, "toLocationId", "lieu actif"],
    [{ toOwnerId: demo.solo }, "toOwnerId", "membre actif"],
    [{ toOwnerId: demo.mamy, transferDate: "2019-12-31" }, "transferDate", "l’achat"],
    [{ toOwnerId: demo.mamy, transferDate: "2022-04-30" }, "transferDate", "dernier transfert"],
    [{ toOwnerId: demo.mamy, transferDate: "2199-01-01" }, "transferDate", "futur"],
  ];
  for (const [input, field, words] of refusals)
    await expect(move(input)).rejects.toMatchObject({ fieldErrors: { [field]: [expect.stringContaining(words)] } });
});

test("a file comes back as it was sent, at its own asset’s address only", async () => {
  const { hanta } = await start();
  // The request claims a photo, but the content is a PDF and must be filed as a document.
  await upload(new File(["%PDF-1.4"], "a.pdf"), { fileName: "Facture 1/2", fileType: "photo" });

  const [file] = (await assetsApi.detail(uid)).files;
  // The slash becomes a dash, and ".pdf" is added because the given name has no extension.
  expect(file).toMatchObject({ fileName: "Facture 1-2.pdf", fileType: "document" });
  const answer = await hanta.send(`GET /api/assets/${uid}/files/${file?.id}/download`);
  expect([answer.headers.get("content-type"), await answer.text()]).toEqual(["application/pdf", "%PDF-1.4"]);
  // The same file id under another asset’s address must not be found.
  expect(await hanta.call(`GET /api/assets/vitrine/files/${file?.id}/download`)).toBe("404 invalidReference");
});

test("a page or a drawing is refused whatever it claims to be, and no file keeps a page’s extension", async () => {
  await start();
  for (const content of ["<html><script>alert(1)</script>", '<svg xmlns="http://www.w3.org/2000/svg"/>'])
    await expect(upload(new File([content], "a.png", { type: "image/png" }))).rejects.toThrow("format");

  // This content opens like a PDF and is taken as one, so ".pdf" is added after the ".html" of its
  // name.
  await upload(new File(["%PDF-<script>"], "page.html", { type: "text/html" }));
  expect((await assetsApi.detail(uid)).files).toMatchObject([
    { fileName: "page.html.pdf", mimeType: "application/pdf" },
  ]);
});

test("a seventh photo is refused, and a document still taken", async () => {
  await start();
  for (let count = 0; count < 6; count++) await upload(png());
  // Claiming to be a document doesn’t get a photo past the limit.
  await expect(upload(png(), { fileType: "document" })).rejects.toThrow("limite de 6 photos");
  await upload(new File(["%PDF-1.4"], "garantie.pdf"));
  // Six photos and one document.
  expect((await assetsApi.detail(uid)).files).toHaveLength(7);
});
