/*
 * Stores the photos and documents of an article, sends them back, chooses the main photo and
 * removes files. Each route first finds the article among the caller’s own rows, then works on a
 * gallery row and the stored file that its path names. The article keeps its main photo as that
 * same path in imageUrl, so adding, choosing and removing must keep the two in step. The file is
 * stored before its row is added, because the row takes its type from the store.
 */
import type { Area } from "@platform/core/area";
import { storeDocument, storePicture, type UploadedFile } from "@platform/core/http/uploads";
import type { Own } from "@platform/core/own";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import type { ArticleMedia } from "@/business/references/records/articleCatalog";
import { parseInput } from "@/core/records/inputs";
import { articleMedia, articles, requireArticle, type StoredArticle, type StoredMedia } from "./articleRecords";
import { referenceScope, references } from "./referenceScope";

const path = `${references}/articles/:id`;
/**
 * The flag is text, not a boolean. It may be missing, which leaves the main photo as it is.
 */
const uploadSchema = v.object({ primary: v.optional(v.picklist(["true", "false"])) });

export const mediaRoutes: Area = ({ get, post, put, remove }) => {
  // The creation of a product sends its photo and its gallery afterwards: adding either takes the same right.
  post(`${path}/photo`, referenceScope("create"), ({ own, store, params, files }) => {
    const article = requireArticle(own, params.id);
    if (article.imageUrl) throw new Refusal(409, "invalidState", "Ce produit a déjà une photo principale.");
    return addPhoto(own, store, article, files);
  });

  put(`${path}/photo`, referenceScope("update"), ({ own, store, params, files }) =>
    addPhoto(own, store, requireArticle(own, params.id), files),
  );

  post(`${path}/media`, referenceScope("create"), (context) => {
    const { own, store, params, body, files } = context;
    const article = requireArticle(own, params.id);
    const { primary } = parseInput(uploadSchema, body);
    // Choosing the main photo changes the article, so it takes the update right as well. The check
    // comes before the file is stored: a refusal leaves nothing behind.
    if (primary === "true") referenceScope("update")(context.request, context);
    const file = requireFile(files, "media");
    // The first five bytes choose the branch, not the file’s name: a PDF named “photo.jpg” is
    // still stored as a document. Everything else goes to addPicture.
    const isDocument = file.content.toString("latin1", 0, 5) === "%PDF-";
    const media = (isDocument ? addDocument : addPicture)(own, store, article, file);
    if (primary === "true") makePrimary(own, media);
  });

  get(`${path}/media/:mediaId/content`, referenceScope("read"), ({ own, store, params, reply }) => {
    const { type, content } = orRefuse(store.files.get(requireMedia(own, params).path), notFound);
    return reply.type(type).header("content-disposition", "attachment").send(content);
  });

  put(`${path}/media/:mediaId/primary`, referenceScope("update"), ({ own, params }) => {
    makePrimary(own, requireMedia(own, params));
  });

  remove(`${path}/media/:mediaId`, referenceScope("update"), ({ own, store, params }) => {
    const media = requireMedia(own, params);
    own(articleMedia).remove(media.id);
    store.files.remove(media.path);
    // Compared by path, as in listMedia: when the removed file was the main photo, the article
    // must stop pointing to it.
    if (requireArticle(own, media.articleId).imageUrl === media.path)
      own(articles).change(media.articleId, { imageUrl: null });
  });
};

/**
 * The position in the list gives sortOrder; it isn’t read from the row. A document gets no url,
 * and its content comes from the content route.
 */
export const listMedia = (own: Own, { id: articleId, imageUrl }: StoredArticle) =>
  own(articleMedia)
    .where({ articleId })
    .map(
      (media, sortOrder): ArticleMedia => ({
        id: media.id,
        url: isPicture(media) ? media.path : null,
        fileName: media.fileName,
        mimeType: media.mimeType,
        isPrimary: media.path === imageUrl,
        sortOrder,
      }),
    );

const notFound = "Ce média n’existe pas.";

/**
 * A media of another article gets the same refusal as one that doesn’t exist, so an id can’t be
 * used under the wrong article.
 */
const requireMedia = (own: Own, { id, mediaId }: Record<string, string>) => {
  const article = requireArticle(own, id);
  const media = own(articleMedia).get(mediaId);
  return orRefuse(media?.articleId === article.id ? media : null, notFound);
};

const requireFile = (files: UploadedFile[], name: string) => {
  const file = files.find(({ field }) => field === name);
  if (!file) throw invalidField(name, "Choisissez un fichier.");
  return file;
};

const isPicture = ({ mimeType }: StoredMedia) => mimeType.startsWith("image/");

/** The main photo is a picture of the gallery: the one that it replaces stays there. */
const addPhoto = (own: Own, store: Store, article: StoredArticle, files: UploadedFile[]) => {
  const { imageUrl } = makePrimary(own, addPicture(own, store, article, requireFile(files, "photo")));
  return { imageUrl };
};

/** A path that starts with "image/" gives the same URL under every storage entity, `articles` or `inventaire`. */
const addPicture = (own: Own, store: Store, article: StoredArticle, file: UploadedFile) =>
  addMedia(own, store, article, file, `image/${storePicture(store, "articles", file, file.field)}`);

const addDocument = (own: Own, store: Store, article: StoredArticle, file: UploadedFile) =>
  addMedia(own, store, article, file, storeDocument(store, file, file.field).path);

/**
 * The path must already be in the store, since the type is read from there. A long name keeps its
 * last 180 characters, and so its extension; a name of spaces becomes “Fichier”.
 */
const addMedia = (own: Own, store: Store, { id }: StoredArticle, { name }: UploadedFile, path: string) =>
  own(articleMedia).add({
    articleId: id,
    path,
    fileName: name.trim().slice(-180) || "Fichier",
    mimeType: orRefuse(store.files.get(path), notFound).type,
  });

const makePrimary = (own: Own, media: StoredMedia) => {
  if (!isPicture(media)) throw new Refusal(409, "invalidState", "La photo principale doit être une image.");
  return own(articles).change(media.articleId, { imageUrl: media.path });
};
