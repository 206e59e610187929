// This copy is a third smaller than the one for older browsers.
import {
  BinaryBitmap,
  DecodeHintType,
  HTMLCanvasElementLuminanceSource,
  HybridBinarizer,
  MultiFormatReader,
  BarcodeFormat as NumberedFormat,
} from "@zxing/library/es2015";
import { type BarcodeFormat, barcodeFormats } from "../scanTypes";
import type { CodeReading } from "./frameDecoder";

const numberedFormats: Record<BarcodeFormat, NumberedFormat> = {
  ean_13: NumberedFormat.EAN_13,
  ean_8: NumberedFormat.EAN_8,
  upc_a: NumberedFormat.UPC_A,
  upc_e: NumberedFormat.UPC_E,
  code_128: NumberedFormat.CODE_128,
  code_39: NumberedFormat.CODE_39,
  code_93: NumberedFormat.CODE_93,
  codabar: NumberedFormat.CODABAR,
  itf: NumberedFormat.ITF,
  qr_code: NumberedFormat.QR_CODE,
  data_matrix: NumberedFormat.DATA_MATRIX,
  pdf417: NumberedFormat.PDF_417,
  aztec: NumberedFormat.AZTEC,
};

/** Throws when the picture holds no code. */
export const readAnyCode = (picture: HTMLCanvasElement, formats: readonly BarcodeFormat[]): CodeReading => {
  const hints = new Map([[DecodeHintType.POSSIBLE_FORMATS, formats.map((format) => numberedFormats[format])]]);
  const bitmap = new BinaryBitmap(new HybridBinarizer(new HTMLCanvasElementLuminanceSource(picture)));
  const result = new MultiFormatReader().decode(bitmap, hints);
  return {
    code: result.getText(),
    // The check digit is tested by the format's name, which this library replaces by a number.
    format: barcodeFormats.find((format) => numberedFormats[format] === result.getBarcodeFormat()) ?? "",
    points: result.getResultPoints().map((point) => ({ x: point.getX(), y: point.getY() })),
  };
};
