import { activeEspaceFetch } from "@/core/api/activeEspace";
import { formBody } from "@/core/api/formBody";
import { apiUrl } from "@/core/api/transport/apiUrl";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { CvImageKind } from "./cvStepData";

export const imageFieldOf = { photo: "photo", signature: "signatureImage" } as const;

/** For a document that isn't on the server: its pictures are kept inside it. */
export const readImageAsDataUrl = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onerror = () => reject(new Error("La lecture de l’image TASMIO a échoué."));
    reader.onload = () =>
      typeof reader.result === "string"
        ? resolve(reader.result)
        : reject(new Error("L’image TASMIO locale est invalide."));
    reader.readAsDataURL(file);
  });

/** Sends a photo or a signature to the active workspace. The answer has no envelope. */
export const postImage = (file: File, kind: CvImageKind, cvId?: number) => {
  const body = formBody({ photo: file, kind, cvId: cvId === undefined ? [] : String(cvId) });
  return activeEspaceFetch(apiUrl("/api/tasmio/upload_photo"), { method: "POST", body });
};

/** Stores a picture of a CV, and returns its path. */
export const uploadImage = async (file: File, kind: CvImageKind, cvId?: number) => {
  const answer = await postImage(file, kind, cvId);
  if (!answer.ok) throw new Error(`Le téléversement TASMIO a échoué (${answer.status}).`);

  const reply: unknown = await answer.json().catch(() => null);
  const isValid =
    isPlainObject(reply) &&
    reply.success === true &&
    (typeof reply.photo === "string" || typeof reply.signatureImage === "string");
  if (!isValid) throw new Error("La réponse du téléversement TASMIO est invalide.");

  const path = reply[imageFieldOf[kind]];
  if (typeof path !== "string" || !path) throw new Error("Le chemin de l’image TASMIO est absent.");
  return path;
};

/** The same for a picture that was kept inside the CV. */
export const uploadDataUrl = async (dataUrl: string, kind: CvImageKind, cvId: number) => {
  const image = await (await fetch(dataUrl)).blob();
  return uploadImage(new File([image], kind, { type: image.type }), kind, cvId);
};
