/*
 * Takes in files for an asset and hands them back as downloads. An upload passes through the
 * document store, which says what the content is, and ends as a row of `assetFiles` that keeps the
 * stored path beside a cleaned name. A download goes the other way, from the row to the stored
 * bytes. Both resolve the asset from the address first, so a file is reached only through the
 * asset that it belongs to.
 */
import type { Area } from "@platform/core/area";
import { storeDocument } from "@platform/core/http/uploads";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { textField } from "@/modules/assets/records/fields";
import { type AssetFile, isAssetPhoto, maxAssetPhotos, photoLimitMessage } from "@/modules/assets/records/file";
import { assetFiles, requireAsset } from "../collections";
import { mayChange, mayRead } from "../scopes";

const notFound = "Ce document n’existe pas.";

export const fileRoutes: Area = ({ get, post }) => {
  // The bytes tell a photo from a document: the request’s `fileType` is not read.
  post("/api/assets/:uid/files", mayChange, ({ own, store, params, body, files: [file] }): AssetFile => {
    const assetId = requireAsset(own, params.uid).id;
    const { fileName } = parseInput(v.object({ fileName: textField(180) }), body);
    if (!file) throw invalidField("file", "Sélectionnez un fichier à envoyer.");

    // The file is stored before the photo limit is checked, because the type that tells a photo
    // comes from storing it.
    const stored = storeDocument(store, file, "file");
    const isPhoto = stored.type.startsWith("image/");
    // Only photos count towards the limit, so an asset that has all its photos still takes a PDF.
    if (isPhoto && own(assetFiles).where({ assetId }).filter(isAssetPhoto).length >= maxAssetPhotos)
      throw new Refusal(409, "invalidState", photoLimitMessage);

    // `path` is split off so that the answer doesn’t tell the client where the content is stored.
    const { path, ...added } = own(assetFiles).add({
      assetId,
      path: stored.path,
      fileName: savableName(fileName || file.name, stored.path),
      fileType: isPhoto ? "photo" : "document",
      mimeType: stored.type,
      createdAt: now(),
    });
    return added;
  });

  get("/api/assets/:uid/files/:fileId/download", mayRead, ({ own, store, params, reply }) => {
    const assetId = requireAsset(own, params.uid).id;
    // The search is by asset and by id together: the id of another asset’s file gives the same
    // refusal as an id that doesn’t exist.
    const { path } = orRefuse(own(assetFiles).find({ assetId, id: Number(params.fileId) }), notFound);
    const { type, content } = orRefuse(store.files.get(path), notFound);
    // The browser is told to save the content, not to show it, and not to guess another type for
    // it.
    return reply
      .type(type)
      .headers({ "content-disposition": "attachment", "x-content-type-options": "nosniff" })
      .send(content);
  });
};

/** A name that a device accepts, and whose extension is the content’s: "page.html" is never saved as a page. */
const savableName = (name: string, storedPath: string) => {
  const cleaned = name.replace(/[\p{Cc}/\\]/gu, "-").trim() || "document";
  const extension = storedPath.slice(storedPath.lastIndexOf("."));
  // "a.JPEG" is compared as "a.jpg", so it keeps its name when the stored extension is ".jpg".
  const isRight = cleaned
    .toLowerCase()
    .replace(/\.jpeg$/, ".jpg")
    .endsWith(extension);
  // The cut is made at the front to spare the extension: a name of 180 characters that gains
  // ".pdf" loses its first 4.
  return (isRight ? cleaned : cleaned + extension).slice(-180).trim();
};
