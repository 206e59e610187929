/*
 * Tests the OCR routes end to end on a test platform, with papers printed or photographed in a
 * real browser. `start` signs a user in, collects the job events from their socket, and gives
 * helpers to send a file and wait for its end. The tests then check what was recognised, the order
 * of the queue, and the sentences for files that can't be read.
 */
import { randomUUID } from "node:crypto";
import { demo } from "@platform/core/demo";
import { megabyte } from "@platform/core/http/requests";
import { moduleActivations } from "@platform/core/modules";
import { letterLines, photographPaper, printPaper } from "@tests/helpers/files/papers";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { isRunning, type OcrJob } from "@/modules/ocr/records/ocrJob";
import { openBrowser } from "../documents/pdf/printer";

vi.setConfig({ testTimeout: 90_000 });

const start = async () => {
  const platform = await startTestPlatform();
  const hanta = platform.signIn("hanta", demo.cafe);
  const events: OcrJob[] = [];
  // Connected before any file is sent, so that no event is missed: `readAtEnd` depends on seeing
  // the final one.
  (await hanta.connect()).on("ocr:job:update", (job) => events.push(job));

  const send = (content: Buffer | string, jobId = randomUUID()) => {
    const form = new FormData();
    // The name is the same whatever the content, photos included, so these tests pass only if the
    // kind of file is told from its bytes.
    form.append("file", new Blob([new Uint8Array(Buffer.from(content))]), "lettre.pdf");
    return hanta.call("POST /api/ocr/jobs/documents?lang=fr&profile=text", form, { "x-ocr-job-id": jobId });
  };
  const readAtEnd = async (jobId: string) => {
    // Waits for 60 seconds at most, within the 90 that each test has, so a job that never ends
    // fails here with its own message.
    await expect
      .poll(() => events.some((job) => job.jobId === jobId && !isRunning(job)), { timeout: 60_000 })
      .toBe(true);
    return hanta.call(`GET /api/ocr/jobs/${jobId}`);
  };
  return { ...platform, hanta, events, send, readAtEnd };
};

test("a scanned page is recognised among text pages, while later jobs wait in line", async () => {
  const { send, readAtEnd, events, signIn, own } = await start();
  const browser = await openBrowser();
  const scan = await printPaper(browser, [["Annexe"], await photographPaper(browser, letterLines)]);
  const native = await printPaper(browser, [["Bail commercial"]]);
  const [first, second] = [randomUUID(), randomUUID()];

  await send(scan, first);
  // The scan is already being read and doesn't count as waiting, hence place 1 of 1.
  expect(await send(native, second)).toMatchObject({ job: { state: "waiting", queuePosition: 1, queueTotal: 1 } });
  // Sends the same id again, which must not create another job: the list of completed jobs below
  // has each id once.
  await send(native, second);

  expect((await readAtEnd(first)).result.layout).toMatchObject({
    isScanned: true,
    pages: [{ lines: ["Annexe"] }, { page: 2, lines: letterLines }],
  });
  expect((await readAtEnd(second)).result.layout).toMatchObject({ text: "Bail commercial", source: "pdf-native" });
  expect(events.filter(({ state }) => state === "completed").map(({ jobId }) => jobId)).toEqual([first, second]);

  // With the module active there, the expected 404 is about the job itself: its key includes the
  // workspace, so the same person can't reach it from another one.
  own()(moduleActivations).add({ codeModule: "ocr", active: true });
  for (const route of [`GET /api/ocr/jobs/${first}`, `GET /api/ocr/jobs/${first}/export-word`])
    expect(await signIn("hanta", demo.epicerie).call(route)).toBe("404 Ce job OCR n’existe pas ou a expiré.");
});

test("a photo taken upside down is turned as its little-endian Exif data says", async () => {
  const { send, readAtEnd } = await start();
  const receipt = "Reçu pour solde de tout compte";
  const photo = await photographPaper(await openBrowser(), [receipt], { type: "jpeg", isUpsideDown: true });
  const exif = Buffer.from("ffe1002245786966000049492a0008000000010012010300010000000300000000000000", "hex");
  // The Exif segment is inserted right after the two-byte marker that starts a JPEG file.
  const { job } = await send(Buffer.concat([photo.subarray(0, 2), exif, photo.subarray(2)]));
  expect((await readAtEnd(job.jobId)).result.layout.text).toBe(receipt);
});

test("a file that can't be read gets its sentence, and the queue goes on", async () => {
  const { send, readAtEnd, hanta } = await start();
  expect(await send("")).toBe("400 Ce fichier est vide.");
  expect(await send("Bonjour")).toMatch(/^400 Ce fichier est endommagé, ou n’est ni un PDF/);
  expect(await send(Buffer.alloc(21 * megabyte, "%PDF-"))).toBe("413 Le fichier ne doit pas dépasser 20 Mo.");

  const browser = await openBrowser();
  const blank = await photographPaper(browser, []);
  const huge = Buffer.from(blank);
  // A PNG header holds its width at byte 16 and its height at byte 20. Claiming 20,000 × 20,000
  // gives 400 megapixels, over the limit of 140, without having to make such an image.
  huge.writeUInt32BE(20_000, 16);
  huge.writeUInt32BE(20_000, 20);
  expect(await send(huge)).toBe("400 L’image ne doit pas dépasser 140 mégapixels.");
  const [broken, noText] = [
    "Ce fichier est endommagé et n’a pas pu être lu.",
    "Aucun texte lisible n’a été trouvé dans ce document.",
  ];
  // Unlike the files above, refused on sending, these are accepted as jobs and fail while being
  // read. Each one sent after a failure shows that the queue still runs.
  for (const [content, failedReason] of [
    ["%PDF-1.7 coupé", broken],
    [blank.subarray(0, 60), broken],
    [blank, noText],
    [await printPaper(browser, [[]]), noText],
  ] as const) {
    const { jobId } = (await send(content)).job;
    expect(await readAtEnd(jobId)).toEqual({ job: expect.objectContaining({ state: "failed", failedReason }) });
    // A failed job has no result, so there is nothing to export.
    expect(await hanta.call(`GET /api/ocr/jobs/${jobId}/export-word`)).toMatch(/^409/);
  }
});
