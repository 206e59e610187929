import { createSurface } from "@/ui/photoEditor/canvasSurface";
import { decodeImage } from "@/ui/photoEditor/decodeImage";

const maxWidth = 1200;

/** The picture as a data URL: it is stored with the design, and a phone’s photo would be too heavy for it. */
export const embedPicture = async (file: Blob) => {
  const image = await decodeImage(file);
  const scale = Math.min(1, maxWidth / image.naturalWidth);
  const [width, height] = [Math.round(image.naturalWidth * scale), Math.round(image.naturalHeight * scale)];
  const surface = createSurface({ width, height });
  surface.imageSmoothingQuality = "high";
  surface.drawImage(image, 0, 0, width, height);
  return surface.canvas.toDataURL("image/webp", 0.85);
};
