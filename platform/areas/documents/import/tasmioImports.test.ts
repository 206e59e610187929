import { randomUUID } from "node:crypto";
import { readFileSync } from "node:fs";
import { deflateSync } from "node:zlib";
import { demo } from "@platform/core/demo";
import { moduleActivations } from "@platform/core/modules";
import { takeTurn } from "@platform/core/takeTurn";
import { timeLimits } from "@platform/reading/runInChildProcess";
import { holdReading } from "@tests/helpers/holdReading";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, onTestFinished, test, vi } from "vitest";
import { formBody } from "@/core/api/formBody";
import { savedCvs } from "../savedDocuments";

const cv = readFileSync(new URL("./fixtures/une-colonne.pdf", import.meta.url));
const form = (content: BlobPart = cv) => formBody({ file: new File([content], "cv.pdf") });

const start = async () => {
  const platform = await startTestPlatform();
  const hanta = platform.signIn("hanta", demo.cafe);
  const socket = await hanta.connect();
  const importId = randomUUID();
  const read = holdReading();
  await hanta.call("POST /api/tasmio/import?lang=fr&kind=cv", form(), { "x-tasmio-import-id": importId });
  return {
    ...platform,
    hanta,
    socket,
    importId,
    job: `/api/tasmio/import/jobs/${importId}`,
    finish: () => Promise.all([nextEvent(socket, "tasmio:import:result"), read()]),
    imported: () =>
      platform
        .own(demo.cafe)(savedCvs)
        .all()
        .filter(({ content }) => content.nom === "RAKOTONDRABE"),
  };
};

test("a background import makes one CV, however often its state is asked for", async () => {
  const { hanta, socket, importId, job, finish, imported } = await start();
  await hanta.call(`POST ${job}/notify`);
  const notification = nextEvent(socket, "notification:changed");
  await finish();
  const again = nextEvent(socket, "tasmio:import:result");
  expect(await socket.emitWithAck("tasmio:import:request", { importId })).toEqual({ ok: true });
  expect(await again).toMatchObject({ documentCreated: true, result: { cvDocument: { content: { references: [] } } } });
  expect(imported()).toHaveLength(1);
  expect(await notification).toMatchObject({
    data: { route: `/espace/tasmio/assistant-cv/infos?id=${imported()[0]?.id}` },
  });
});

test("a late “notify” creates nothing, and an import is known only to its owner, in its workspace", async () => {
  const { hanta, socket, importId, job, finish, imported, signIn, own } = await start();
  await finish();
  expect([await hanta.call(`POST ${job}/notify`), imported()]).toEqual(["409 invalidState", []]);

  const notFound = { ok: false, errorCode: "jobNotFound" };
  const stranger = await signIn("tiana", demo.cafe).connect();
  expect(await stranger.emitWithAck("tasmio:import:request", { importId })).toMatchObject(notFound);
  own()(moduleActivations).add({ codeModule: "tasmio", active: true });
  expect(await signIn("hanta").call(`DELETE ${job}`)).toMatch(/^404/);
  await hanta.call(`DELETE ${job}`);
  expect(await socket.emitWithAck("tasmio:import:request", { importId })).toMatchObject(notFound);
});

test("a file that takes too long or unpacks to too much is refused, and the next one is read", async () => {
  const { send } = (await startTestPlatform()).openDevice();
  const read = async (content?: BlobPart) =>
    (await send("POST /api/tasmio/import/public?lang=fr&kind=cv", form(content))).text();

  vi.spyOn(timeLimits, "readCv", "get").mockReturnValueOnce(1);
  expect(await read()).toMatch(/"type":"error","message":"La lecture du document a pris trop de temps.*\n\n$/);
  const bomb = deflateSync(deflateSync(Buffer.alloc(200_000_000, "0 0 m 9 9 l S ")));
  const head = Buffer.from("%PDF-1.7\n1 0 obj<</Filter[/FlateDecode/FlateDecode]>>stream\n");
  expect(await read(Buffer.concat([head, bomb]))).toContain(
    "Ce fichier contient trop de données une fois décompressé.",
  );
  expect(await read()).toContain("RAKOTONDRABE");
});

test("a member doesn’t wait for the file of a stranger, who can’t send them without end", async () => {
  const { openDevice, signIn } = await startTestPlatform();
  let end = () => {};
  const held = () => new Promise<void>((resolve) => (end = resolve));
  void takeTurn("readCv", { owner: "127.0.0.1", signal: new AbortController().signal }, held);
  onTestFinished(() => end());
  const { send } = openDevice();
  const sendPublic = () => send("POST /api/tasmio/import/public?lang=fr&kind=cv", form());
  for (let sent = 0; sent < 10; sent++) expect((await sendPublic()).status).toBe(200);
  expect((await sendPublic()).status).toBe(429);

  const hanta = signIn("hanta", demo.cafe);
  const result = nextEvent(await hanta.connect(), "tasmio:import:result");
  await hanta.call("POST /api/tasmio/import?lang=fr&kind=cv", form(), { "x-tasmio-import-id": randomUUID() });
  expect(await result).toBeTruthy();
});
