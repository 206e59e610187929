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
        // Any other extension is matched on the file name; react-dropzone needs some MIME type as its key.
        return type ? [type, []] : [`application/x-${piece.slice(1)}`, [piece]];
      }),
  );
