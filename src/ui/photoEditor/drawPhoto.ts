/*
 * Redraws the framed image at its output size and encodes it. The picture is first drawn alone on
 * a transparent canvas, where signature pixels can be retouched, and then laid over the background
 * on a second one.
 */
import { createSurface, encodeCanvas } from "./canvasSurface";
import { filterOf, type PhotoEdition } from "./photoEdition";
import { placeImage, type Size } from "./photoGeometry";
import { retouchSignature } from "./retouchSignature";

type PhotoOutput = { size: Size; type: string; quality: number; isSignature: boolean };

/** Draws what the frame shows, at the size and in the format in which it is kept. */
export const drawPhoto = async (image: HTMLImageElement, frame: Size, edition: PhotoEdition, output: PhotoOutput) => {
  const { size, type, quality, isSignature } = output;
  const { isTransparent, backgroundColor, recolorsInk, inkColor } = edition;
  // Without a natural size there is nothing to draw, and placeImage would divide by zero.
  if (image.naturalWidth === 0) throw new Error("L’image n’a pas pu être lue.");

  const picture = createSurface(size);
  const { left, top, width, height } = placeImage(
    { width: image.naturalWidth, height: image.naturalHeight },
    frame,
    edition,
  );
  // From here on, coordinates are in frame units: 800 pixels for a frame of 360 is a scale of
  // about 2.22.
  picture.scale(size.width / frame.width, size.height / frame.height);
  // The origin moves to the image's centre before the rotation, so that it turns around its own
  // middle.
  picture.translate(left + width / 2, top + height / 2);
  picture.rotate((edition.rotation * Math.PI) / 180);
  picture.filter = filterOf(edition);
  picture.imageSmoothingQuality = "high";
  picture.drawImage(image, -width / 2, -height / 2, width, height);

  if (isSignature) {
    // Pixel access ignores the scale and rotation set above, so this covers the whole canvas.
    const content = picture.getImageData(0, 0, size.width, size.height);
    retouchSignature(content.data, { clearsPaper: isTransparent, inkColor: recolorsInk ? inkColor : null });
    picture.putImageData(content, 0, 0);
  }

  const result = createSurface(size);
  // JPEG has no transparency: the encoder would turn it black.
  if (!isTransparent || type === "image/jpeg") {
    result.fillStyle = backgroundColor;
    result.fillRect(0, 0, size.width, size.height);
  }
  // Drawn rather than copied as pixels, so that transparent parts let the background through.
  result.drawImage(picture.canvas, 0, 0);
  return encodeCanvas(result.canvas, { type, quality, failure: "L’image n’a pas pu être enregistrée." });
};
