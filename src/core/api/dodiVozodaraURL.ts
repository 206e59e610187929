import { apiBaseUrl } from "./transport/apiUrl";

/** A segment that would lead out of the picture's folder, also in the spellings that an address resolves. */
const dotSegment = /(?:^|[\\/])(?:\.|%2e){1,2}(?:[\\/?]|$)/i;

/** The address of a stored picture; null where there is none. `entity` names the folder of paths that don't say theirs. */
export const dodiVozodaraURL = (entity: string, path: string | null) => {
  if (path === null) return null;
  const image = path.trim();
  if (!image) throw new Error("Le chemin de l’image ne peut pas être vide.");
  if (image.startsWith("//")) throw new Error("L’URL de l’image doit déclarer son protocole.");
  if (/^https?:\/\//i.test(image)) return requireWebAddress(image);
  if (image.startsWith("data:") || image.startsWith("/_next/")) return image;
  if (dotSegment.test(image)) return null;
  if (image.startsWith("/image/")) return apiBaseUrl() + image;

  const folder = entity.trim();
  if (!folder) throw new Error("L’entité de stockage de l’image est obligatoire.");
  const key = image.replace(/^\/+/, "");
  if (/^image\//i.test(key)) return `${apiBaseUrl()}/${key}`;
  // Stored names can be people's own file names: a "#" would cut the address. A "?" may carry a version.
  if (key.toLowerCase().startsWith(`${folder.toLowerCase()}/`))
    return `${apiBaseUrl()}/image/${key.replaceAll("#", "%23")}`;
  return `${apiBaseUrl()}/image/${folder}/${key.split("/").map(encodeURIComponent).join("/")}`;
};

const requireWebAddress = (address: string) => {
  try {
    new URL(address);
    return address;
  } catch {
    throw new Error("Le protocole de l’image est invalide.");
  }
};
