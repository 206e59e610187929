import { sign } from "@platform/core/auth/signatures";
import type { Store } from "@platform/core/store";

/** The first bytes of a token hold the picture's id, the others the signature. */
const idBytes = 6;

/** Names a picture to the readers of one library, in 43 characters. */
export const pictureToken = (store: Store, espaceId: number, pictureId: number) => {
  const token = Buffer.from(sign(store, "readerPicture", espaceId, pictureId), "base64url");
  token.writeUIntBE(pictureId, 0, idBytes);
  return token.toString("base64url");
};

/** The picture's id, or null for a token that wasn't made for this library. */
export const readPictureToken = (store: Store, espaceId: number, token = "") => {
  if (!/^[\w-]{43}$/.test(token)) return null;
  const pictureId = Buffer.from(token, "base64url").readUIntBE(0, idBytes);
  return pictureToken(store, espaceId, pictureId) === token ? pictureId : null;
};
