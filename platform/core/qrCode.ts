import { BarcodeFormat, QRCodeWriter } from "@zxing/library";

/** A QR code as SVG. */
export const drawQrCode = (text: string) => {
  const dots = new QRCodeWriter().encode(text, BarcodeFormat.QR_CODE, 0, 0, new Map());
  const size = dots.getWidth();
  const dark = Array.from({ length: size * size }, (_, index) => [index % size, Math.floor(index / size)] as const)
    .filter(([x, y]) => dots.get(x, y))
    .map(([x, y]) => `M${x} ${y}h1v1h-1z`);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" shape-rendering="crispEdges"><path fill="#fff" d="M0 0h${size}v${size}H0z"/><path d="${dark.join("")}"/></svg>`;
};

export const qrCodeDataUrl = (text: string) =>
  `data:image/svg+xml;base64,${Buffer.from(drawQrCode(text)).toString("base64")}`;
