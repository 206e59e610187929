/** Everything that the person has changed on the picked image. */
export type PhotoEdition = {
  zoom: number;
  /** How far the image was dragged, in units of the frame. */
  x: number;
  y: number;
  rotation: number;
  brightness: number;
  contrast: number;
  saturation: number;
  grayscale: number;
  isTransparent: boolean;
  backgroundColor: string;
  recolorsInk: boolean;
  inkColor: string;
};

/** A colour field only reads the six-digit form. */
const expandColor = (color: string) => color.trim().replace(/^#(\w)(\w)(\w)$/, "#$1$1$2$2$3$3");

export const startEdition = (backgroundColor: string | null): PhotoEdition => ({
  zoom: 0,
  x: 0,
  y: 0,
  rotation: 0,
  brightness: 100,
  contrast: 100,
  saturation: 100,
  grayscale: 0,
  isTransparent: !backgroundColor,
  backgroundColor: expandColor(backgroundColor ?? "") || "#ffffff",
  recolorsInk: false,
  inkColor: "#111827",
});

/** The adjustments as a CSS filter, for both the preview and the canvas. */
export const filterOf = ({ brightness, contrast, saturation, grayscale }: PhotoEdition) =>
  `brightness(${brightness}%) contrast(${contrast}%) saturate(${saturation}%) grayscale(${grayscale}%)`;
