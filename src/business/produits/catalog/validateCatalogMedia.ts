const largestFile = 5 * 1024 * 1024;

const isImage = ({ type }: File) => type.toLowerCase().startsWith("image/");

export const validateCatalogMedia = (files: readonly File[]) => {
  for (const file of files) {
    if (!isImage(file) && file.type.toLowerCase() !== "application/pdf")
      return `Format de fichier non pris en charge : ${file.name}`;
    if (file.size === 0 || file.size > largestFile)
      return `Chaque média doit être non vide et limité à 5 Mo : ${file.name}`;
  }
  return null;
};

export const validateProductPhoto = (file: File | null) => {
  if (!file) return null;
  return isImage(file) ? validateCatalogMedia([file]) : "La photo principale doit être une image.";
};
