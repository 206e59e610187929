import { constants, inflateSync } from "node:zlib";
import { megabyte } from "../core/http/requests";
import { unpacksTooLarge } from "./refusals";

/** Far more than two hundred pages of text and drawings hold, and still read within a minute. */
const mostUnpacked = 100 * megabyte;
/** What a stream counts for at least, since a file can hold a million empty ones. */
const leastLength = 1000;

/** Refuses a PDF whose contents are too much for its reader. Pictures are left out, since their pixels are limited. */
export const checkUnpackedSize = (pdf: Buffer) => {
  let size = 0;
  for (let start = pdf.indexOf("stream"); start >= 0; start = pdf.indexOf("stream", start + 6)) {
    const dictionary =
      pdf
        .toString("latin1", Math.max(0, start - 1000), start)
        .split("obj")
        .at(-1) ?? "";
    if (dictionary.endsWith("end") || /\/Subtype\s*\/Image\b/.test(dictionary)) continue;
    const lineEnd = pdf.indexOf("\n", start);
    size += leastLength + unpackedLength(pdf.subarray(lineEnd + 1));
    if (size > mostUnpacked) throw unpacksTooLarge();
  }
};

/** Of the compressed data that these bytes start with, which can be compressed again; 0 for any other data. */
const unpackedLength = (bytes: Buffer): number => {
  if (bytes.length === 0) return 0;
  try {
    const unpacked = inflateSync(bytes, { finishFlush: constants.Z_SYNC_FLUSH, maxOutputLength: mostUnpacked });
    return unpacked.length + unpackedLength(unpacked);
  } catch (error) {
    return Object(error).code === "ERR_BUFFER_TOO_LARGE" ? Number.POSITIVE_INFINITY : 0;
  }
};
