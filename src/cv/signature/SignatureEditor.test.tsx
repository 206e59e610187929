/*
 * Drives the signature editor in a real browser and judges it by the pixels of the picture that it
 * uploads. The helpers open the studio with a mocked upload, send pointer input through the
 * browser's debugging protocol, and read the opacity of chosen points in the PNG. Each test is one
 * long scenario whose steps build on the state left by the previous ones, so their order matters.
 */
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { cdp, page, userEvent } from "vitest/browser";
import { SignatureEditor } from "./SignatureEditor";

/**
 * The studio's tabs carry the same words as the editor's two opening buttons, but their role is
 * "tab", so this finds the button alone.
 */
const button = (name: string) => page.getByRole("button", { name, exact: true });
/**
 * A locator is looked up when it is used, so it can be made here before any surface exists.
 */
const surface = page.getByRole("img", { name: "Zone de signature" });

const openStudio = async (opener: string) => {
  // Without an implementation the mock returns undefined, which the editor takes as a successful
  // upload.
  const upload = vi.fn<(file: File) => Promise<void>>();
  await renderInEspace(
    <SignatureEditor
      signatureImage=""
      onChangeOptions={vi.fn()}
      onDeleteSignature={vi.fn()}
      onUploadSignature={upload}
    />,
  );
  await button(opener).click();
  // The studio is loaded by a dynamic import, so the dialog may appear some time after the click.
  await expect.element(page.getByRole("dialog")).toBeVisible();
  return upload;
};

/** Real input from the browser, along a level line at this share of the surface’s height. */
const draw = async (pointerType: "mouse" | "pen" | "touch", level: number) => {
  // Hovering can scroll the surface into view, so its box is read afterwards.
  await surface.hover();
  const box = surface.element().getBoundingClientRect();
  // The protocol counts from the top page, while the box is relative to the test's iframe. A frame
  // 600 pixels wide for an inner width of 1200 gives a scale of 0.5. Without a frame the fallback
  // gives no offset and a scale of 1.
  const frame = window.frameElement?.getBoundingClientRect() ?? new DOMRect(0, 0, innerWidth);
  const scale = frame.width / innerWidth;
  // Six events: a press at 0.1, four moves, and a release. The last share is repeated so that the
  // release happens where the last move ended.
  const shares = [0.1, 0.3, 0.5, 0.7, 0.9, 0.9];
  for (const [index, share] of shares.entries()) {
    const x = frame.left + (box.left + box.width * share) * scale;
    const y = frame.top + (box.top + box.height * level) * scale;
    const [isFirst, isLast] = [index === 0, index === shares.length - 1];
    if (pointerType === "touch") {
      const type = isFirst ? "touchStart" : isLast ? "touchEnd" : "touchMove";
      // The protocol requires an empty list of points when a touch ends.
      await cdp().send("Input.dispatchTouchEvent", { type, touchPoints: isLast ? [] : [{ x, y }] });
    } else {
      const type = isFirst ? "mousePressed" : isLast ? "mouseReleased" : "mouseMoved";
      await cdp().send("Input.dispatchMouseEvent", { type, x, y, pointerType, button: "left", force: 0.8 });
    }
  }
};

/** Whether the uploaded picture is opaque at each of these shares of its width and height. */
const readInk = async (file: File | undefined, points: [x: number, y: number][]) => {
  // With no file, the empty blob makes the decoding reject, and the test fails.
  const bitmap = await createImageBitmap(file ?? new Blob());
  const canvas = new OffscreenCanvas(bitmap.width, bitmap.height).getContext("2d");
  canvas?.drawImage(bitmap, 0, 0);
  return points.map(([x, y]) => canvas?.getImageData(x * bitmap.width, y * bitmap.height, 1, 1).data[3] !== 0);
};

test("a finger, a pen and a mouse draw and erase, and a refused upload keeps the drawing", async () => {
  const upload = await openStudio("Signer à l’écran");
  await button("Utiliser cette signature").click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("Dessinez une signature avant de continuer.");

  await draw("touch", 0.2);
  await expect.element(page.getByRole("alert")).not.toBeInTheDocument();
  await draw("pen", 0.4);
  await draw("mouse", 0.6);
  await draw("mouse", 0.8);
  await button("Gomme").click();
  await draw("touch", 0.8);

  // Refuses the next call only, so the second click below uploads the same drawing without its
  // being redrawn.
  upload.mockRejectedValueOnce(new Error("Envoi refusé."));
  await button("Utiliser cette signature").click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("Envoi refusé.");
  await button("Utiliser cette signature").click();
  await expect.element(page.getByRole("dialog")).not.toBeInTheDocument();

  const file = upload.mock.lastCall?.[0];
  expect(file).toMatchObject({ name: "signature-dessinee.png", type: "image/png" });
  // At 0.4 of the width no point was sent, so ink there shows that the points at 0.3 and 0.5 were
  // joined. Level 0.8 was erased, and 0.5 lies between two lines, where the picture must be
  // transparent.
  const levels = [0.2, 0.4, 0.6, 0.8, 0.5].map((level): [number, number] => [0.4, level]);
  expect(await readInk(file, levels)).toEqual([true, true, true, false, false]);

  await button("Signer à l’écran").click();
  await expect.element(button("Effacer")).toBeDisabled();
});

test("an imported picture is enlarged and centred, and what isn’t a picture is refused", async () => {
  const upload = await openStudio("Importer une signature");
  // The editor has a hidden file input of its own, so the search is limited to the dialog.
  const pick = (file: File) => userEvent.upload(document.querySelector("[role=dialog] [type=file]") ?? surface, file);

  await pick(new File(["texte"], "note.txt", { type: "text/plain" }));
  await expect.element(page.getByRole("alert")).toHaveTextContent("Le fichier sélectionné doit être une image.");
  // The declared type passes the check made on picking; the content fails later, when the picture
  // is decoded on confirming.
  await pick(new File(["texte"], "faux.png", { type: "image/png" }));
  await button("Utiliser cette signature").click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("Le fichier sélectionné n’est pas une image valide.");

  const square = new OffscreenCanvas(100, 100);
  square.getContext("2d")?.fillRect(0, 0, 100, 100);
  await pick(new File([await square.convertToBlob()], "scan.png", { type: "image/png" }));
  await button("Utiliser cette signature").click();
  await expect.poll(() => upload.mock.lastCall?.[0].name).toBe("signature-importee.png");
  // The square has to cover about the middle third of the width: ink at 0.34 and 0.66, none at
  // 0.32 and 0.68. Ink at 0.01 of the height shows that it was enlarged to the top edge.
  const edges = [0.32, 0.34, 0.66, 0.68].map((x): [number, number] => [x, 0.01]);
  expect(await readInk(upload.mock.lastCall?.[0], edges)).toEqual([false, true, true, false]);
});
