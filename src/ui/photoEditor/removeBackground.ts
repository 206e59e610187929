/*
 * Posts the image as form data to the active workspace's server and returns the PNG it sends back.
 * A failed status, an empty body or another type throws.
 */
import { activeEspaceFetch } from "@/core/api/activeEspace";
import { apiUrl } from "@/core/api/transport/apiUrl";

/** Has the server cut the subject out of a picture. */
export const removeBackground = async (image: Blob) => {
  const body = new FormData();
  // A plain blob or a blank file name is sent as photo.png.
  body.append("photo", image, image instanceof File && image.name.trim() ? image.name : "photo.png");
  const response = await activeEspaceFetch(apiUrl("/api/tasmio/remove-background"), { method: "POST", body });
  if (!response.ok) throw new Error(`La suppression du fond a échoué (${response.status}).`);
  const cutOut = await response.blob();
  if (cutOut.size === 0 || cutOut.type !== "image/png")
    throw new Error("Le serveur n’a pas retourné une image PNG valide.");
  return cutOut;
};
