import type { Size } from "./photoGeometry";

/** A transparent canvas outside the page; `failure` is the message thrown when the browser has none to give. */
export const createSurface = (size: Size, failure = "Aucune surface de dessin n’est disponible.") => {
  const surface = Object.assign(document.createElement("canvas"), size).getContext("2d");
  if (!surface) throw new Error(failure);
  return surface;
};

type Encoding = { type?: string; quality?: number; failure: string };

export const encodeCanvas = (canvas: HTMLCanvasElement, { type = "image/png", quality, failure }: Encoding) =>
  new Promise<Blob>((resolve, reject) =>
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error(failure))), type, quality),
  );
