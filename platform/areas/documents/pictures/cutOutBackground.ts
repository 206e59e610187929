import { invalidField } from "@platform/core/refusal";
import type { Turn } from "@platform/core/takeTurn";
import { inBrowser } from "../pdf/printer";

/**
 * Simulates a background removal service: what has the colour of a corner, and is connected to that corner, becomes
 * transparent. The printer's browser decodes the picture and encodes the PNG.
 */
export const cutOutBackground = (picture: Buffer, turn: Turn) =>
  inBrowser(turn, async (context) => {
    const dataUrl = await (await context.newPage()).evaluate(clearFromCorners, picture.toString("base64"));
    if (!dataUrl) throw invalidField("photo", "Cette image est illisible.");
    return Buffer.from(dataUrl.slice(dataUrl.indexOf(",") + 1), "base64");
  });

/** Runs in the browser, so it can use nothing outside itself. Null for bytes that can't be decoded. */
const clearFromCorners = async (base64: string) => {
  const [longestSide, tolerance] = [2000, 48];
  const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
  const image = await createImageBitmap(new Blob([bytes])).catch(() => null);
  if (!image) return null;
  const scale = Math.min(1, longestSide / Math.max(image.width, image.height));
  const [width, height] = [Math.ceil(image.width * scale), Math.ceil(image.height * scale)];
  const surface = Object.assign(document.createElement("canvas"), { width, height }).getContext("2d");
  if (!surface) return null;
  surface.drawImage(image, 0, 0, width, height);

  const content = surface.getImageData(0, 0, width, height);
  const { data } = content;
  for (const corner of [0, width - 1, width * (height - 1), width * height - 1]) {
    const color = data.slice(corner * 4, corner * 4 + 3);
    const pending = [corner];
    for (let pixel = pending.pop(); pixel !== undefined; pixel = pending.pop()) {
      const start = pixel * 4;
      // A position above or below the picture has no alpha either.
      if (!data[start + 3]) continue;
      if (color.some((value, channel) => Math.abs((data[start + channel] ?? 0) - value) > tolerance)) continue;
      data[start + 3] = 0;
      pending.push(pixel - width, pixel + width);
      if (pixel % width > 0) pending.push(pixel - 1);
      if (pixel % width < width - 1) pending.push(pixel + 1);
    }
  }
  surface.putImageData(content, 0, 0);
  return surface.canvas.toDataURL("image/png");
};
