/**
 * Decodes a blob into an image element, releasing its temporary object URL on success and on
 * failure.
 */
export const decodeImage = async (file: Blob) => {
  const image = new Image();
  image.src = URL.createObjectURL(file);
  try {
    await image.decode();
    return image;
  } catch (cause) {
    throw new Error("Le fichier sélectionné n’est pas une image valide.", { cause });
  } finally {
    URL.revokeObjectURL(image.src);
  }
};
