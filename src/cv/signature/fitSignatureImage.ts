/*
 * Turns an imported image into a PNG of a fixed size by decoding it, scaling it onto a new surface
 * and encoding that surface.
 */
import { createSurface, encodeCanvas } from "@/ui/photoEditor/canvasSurface";
import { decodeImage } from "@/ui/photoEditor/decodeImage";
import type { Size } from "@/ui/photoEditor/photoGeometry";

/** The picture, whole and centred, on a transparent PNG of the given size. */
export const fitSignatureImage = async (file: Blob, size: Size) => {
  const image = await decodeImage(file);
  const surface = createSurface(size, "Le contexte d’importation est indisponible.");
  // The smaller ratio wins, so nothing is cropped: 1800 × 300 on 900 × 300 gives 0.5, hence 900 ×
  // 150 drawn at y = 75.
  const scale = Math.min(size.width / image.naturalWidth, size.height / image.naturalHeight);
  const [width, height] = [image.naturalWidth * scale, image.naturalHeight * scale];
  surface.imageSmoothingQuality = "high";
  surface.drawImage(image, (size.width - width) / 2, (size.height - height) / 2, width, height);
  return encodeCanvas(surface.canvas, { failure: "La conversion de l’image importée a échoué." });
};
