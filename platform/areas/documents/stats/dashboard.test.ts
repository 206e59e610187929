/*
 * Saves CVs at a moment when the UTC month and the local month differ, and checks that the
 * dashboard counts them in the local one.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { savedCvs, savedLetters } from "../savedDocuments";

// Antananarivo is three hours ahead of UTC, so 22:00 on 28 February is 01:00 on 1 March there.
// Counting by UTC would put the documents in 2026-02.
test("the dashboard counts a document in the month of the workspace’s time zone", async () => {
  // Already March in Antananarivo.
  vi.useFakeTimers({ toFake: ["Date"], now: new Date("2026-02-28T22:00:00Z") });
  const { signIn, own } = await startTestPlatform();
  const hanta = signIn("hanta", demo.cafe);
  const cafe = own(demo.cafe);
  // The demo data's documents go first, so that the totals below come from this test alone.
  for (const { id } of cafe(savedCvs).all()) await hanta.call(`DELETE /tasmio/suppression_cv/${id}`);
  for (const { documentId } of cafe(savedLetters).all()) await hanta.call(`DELETE /tasmio/documents/${documentId}`);
  const read = () => hanta.call("GET /api/tasmio/dashboard");
  expect((await read()).summary).toMatchObject({ totalDocuments: 0, mostUsedModel: null });

  // "ats" is saved twice, so the most used model is not a tie.
  for (const modelCv of ["classique", "ats", "ats"])
    await hanta.call("POST /tasmio/enregistrement_cv", { modelCv, content: {}, render: {}, layout: {} });
  const { summary, charts } = await read();
  expect(summary).toMatchObject({ totalDocuments: 3, documentsThisMonth: 3, mostUsedModel: { name: "ATS", count: 2 } });
  expect(charts.documentsByMonth.slice(-2)).toEqual([
    { key: "2026-02", count: 0 },
    { key: "2026-03", count: 3 },
  ]);
});
