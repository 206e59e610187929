import * as v from "valibot";
import { coverSchema, largestPictureSize } from "@/core/records/espaceInputs";
import { parseInput } from "@/core/records/inputs";

const logoSchema = v.pipe(
  v.file(),
  v.check(({ type }) => type.toLowerCase().startsWith("image/"), "Le logo doit être une image."),
  v.check(({ size }) => size > 0 && size <= largestPictureSize, "Le logo doit contenir une image de 5 Mo maximum."),
);

/** Refuses pictures that the platform would refuse, before the workspace is created without them. */
export const validateEspaceCreationImages = (logo: File | null, cover: File | null) => {
  if (logo) parseInput(logoSchema, logo);
  if (cover) parseInput(coverSchema, cover);
};
