import { createHash, randomUUID } from "node:crypto";
import { invalidField } from "../refusal";
import type { Store } from "../store";
import { readPictureSize } from "./readPictureSize";

export type UploadedFile = { field: string; name: string; content: Buffer };

/** The type is detected from the first bytes: the name and the declared type can't be trusted. */
const knownTypes = [
  { type: "image/png", extension: "png", start: /^\x89PNG\r\n/ },
  { type: "image/jpeg", extension: "jpg", start: /^\xff\xd8\xff/ },
  { type: "image/webp", extension: "webp", start: /^RIFF.{4}WEBP/s },
  { type: "image/gif", extension: "gif", start: /^GIF8/ },
  { type: "application/pdf", extension: "pdf", start: /^%PDF-/ },
];
const largestFile = 5 * 1024 * 1024;
/** A small file can hold a picture that fills the memory of all who see it. */
const mostPixels = 40_000_000;

export const detectFileType = (content: Buffer) =>
  knownTypes.find(({ start }) => start.test(content.toString("latin1", 0, 16)));

const checkFile = (accepted: RegExp, file: UploadedFile | undefined, field: string) => {
  const found = file && detectFileType(file.content);
  if (!file || !found || !accepted.test(found.type))
    throw invalidField(field, "Choisissez un fichier dont le format est accepté.");
  if (file.content.length > largestFile) throw invalidField(field, "Le fichier ne doit pas dépasser 5 Mo.");
  const { width = 0, height = 0 } = readPictureSize(file.content, found.type) ?? {};
  if (width * height > mostPixels) throw invalidField(field, "L’image ne doit pas dépasser 40 mégapixels.");
  return { ...found, content: file.content };
};

const storeFile = (store: Store, folder: string, accepted: RegExp, file: UploadedFile | undefined, field: string) => {
  const { type, extension, content } = checkFile(accepted, file, field);
  const path = `${folder}/${randomUUID()}.${extension}`;
  store.files.put(path, { type, content });
  return { path, type, checksum: createHash("sha256").update(content).digest("hex") };
};

/** The bytes of an uploaded picture that is not kept. */
export const readPicture = (file: UploadedFile | undefined, field: string) =>
  checkFile(/^image\//, file, field).content;

/** Stores a public picture and returns the path to put in a record. */
export const storePicture = (store: Store, entity: string, file: UploadedFile | undefined, field: string) =>
  storeFile(store, `image/${entity}`, /^image\//, file, field).path.replace("image/", "");

/** Stores a private document, which no public route serves. */
export const storeDocument = (store: Store, file: UploadedFile, field: string) =>
  storeFile(store, "documents", /^(image\/(png|jpeg|webp)|application\/pdf)$/, file, field);
