/*
 * Reads the catalogue link from a message's metadata and accepts it only in the expected form.
 * Both results are null for a message that isn't such a share.
 */
import type { Message } from "../records/messages";

/**
 * Anchored at both ends: /mediatheques/catalogues/detail/movies/12 passes, but a full URL, a query
 * string or a further segment doesn't.
 */
const workPath = /^\/mediatheques\/catalogues\/detail\/(movies|series)\/\d+$/;

/** The link of a film or series shared from the media library. */
export const mediathequeMessageLink = ({ metadata }: Pick<Message, "metadata">) => {
  if (metadata?.integrationCode !== "mediathequesToMessages") return { path: null, error: null };
  const { cataloguePath } = metadata;
  // Metadata is checked at run time, as the path may be absent or of another type.
  if (typeof cataloguePath !== "string")
    return { path: null, error: "Le message Médiathèques ne contient aucun lien valide." };
  return workPath.test(cataloguePath)
    ? { path: cataloguePath, error: null }
    : { path: null, error: "Le lien Médiathèques du message est invalide." };
};
