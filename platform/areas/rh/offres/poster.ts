/*
 * Checks an uploaded poster and keeps it among the store’s files, or removes it. The offer holds
 * only the address and the size in pixels, and both functions put the same prefix before that
 * address to find the file.
 */
import { randomUUID } from "node:crypto";
import { readPictureSize } from "@platform/core/http/readPictureSize";
import { detectFileType, type UploadedFile } from "@platform/core/http/uploads";
import { invalidField } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import {
  isRhPosterFile,
  isRhPosterSize,
  type RhPoster,
  rhPosterRefused,
  rhPosterUnreadable,
} from "@/modules/rh/records/offer";

/** Stores an offer's poster, for any page to show. */
export const storePoster = (store: Store, { field, content }: UploadedFile): RhPoster => {
  // The type is found from the content, so a file that merely calls itself a PNG is refused.
  const found = detectFileType(content);
  if (!found || !isRhPosterFile({ type: found.type, size: content.length })) throw invalidField(field, rhPosterRefused);
  const size = readPictureSize(content, found.type);
  if (!size || !isRhPosterSize(size)) throw invalidField(field, rhPosterUnreadable);
  // A fresh name for each upload, so a new poster does not share its address with an old one.
  const url = `rh/${randomUUID()}.${found.extension}`;
  store.files.put(`image/${url}`, { type: found.type, content });
  return { url, ...size };
};

/**
 * An offer without a poster has nothing to remove.
 */
export const removePoster = (store: Store, poster: RhPoster | null) =>
  poster && store.files.remove(`image/${poster.url}`);
