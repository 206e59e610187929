import type { QuaggaJSCodeReader, QuaggaJSResultObject } from "@ericblade/quagga2";
import { needsRepeatedRead } from "../scanCodeChecks";
import type { BarcodeFormat } from "../scanTypes";
import type { FrameDecoder } from "./frameDecoder";

const linearReaderByFormat: Partial<Record<BarcodeFormat, QuaggaJSCodeReader>> = {
  ean_13: "ean_reader",
  ean_8: "ean_8_reader",
  upc_a: "upc_reader",
  upc_e: "upc_e_reader",
  code_128: "code_128_reader",
  code_39: "code_39_reader",
  code_93: "code_93_reader",
  codabar: "codabar_reader",
  itf: "i2of5_reader",
};

/** The longer side of the picture that the decoder looks at: a larger one takes it longer and misleads it more. */
const decodedSize = 800;

/** Reads bar codes also when they are slanted, blurred or badly lit. */
export const createLinearDecoder = (
  formats: readonly BarcodeFormat[],
  maxAverageError: number,
): FrameDecoder | null => {
  const readers = formats.flatMap((format) => linearReaderByFormat[format] ?? []);
  if (readers.length === 0) return null;
  return async (picture) => {
    const decoder = await loadLinearDecoder();
    // Where it sees no code at all it gives nothing, whatever its types say.
    const reading: Partial<QuaggaJSResultObject> | undefined = await decoder.decodeSingle({
      src: picture.toDataURL("image/jpeg", 0.82),
      inputStream: { size: decodedSize },
      numOfWorkers: 0,
      locate: true,
      decoder: { readers },
    });
    const { codeResult, box = [] } = reading ?? {};
    if (!codeResult?.code || averageError(codeResult.decodedCodes) > maxAverageError) return null;
    const scale = Math.max(picture.width, picture.height) / decodedSize;
    return {
      code: codeResult.code,
      format: codeResult.format,
      isUncertain: needsRepeatedRead(codeResult.format),
      points: box.map(([x = Number.NaN, y = Number.NaN]) => ({ x: x * scale, y: y * scale })),
    };
  };
};

/** One load for the whole page: when it fails, the other decoders go on without it. */
const loadLinearDecoder = () => {
  loading ??= import("@ericblade/quagga2").then((module) => module.default);
  return loading;
};
let loading: Promise<typeof import("@ericblade/quagga2").default> | undefined;

const averageError = (characters: { error?: number }[]) => {
  const errors = characters.flatMap(({ error }) => (Number.isFinite(error) ? Number(error) : []));
  return errors.length === 0 ? 0 : errors.reduce((total, error) => total + error, 0) / errors.length;
};
