import { loadUnpdf } from "@platform/reading/loadUnpdf";
import { BinaryBitmap, DecodeHintType, HybridBinarizer, QRCodeReader, RGBLuminanceSource } from "@zxing/library";

// The PDF library trims a font’s buffer with this method, which Node has only from version 21.
if (!("transferToFixedLength" in ArrayBuffer.prototype))
  Object.defineProperty(ArrayBuffer.prototype, "transferToFixedLength", {
    value(this: ArrayBuffer, length?: number) {
      return this.slice(0, length);
    },
  });

/** What the pictures on one page of a PDF, from 1, say as QR codes. */
export const readQrCodes = async (pdf: Buffer, pageNumber: number) => {
  const { extractImages } = await loadUnpdf();
  return (await extractImages(new Uint8Array(pdf), pageNumber)).map(({ data, width, height }) => {
    const pixels = new Int32Array(data.slice().buffer);
    const bitmap = new BinaryBitmap(new HybridBinarizer(new RGBLuminanceSource(pixels, width, height)));
    return new QRCodeReader().decode(bitmap, new Map([[DecodeHintType.PURE_BARCODE, true]])).getText();
  });
};
