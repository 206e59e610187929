import { crc32, deflateSync } from "node:zlib";
import { BarcodeFormat, QRCodeWriter } from "@zxing/library";

const encode = (text: string) => new QRCodeWriter().encode(text, BarcodeFormat.QR_CODE, 0, 0, new Map());

/** A QR code as SVG. */
export const drawQrCode = (text: string) => {
  const dots = encode(text);
  const size = dots.getWidth();
  const dark = Array.from({ length: size * size }, (_, index) => [index % size, Math.floor(index / size)] as const)
    .filter(([x, y]) => dots.get(x, y))
    .map(([x, y]) => `M${x} ${y}h1v1h-1z`);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" shape-rendering="crispEdges"><path fill="#fff" d="M0 0h${size}v${size}H0z"/><path d="${dark.join("")}"/></svg>`;
};

export const qrCodeDataUrl = (text: string) =>
  `data:image/svg+xml;base64,${Buffer.from(drawQrCode(text)).toString("base64")}`;

/** Pixels a dot. At one bit a pixel, a dot is two whole bytes wide. */
const dotSize = 16;

/** A QR code as a black and white PNG, large enough to print. */
export const qrCodePng = (text: string) => {
  const dots = encode(text);
  const size = dots.getWidth();
  const lines = Array.from({ length: size }, (_, y) => {
    // A line of pixels starts with its filter: 0, none.
    const line = Buffer.alloc(1 + size * 2);
    for (let x = 0; x < size; x++) if (!dots.get(x, y)) line.writeUInt16BE(0xffff, 1 + x * 2);
    return Buffer.alloc(line.length * dotSize, line);
  });
  const side = uint32(size * dotSize);
  return Buffer.concat([
    Buffer.from("\x89PNG\r\n\x1a\n", "latin1"),
    pngChunk("IHDR", Buffer.concat([side, side, Buffer.of(1, 0, 0, 0, 0)])),
    pngChunk("IDAT", deflateSync(Buffer.concat(lines))),
    pngChunk("IEND", Buffer.alloc(0)),
  ]);
};

const pngChunk = (name: string, data: Buffer) => {
  const content = Buffer.concat([Buffer.from(name), data]);
  return Buffer.concat([uint32(data.length), content, uint32(crc32(content))]);
};

const uint32 = (value: number) => Buffer.of(value >>> 24, value >>> 16, value >>> 8, value);
