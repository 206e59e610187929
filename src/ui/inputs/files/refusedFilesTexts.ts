import { ErrorCode, type FileRejection } from "react-dropzone";

/** Why files of a drop were left out, a sentence for each reason. */
export const refusedFilesTexts = (rejections: readonly FileRejection[], maxFiles: number) => {
  const namesOf = (code: ErrorCode) =>
    rejections.filter(({ errors }) => errors[0]?.code === code).map(({ file }) => file.name);
  const ofWrongType = namesOf(ErrorCode.FileInvalidType);
  const tooMany = namesOf(ErrorCode.TooManyFiles);
  return [
    ofWrongType.length > 0 && `Type de fichier non accepté : ${ofWrongType.join(", ")}.`,
    tooMany.length > 0 &&
      `${maxFiles > 1 ? `${maxFiles} fichiers au plus à la fois` : "Un seul fichier à la fois"} ; non ajoutés : ${tooMany.join(", ")}.`,
  ].filter((text) => text !== false);
};
