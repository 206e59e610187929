import { isImageUsable } from "../../preview/waitForDocumentAssets";
import { readAsPrinted } from "./previewLayer";
import { fetchResource, toDataUrl, withinTime } from "./resources";

const minimumDpi = 300;
const cssPixelsPerInch = 96;
const encodableTypes = ["image/jpeg", "image/png", "image/webp"];
const encodingQuality = 0.92;

const nameOf = ({ alt }: HTMLImageElement) => `« ${alt.trim() || "sans description"} »`;

/** The pictures of the pages as data URLs, in document order, each of at least 300 DPI at its printed size. */
export const embedImages = async (layer: HTMLElement): Promise<string[]> => {
  const images = [...layer.querySelectorAll("img")];
  await Promise.all(images.map(decode));
  const printed = readAsPrinted(layer, () => images.map((image) => ({ image, box: image.getBoundingClientRect() })));
  return Promise.all(printed.map(({ image, box }) => embedImage(image, box)));
};

const decode = async (image: HTMLImageElement) => {
  image.loading = "eager";
  // A failure rejects with the browser's own English sentence: the check below words it.
  await withinTime(`Le décodage de l’image ${nameOf(image)}`, () => image.decode().catch(() => {}));
  if (!isImageUsable(image)) throw new Error(`L’image ${nameOf(image)} n’est pas prête.`);
};

const embedImage = async (image: HTMLImageElement, { width, height }: DOMRect) => {
  const label = `L’image ${nameOf(image)}`;
  if (!(width > 0 && height > 0)) throw new Error(`${label} possède une taille imprimée invalide.`);
  const file = await fetchResource(image.currentSrc, label);
  const dpi = Math.min(image.naturalWidth / width, image.naturalHeight / height) * cssPixelsPerInch;
  const isSharpEnough = dpi >= minimumDpi || file.type.toLowerCase().includes("image/svg+xml");
  return toDataUrl(isSharpEnough ? file : await enlarge(file, minimumDpi / dpi));
};

const enlarge = async (file: Blob, factor: number): Promise<Blob> => {
  if (!encodableTypes.includes(file.type)) throw new Error(`Le type raster ${file.type} n’est pas pris en charge.`);
  // Drawn from the file: the page's own image comes from the API's origin and would taint the canvas.
  const bitmap = await createImageBitmap(file);
  const canvas = document.createElement("canvas");
  canvas.width = Math.ceil(bitmap.width * factor);
  canvas.height = Math.ceil(bitmap.height * factor);
  const context = canvas.getContext("2d");
  if (!context) throw new Error("Le canevas de préparation raster est indisponible.");
  context.imageSmoothingQuality = "high";
  context.drawImage(bitmap, 0, 0, canvas.width, canvas.height);
  bitmap.close();
  const enlarged = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, file.type, encodingQuality));
  if (!enlarged?.size || enlarged.type !== file.type) throw new Error("La préparation raster a échoué.");
  return enlarged;
};
