type Size = { width: number; height: number };

/** The size in pixels that a picture's header gives, or null when it can't be read. */
export const readPictureSize = (content: Buffer, type: string): Size | null => {
  try {
    return readers[type]?.(content) ?? null;
  } catch (error) {
    // The file ends within its header.
    if (error instanceof RangeError) return null;
    throw error;
  }
};

const readPng = (content: Buffer) => ({ width: content.readUInt32BE(16), height: content.readUInt32BE(20) });

/** The frame's header is the first of the segments C0 to CF that holds no table. */
const isFrameHeader = (marker: number) => marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);

const readJpeg = (content: Buffer) => {
  let start = 2;
  while (content.readUInt8(start) !== 0xff || !isFrameHeader(content.readUInt8(start + 1))) {
    // Decoders skip what stands between two segments, so that a size behind it counts too.
    const isSegment = content.readUInt8(start) === 0xff && ![0x00, 0xff].includes(content.readUInt8(start + 1));
    start += isSegment ? 2 + content.readUInt16BE(start + 2) : 1;
  }
  return { height: content.readUInt16BE(start + 5), width: content.readUInt16BE(start + 7) };
};

const readWebp = (content: Buffer) => {
  const format = content.toString("latin1", 12, 16);
  if (format === "VP8X") return { width: content.readUIntLE(24, 3) + 1, height: content.readUIntLE(27, 3) + 1 };
  if (format === "VP8L") {
    const bits = content.readUInt32LE(21);
    return { width: (bits & 0x3fff) + 1, height: ((bits >>> 14) & 0x3fff) + 1 };
  }
  return { width: content.readUInt16LE(26) & 0x3fff, height: content.readUInt16LE(28) & 0x3fff };
};

/** Browsers draw the first frame whole, even where it is larger than the screen that the header gives. */
const readGif = (content: Buffer) => {
  const flags = content.readUInt8(10);
  let start = 13 + (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0);
  while (content.readUInt8(start) === 0x21) {
    start += 2;
    while (content.readUInt8(start) > 0) start += content.readUInt8(start) + 1;
    start += 1;
  }
  return {
    width: Math.max(content.readUInt16LE(6), content.readUInt16LE(start + 5)),
    height: Math.max(content.readUInt16LE(8), content.readUInt16LE(start + 7)),
  };
};

const readers: Record<string, (content: Buffer) => Size> = {
  "image/png": readPng,
  "image/jpeg": readJpeg,
  "image/webp": readWebp,
  "image/gif": readGif,
};
