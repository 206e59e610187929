/*
 * Checks the public figures against a started test platform: it reads them once, adds a letter and
 * a few downloads in two workspaces, and reads them again. The document total is compared with the
 * first reading, so the demo data may grow without breaking it.
 */
import { demo } from "@platform/core/demo";
import { now } from "@platform/core/time";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { sampleLetter } from "@/documents/samples/letterSamples";
import { savedLetters } from "../savedDocuments";
import { downloads } from "./downloads";

test("a visitor gets the documents of all workspaces counted, and the CV models ranked by their downloads", async () => {
  const { openDevice, own } = await startTestPlatform();
  const readStats = () => openDevice().call("GET /api/tasmio/public/stats");
  const before = await readStats();
  // The café's own demo downloads would shift the ranking, so they go first.
  for (const { id } of own(demo.cafe)(downloads).all()) own(demo.cafe)(downloads).remove(id);

  own()(savedLetters).add({ ...sampleLetter("moderne", "short"), dateCreation: now(), dateModification: now() });
  for (const [espaceId, type, model] of [
    [demo.cafe, "cv", "ats"],
    [demo.cafe, "cv", "studio"],
    [demo.epicerie, "cv", "studio"],
    [demo.cafe, "lettre", "elegant"],
  ] as const)
    own(espaceId)(downloads).add({ type, model, requestId: model, dateCreation: now() });

  // Only the letter raises the total, since downloads aren't documents. Of the rows added, studio
  // has 2 over two workspaces and ats 1; the letter model elegant isn't ranked. No row is added
  // for classique, as models without downloads can still fill a place.
  expect(await readStats()).toEqual({
    totalDocuments: before.totalDocuments + 1,
    topDownloadedModels: ["studio", "ats", "classique"],
  });
});
