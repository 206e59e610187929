/*
 * Uploads pictures to a test platform and checks what is stored, what is served and what
 * background removal makes transparent. One tiny PNG serves throughout, small enough to state the
 * expected result pixel by pixel.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { formBody } from "@/core/api/formBody";
import { openBrowser } from "../pdf/printer";

vi.setConfig({ testTimeout: 60_000 });

/** 5 × 5 pixels: a black ring, with white around it and at its centre. */
const ring = Buffer.from(
  "iVBORw0KGgoAAAANSUhEUgAAAAUAAAAFCAAAAACoBHk5AAAAFklEQVR4nGP4DwIM/xkYGP7DIZgNAgD+HxDwc9Li8QAAAABJRU5ErkJggg==",
  "base64",
);
/**
 * Name and type are both misleading: the name climbs out of its folder and the type says JPEG for
 * PNG bytes. The platform passes only if it ignores both and goes by the content.
 */
const photo = (content: Buffer<ArrayBuffer> | string = ring) =>
  new File([content], "../photo.jpg", { type: "image/jpeg" });

test("a picture is stored under a name and a type of the platform’s, and is served without a session", async () => {
  const { signIn, url } = await startTestPlatform();
  const upload = (fields: Record<string, string | File>) =>
    signIn("hanta", demo.cafe).send("POST /tasmio/upload_photo", formBody({ photo: photo(), ...fields }));
  const path = expect.stringMatching(/^tasmio\/[\da-f-]{36}\.png$/);

  expect(await (await upload({ kind: "signature" })).json()).toEqual({ success: true, signatureImage: path });
  const stored = await (await upload({ kind: "photo", cvId: "1" })).json();
  expect(stored).toEqual({ success: true, photo: path });
  // A plain fetch, not the signed-in device, so it carries no session.
  const served = await fetch(`${url}/image/${stored.photo}`);
  expect([served.headers.get("content-type"), Buffer.from(await served.arrayBuffer())]).toEqual(["image/png", ring]);

  expect((await upload({ kind: "photo", cvId: "99" })).status).toBe(404);
  // Markup that claims to be a JPEG is refused for its content.
  expect((await upload({ kind: "photo", photo: photo("<svg onload='alert(1)'/>") })).status).toBe(400);
});

test("the background is what has the corners’ colour and touches them", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  const cutOut = (file: File) => hanta.send("POST /api/tasmio/remove-background", formBody({ photo: file }));
  // The first 20 bytes end inside the PNG's header, so the picture can't be decoded.
  expect((await cutOut(photo(ring.subarray(0, 20)))).status).toBe(400);

  const answer = await cutOut(photo());
  expect(answer.headers.get("content-type")).toBe("image/png");
  // The answer is decoded in the printer's browser, since the test needs its pixels.
  const page = await (await openBrowser()).newPage();
  const middleRow = await page.evaluate(
    async (bytes) => {
      const surface = new OffscreenCanvas(5, 5).getContext("2d");
      surface?.drawImage(await createImageBitmap(new Blob([new Uint8Array(bytes)])), 0, 0);
      // Pixels are four bytes, red, green, blue and alpha, so the indexes 3, 7, 11 and so on keep
      // the alpha alone.
      return [...(surface?.getImageData(0, 2, 5, 1).data ?? [])].filter((_value, index) => index % 4 === 3);
    },
    [...new Uint8Array(await answer.arrayBuffer())],
  );
  // The middle row is white, black, white, black, white. The outer whites are reached from the
  // corners and vanish, while the white centre has the same colour but stays, because the ring
  // cuts it off.
  expect(middleRow).toEqual([0, 255, 255, 255, 0]);
});
