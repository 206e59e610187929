import { createHash, randomUUID } from "node:crypto";
import type { FastifyRequest } from "fastify";
import { invalidField } from "./refusal";
import type { Store } from "./store";

type UploadedFile = { field: string; name: string; content: Buffer };

/** A multipart form: its texts by name, a list where a name comes again, and its files in their order. */
export const readUpload = async (request: FastifyRequest) => {
  const fields: Record<string, unknown> = {};
  const files: UploadedFile[] = [];
  for await (const part of request.parts())
    if (part.type === "file")
      files.push({ field: part.fieldname, name: part.filename, content: await part.toBuffer() });
    else fields[part.fieldname] = part.fieldname in fields ? [fields[part.fieldname], part.value].flat() : part.value;
  return { fields, files };
};

/** What a file is, told by its first bytes: its name and its announced type can say anything. */
const knownTypes = [
  { type: "image/png", extension: "png", start: /^\x89PNG\r\n/ },
  { type: "image/jpeg", extension: "jpg", start: /^\xff\xd8\xff/ },
  { type: "image/webp", extension: "webp", start: /^RIFF.{4}WEBP/s },
  { type: "image/gif", extension: "gif", start: /^GIF8/ },
  { type: "application/pdf", extension: "pdf", start: /^%PDF-/ },
];
const largestFile = 5 * 1024 * 1024;

const keepFile = (store: Store, folder: string, accepted: RegExp, file: UploadedFile | undefined, field: string) => {
  const found = knownTypes.find(({ start }) => start.test(file?.content.toString("latin1", 0, 16) ?? ""));
  if (!file || !found || !accepted.test(found.type))
    throw invalidField(field, "Choisissez un fichier dont le format est accepté.");
  if (file.content.length > largestFile) throw invalidField(field, "Le fichier ne doit pas dépasser 5 Mo.");
  const path = `${folder}/${randomUUID()}.${found.extension}`;
  store.files.put(path, { type: found.type, content: file.content });
  return { path, type: found.type, checksum: createHash("sha256").update(file.content).digest("hex") };
};

/** Keeps a picture that everybody may see; the result is what a record holds of it. */
export const keepPicture = (store: Store, entity: string, file: UploadedFile | undefined, field: string) =>
  keepFile(store, `image/${entity}`, /^image\//, file, field).path.replace("image/", "");

/** Keeps a document that only its owners and the platform's staff may see. */
export const keepDocument = (store: Store, file: UploadedFile, field: string) =>
  keepFile(store, "documents", /^(image\/(png|jpeg|webp)|application\/pdf)$/, file, field);
