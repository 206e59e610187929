export const clipSize = { width: 1280, height: 720 };
const { width, height } = clipSize;
const barWidth = 6;

/** The seven bars of each digit, as the left half of an EAN-13 writes them; the rest follows from these. */
const digits = "0001101 0011001 0010011 0111101 0100011 0110001 0101111 0111011 0110111 0001011".split(" ");
/** Which of the left digits are mirrored: that is how the first digit is written. */
const mirrored = "000000 001011 001101 001110 010011 011001 011100 010101 010110 011010".split(" ");

const invert = (bars: string) => bars.replace(/./g, (bar) => (bar === "1" ? "0" : "1"));
const reverse = (bars: string) => [...bars].reverse().join("");

const encodeEan13 = (code: string) => {
  const [first = 0, ...rest] = [...code].map(Number);
  const halves = rest.map((digit, index) => {
    const bars = digits[digit] ?? "";
    if (index >= 6) return invert(bars);
    return mirrored[first]?.[index] === "1" ? reverse(invert(bars)) : bars;
  });
  return `101${halves.slice(0, 6).join("")}01010${halves.slice(6).join("")}101`;
};

/** A film of one picture, as a browser's pretended camera plays it. One byte of grey a pixel, row after row. */
export const clipOfPicture = (greys: Buffer) => {
  const colors = Buffer.alloc((width * height) / 2, 128);
  const header = `YUV4MPEG2 W${width} H${height} F10:1 Ip A1:1 C420jpeg\nFRAME\n`;
  return Buffer.concat([Buffer.from(header), greys, colors]);
};

/** The film of a bar code in the middle, on white. */
export const drawCodeClip = (code: string) => {
  const bars = encodeEan13(code);
  const row = Buffer.alloc(width, 235);
  const left = (width - bars.length * barWidth) / 2;
  for (const [index, bar] of [...bars].entries())
    if (bar === "1") row.fill(16, left + index * barWidth, left + (index + 1) * barWidth);
  return clipOfPicture(Buffer.concat(Array.from({ length: height }, () => row)));
};
