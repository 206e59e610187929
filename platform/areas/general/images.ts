/*
 * Serves stored pictures by path, with headers that let other origins embed them but limit what a
 * picture can do when opened by itself.
 */
import type { Area } from "@platform/core/area";
import { orRefuse } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";

/** The pictures, for the image elements of any page. */
export const images: Area = ({ get }) =>
  get("/image/*", publicScope, ({ store, params, reply }) => {
    // The wildcard part completes the store key, so /image/a/b.png looks up image/a/b.png.
    const picture = orRefuse(store.files.get(`image/${params["*"]}`), "Cette image n’existe pas.", "routeNotFound");
    // A picture such as an SVG can be opened as a document: the policy then blocks its scripts but
    // keeps its inline styles, and nosniff holds the browser to the stored type. A picture
    // replaced under the same path may show its old content for up to an hour.
    return reply
      .headers({
        "content-type": picture.type,
        "cache-control": "public, max-age=3600",
        "cross-origin-resource-policy": "cross-origin",
        "content-security-policy": "default-src 'none'; style-src 'unsafe-inline'",
        "x-content-type-options": "nosniff",
      })
      .send(picture.content);
  });
