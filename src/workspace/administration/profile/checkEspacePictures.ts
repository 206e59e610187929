/*
 * Checks the logo first, then the cover, and throws at the first problem found. A null picture is
 * skipped.
 */
import { coverTypes } from "./validateEspaceCreationImages";

/**
 * 5 × 1024 × 1024 is 5,242,880 bytes. A file of exactly that size passes, one byte more does not.
 */
const largestSize = 5 * 1024 * 1024;

/** Refuses pictures that the platform would refuse, before anything is saved. */
export const checkEspacePictures = (logo: File | null, cover: File | null) => {
  if (logo) {
    if (!logo.type.toLowerCase().startsWith("image/")) throw new Error("Le logo doit être une image.");
    if (logo.size === 0) throw new Error("Le fichier du logo est vide.");
    if (logo.size > largestSize) throw new Error("Le logo ne doit pas dépasser 5 Mo.");
  }
  if (cover) {
    if (!coverTypes.includes(cover.type)) throw new Error("Choisissez une couverture JPEG, PNG ou WebP.");
    if (cover.size === 0 || cover.size > largestSize)
      throw new Error("La couverture doit contenir une image de 5 Mo maximum.");
  }
};
