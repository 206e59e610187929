import {
  type IdentityDocumentType,
  parseUtilisateurProfile,
  parseUtilisateurVerification,
  type UtilisateurProfile,
} from "@/core/records/account";
import type { JsonObject } from "@/core/records/json";
import { isPlainObject } from "@/core/values/isPlainObject";
import { formBody } from "./formBody";
import { create, read, update } from "./requestInits";
import { utilisateurClient } from "./utilisateurClient";

type ProfileChanges = Partial<
  Pick<UtilisateurProfile, "nom" | "prenom" | "telephone" | "photo" | "dateNaissance" | "adresse">
>;
type IdentityVerificationRequest = { documentType: IdentityDocumentType; documents: readonly File[] };

const updateProfile = (changes: ProfileChanges) =>
  utilisateurClient.request("/utilisateurs/me/profil", update(changes)).then(parseUtilisateurProfile);

/** The signed-in person's own profile and identity. */
export const utilisateursApi = Object.freeze({
  getProfile: () => utilisateurClient.request("/utilisateurs/me/profil", read).then(parseUtilisateurProfile),
  updateProfile,
  uploadProfilePhoto: (photo: File) =>
    utilisateurClient
      .request("/compte/upload_photo", create(formBody({ photo })))
      .then((data) => updateProfile({ photo: parsePhotoKey(data) })),

  getVerification: () =>
    utilisateurClient.request("/utilisateurs/me/verification", read).then(parseUtilisateurVerification),
  submitVerification: (verification: JsonObject) =>
    utilisateurClient.request("/utilisateurs/me/verification", create(verification)).then(parseSubmittedVerification),
  submitVerificationFiles: ({ documentType, documents }: IdentityVerificationRequest) =>
    utilisateurClient
      .request("/utilisateurs/me/verification/documents", create(formBody({ documentType, documents })))
      .then(parseSubmittedVerification),
});

const parseSubmittedVerification = (data: unknown) => {
  const verification = parseUtilisateurVerification(data);
  if (!verification) throw new Error("La création de vérification personnelle a renvoyé une donnée nulle.");
  return verification;
};

const parsePhotoKey = (data: unknown) => {
  if (!isPlainObject(data)) throw new Error("La réponse upload photo est invalide.");
  if (!("photo" in data)) throw new Error("La réponse upload photo ne contient pas photo.");
  if (typeof data.photo !== "string") throw new Error("La clé photo retournée doit être une chaîne.");
  if (!data.photo.trim()) throw new Error("La clé photo retournée est vide.");
  return data.photo;
};
