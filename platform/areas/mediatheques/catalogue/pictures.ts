import { collection } from "@platform/core/store";
import type { FastifyReply } from "fastify";
import { drawPicture } from "./drawPicture";

/** What a drawn picture shows: the poster of a work, a scene of it, or the portrait of a person. */
export type StoredPicture = {
  pictureId: number;
  kind: "poster" | "scene" | "portrait";
  title: string;
  /** Under the title of a poster. */
  caption: string;
  /** The scene is chosen by them. */
  genres: string[];
};
export const pictures = collection<StoredPicture>()("mediathequePictures", "pictureId");

export const sendPicture = (reply: FastifyReply, picture: StoredPicture) =>
  reply
    .headers({
      "content-type": "image/svg+xml",
      "cache-control": "private, max-age=3600",
      "content-security-policy": "default-src 'none'; style-src 'unsafe-inline'",
      "x-content-type-options": "nosniff",
    })
    .send(drawPicture(picture));
