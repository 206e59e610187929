import type { Accept } from "react-dropzone";

const typeByExtension: Record<string, string | undefined> = {
  ".pdf": "application/pdf",
  ".jpg": "image/jpeg",
  ".jpeg": "image/jpeg",
  ".png": "image/png",
  ".webp": "image/webp",
};

/** Reads a list such as ".pdf, image/*" into the types of file that a drop zone takes. */
export const acceptedTypes = (accept: string): Accept =>
  Object.fromEntries(
    accept
      .split(/[\s,]+/)
      .filter(Boolean)
      .map((piece) => {
        const type = piece.startsWith(".") ? typeByExtension[piece] : piece;
        // Of any other extension the end of the file's name decides; the engine wants some type beside it.
        return type ? [type, []] : [`application/x-${piece.slice(1)}`, [piece]];
      }),
  );
