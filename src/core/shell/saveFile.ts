import { getNativeBridge } from "./nativeBridge";
import { offerDownload } from "./offerDownload";
import { BrevantilDocuments } from "./shellPlugins";

/** A multiple of three, so that the base64 texts of the slices join into that of the whole file. */
const sliceSize = 768 * 1024;

/** Saves a file for the person: every download of the application goes through here. */
export const saveFile = async (blob: Blob, fileName: string) => {
  const hasForbiddenCharacter = [...fileName].some((char) => char < " " || char === "/" || char === "\\");
  if (!fileName || fileName !== fileName.trim() || hasForbiddenCharacter) {
    throw new Error("Le nom du fichier est invalide.");
  }
  const bridge = getNativeBridge();
  if (bridge) await bridge.saveFile(blob, fileName);
  else offerDownload(blob, fileName);
};

/** The byte order mark tells a spreadsheet that the accents are in UTF-8. */
export const saveCsv = (csv: string, fileName: string) =>
  saveFile(new Blob(["\uFEFF", csv], { type: "text/csv;charset=utf-8" }), fileName);

/** Writes a file slice by slice, never holding the whole of it as text, and hands it to the device. */
export const saveFileOnDevice = async (blob: Blob, fileName: string) => {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  const file = { path: `exports/${crypto.randomUUID()}/${fileName}`, directory: Directory.Cache };
  const readSlice = (offset: number) => readFileAsBase64(blob.slice(offset, offset + sliceSize));

  const { uri } = await Filesystem.writeFile({ ...file, data: await readSlice(0), recursive: true });
  for (let offset = sliceSize; offset < blob.size; offset += sliceSize) {
    await Filesystem.appendFile({ ...file, data: await readSlice(offset) });
  }
  await BrevantilDocuments.export({ uri, filename: fileName, mimeType: blob.type || "application/octet-stream" });
};

export const readFileAsBase64 = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onerror = () => reject(new Error("Le fichier ne peut pas être lu."));
    reader.onload = () => {
      if (typeof reader.result !== "string") return reject(new Error("Lecture du fichier invalide."));
      // For an empty file some web views give "data:" without a comma.
      const [, base64 = ""] = reader.result.split(",", 2);
      resolve(base64);
    };
    reader.readAsDataURL(blob);
  });
