/**
 * Checks the optional logo and cover by declared type, then by size, and throws at the first
 * problem. Both share the same size limit.
 */
const largestSize = 5 * 1024 * 1024;

export const coverTypes = ["image/jpeg", "image/png", "image/webp"];

/**
 * Accepts 1 to 5,242,880 bytes, both ends included. An empty file and an oversized one get the
 * same message.
 */
const requireSize = ({ size }: File, message: string) => {
  if (size === 0 || size > largestSize) throw new Error(message);
};

/** Refuses pictures that the platform would refuse, before the workspace is created without them. */
export const validateEspaceCreationImages = (logo: File | null, cover: File | null) => {
  if (logo) {
    if (!logo.type.toLowerCase().startsWith("image/")) throw new Error("Le logo doit être une image.");
    requireSize(logo, "Le logo doit contenir une image de 5 Mo maximum.");
  }
  if (cover) {
    if (!coverTypes.includes(cover.type)) throw new Error("Choisissez une couverture JPEG, PNG ou WebP.");
    requireSize(cover, "La couverture doit contenir une image de 5 Mo maximum.");
  }
};
