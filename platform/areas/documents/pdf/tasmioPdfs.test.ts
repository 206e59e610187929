/*
 * Runs the PDF routes against a started test platform, through signed-in devices, and checks what
 * a print costs, who may fetch the file and what a snapshot may do. The helpers build a printable
 * page, ask for its PDF and read the credit balance, so that a test can compare the balance before
 * and after. A request answers with a token, and the file is then fetched with that token.
 */
import { randomUUID } from "node:crypto";
import { once } from "node:events";
import { createServer } from "node:http";
import { moveCredits, subscribe } from "@platform/areas/workspace/espaceBilling";
import { demo } from "@platform/core/demo";
import { moduleActivations } from "@platform/core/modules";
import { readPdf } from "@tests/helpers/files/pdfFaults";
import { type Device, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, onTestFinished, test, vi } from "vitest";
import { downloads } from "../stats/downloads";

vi.setConfig({ testTimeout: 60_000 });

/**
 * By default the page element is as high as the sheet, 297mm, and so fills exactly one. A greater
 * height, such as 400mm, runs over onto a second sheet.
 */
const snapshot = (content: string, height = "297mm") =>
  `<!doctype html><style>@page{size:210mm 297mm;margin:0}body{margin:0}</style><div class="document-pdf-root">
  <div class="document-preview-pages"><div class="document-pdf-page" style="height:${height}">${content}</div></div></div>`;

/**
 * Without an explicit requestId, each call counts as a new request. Pass the same id twice to
 * imitate a retry.
 */
const askForPdf = (device: Device, html = snapshot("Bonjour"), requestId = randomUUID(), cvId = 1) =>
  device.call(
    "POST /api/tasmio/telechargement/request",
    { html, nom: "Rakoto", cvId, modelCv: "ats" },
    { "x-request-id": requestId },
  );

/**
 * Uses send, which gives the raw response with its status and headers, where call gives the parsed
 * body or a text such as "402 insufficientCredit".
 */
const fetchPdf = (device: Device, token: string) => device.send(`GET /api/tasmio/telechargement/pdf/${token}`);

const balance = async (device: Device) => (await device.call("GET /espaces/credits")).soldeCredits;

test("Pro exports without spending a credit", async () => {
  const { signIn, own } = await startTestPlatform();
  const hanta = signIn("hanta", demo.cafe);
  const before = await balance(hanta);
  // Subscribed after the balance is read, so that the comparison below would also show a change
  // made by the subscription itself.
  subscribe(own(demo.cafe), "Pro");
  expect(await askForPdf(hanta)).toHaveProperty("token");
  expect(await balance(hanta)).toBe(before);
  expect(own(demo.cafe)(downloads).all().at(-1)).toMatchObject({ type: "cv", model: "ats" });
});

test("the same pages cost one credit within a day, and their file can be fetched again, in its workspace", async () => {
  // The clock moves 25 hours ahead below. Sessions of 10,000 minutes, about 166 hours, outlast
  // that, so a refusal can't come from an expired session.
  const { signIn, own } = await startTestPlatform({ sessionMinutes: 10_000 });
  const hanta = signIn("hanta", demo.cafe);
  const spent = { reason: "Test", referenceType: "test", referenceId: "1", idempotencyKey: "test" };
  // Leaves exactly one credit, whatever the demo data grants: a balance of 20 is debited by 19. A
  // second charge would then be refused.
  moveCredits(own(demo.cafe), { ...spent, entryType: "debit", quantiteCredits: (await balance(hanta)) - 1 });
  own()(moduleActivations).add({ codeModule: "tasmio", active: true });

  const requestId = randomUUID();
  await askForPdf(hanta, snapshot("Bonjour"), requestId);
  await askForPdf(hanta, snapshot("Bonjour"), requestId);
  // Other HTML that prints the same: the page has no b element for the added rule to act on, and
  // the id changes nothing visible. It has a new request id too, so a free answer must come from
  // comparing the pages, not the markup or the id.
  const ofAnotherPage = snapshot("Bonjour").replace("<style>", "<style>b{margin:0}").replace("<div", '<div id="7"');
  const { token, modelCv } = await askForPdf(hanta, ofAnotherPage);
  expect([modelCv, await balance(hanta)]).toEqual(["ats", 0]);
  // A request id that was already paid for doesn't cover other pages: with no credit left, the new
  // content is refused.
  expect(await askForPdf(hanta, snapshot("Autre"), requestId)).toBe("402 insufficientCredit");
  // Two requests with this id succeeded and one was refused, yet a single download is recorded.
  expect(own(demo.cafe)(downloads).where({ requestId })).toHaveLength(1);

  const atTheGrocery = signIn("hanta", demo.epicerie);
  // The same person, signed in to another workspace, finds neither the café's CV nor its file.
  expect(await askForPdf(atTheGrocery)).toBe("404 invalidReference");
  expect((await fetchPdf(atTheGrocery, token)).status).toBe(404);
  // The first fetch is there to show, with the second, that fetching doesn't use the file up.
  await fetchPdf(hanta, token);
  expect((await fetchPdf(hanta, token)).headers.get("content-type")).toBe("application/pdf");

  const hour = 60 * 60_000;
  // Fakes Date alone, so that the timers on which the server and the browser wait keep running. At
  // 23 hours the pages are still paid for.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 23 * hour });
  onTestFinished(() => void vi.useRealTimers());
  expect(await askForPdf(hanta)).toHaveProperty("token");
  // Date.now() is already the faked time, so this is 23 + 2 = 25 hours after the start. The free
  // request at 23 hours didn't extend the day.
  vi.setSystemTime(Date.now() + 2 * hour);
  expect(await askForPdf(hanta)).toBe("402 insufficientCredit");
});

test("a snapshot runs no script and reaches no address or file; one that can’t be printed is free", async () => {
  const visit = vi.fn((_request, response) => response.end());
  const outside = createServer(visit).listen(0, "127.0.0.1");
  onTestFinished(() => void outside.close());
  // The port is chosen by the system (port 0), so it can be read only once the server listens.
  await once(outside, "listening");
  const url = `http://127.0.0.1:${Object(outside.address()).port}/`;
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  const credits = await balance(hanta);

  // The text stays "Intact" only if neither the script nor the onload attribute ran. The last
  // frame points at this test file, whose source would show up in the PDF's text if it were
  // loaded.
  const hostile = `<div id="p">Intact</div><script>p.textContent = "Script"</script><svg onload="p.textContent = 'Attribut'" />
    <link rel="stylesheet" href="${url}"><iframe src="${url}"></iframe><iframe src="file://${import.meta.filename}"></iframe>`;
  const answer = await fetchPdf(hanta, (await askForPdf(hanta, snapshot(hostile))).token);
  const texts = (await readPdf(Buffer.from(await answer.arrayBuffer()))).flat();
  expect(texts.map(({ text }) => text).join("")).toBe("Intact");

  // Three snapshots that can't be printed: one needs a picture from outside, one overflows its
  // sheet, and one has the expected class name as plain text but no page element.
  for (const html of [snapshot(`<img src="${url}">`), snapshot("Deux pages", "400mm"), "document-pdf-root"]) {
    expect(await askForPdf(hanta, html)).toBe("422 invalidPayload");
  }
  expect(visit).not.toHaveBeenCalled();
  // One credit for the first snapshot, none for the three refused ones.
  expect(await balance(hanta)).toBe(credits - 1);
});

test("without Chromium the answer says what to install", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  vi.stubEnv("CHROMIUM_PATH", "/nowhere");
  onTestFinished(() => void vi.unstubAllEnvs());
  const body = { html: snapshot("Bonjour"), nom: "Rakoto", cvId: 1, modelCv: "ats" };
  const answer = await hanta.send("POST /tasmio/telechargement/request", body, { "x-request-id": randomUUID() });
  expect((await answer.json()).error.message).toContain("installez Chromium");
});

// The request has a referer but no Origin header, as from a plain image element. The answer must
// still carry the CORS headers, because the browser may reuse it from its cache for a later fetch
// with an origin, which would fail without them.
test("a picture that an image element loads without origin may be fetched from the cache afterwards", async () => {
  const { url } = await startTestPlatform();
  const { headers } = await fetch(`${url}/image/compte/hanta.svg`, { headers: { referer: "http://127.0.0.1:4300/" } });
  expect(Object.fromEntries(headers)).toMatchObject({
    "content-type": "image/svg+xml",
    "access-control-allow-origin": "http://127.0.0.1:4300",
    "access-control-allow-credentials": "true",
    vary: "origin",
  });
});
