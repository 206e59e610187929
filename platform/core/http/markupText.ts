const characters: Record<string, string> = { amp: "&", lt: "<", gt: ">", quot: '"', nbsp: " " };

export const decodeEntities = (text: string) =>
  text.replace(/&(?:(amp|lt|gt|quot|nbsp)|#(\d{1,6}|x[\da-fA-F]{1,5}));/g, (entity, name = "", code?: string) =>
    code ? String.fromCodePoint(Number(`0${code}`)) : (characters[name] ?? entity),
  );

/** The text that markup shows, a line for each block. */
export const toPlainText = (markup: string) =>
  decodeEntities(
    markup
      .replace(/<!--[\s\S]*?(-->|$)|<(head|style|script)\b[\s\S]*?(<\/\2>|$)/gi, "")
      .replace(/\s+/g, " ")
      .replace(/<(br|\/p|\/div|\/h\d|\/li|\/tr)\b[^<>]*>/gi, "\n")
      .replace(/<[^<>]*>/g, ""),
  )
    .split("\n")
    .map((line) => line.trim())
    .filter(Boolean)
    .join("\n");
