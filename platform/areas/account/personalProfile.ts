import { isProfileComplete, type Utilisateur, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { flag, optionalText, requiredText } from "@platform/core/form";
import { invalidField } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import { keepPicture, readUpload } from "@platform/core/uploads";
import type { UtilisateurProfile } from "@/core/records/account";

/** What a person tells of themselves. */
export const personalProfile: Area = ({ get, post, patch }) => {
  get("/utilisateurs/me/profil", userScope, ({ utilisateur }) => toProfile(utilisateur));

  patch("/utilisateurs/me/profil", userScope, ({ store, utilisateur: { utilisateurId }, body }) => {
    const changes = "photo" in body ? { photo: uploadedPhoto(body) } : readIdentity(body);
    return toProfile(store(utilisateurs).change(utilisateurId, { ...changes, dateModification: now() }));
  });

  post("/compte/upload_photo", userScope, async ({ store, request }) => {
    const { files } = await readUpload(request);
    return { photo: keepPicture(store, "compte", files[0], "photo") };
  });

  get("/contacts/statusModifications", userScope, ({ utilisateur: { allowAllContact } }) => ({ allowAllContact }));

  patch("/contacts/statusModifications", userScope, ({ store, utilisateur: { utilisateurId }, body }) => {
    const { allowAllContact } = store(utilisateurs).change(utilisateurId, {
      allowAllContact: flag(body, "allowAllContact"),
    });
    return { allowAllContact };
  });
};

const toProfile = (utilisateur: Utilisateur): UtilisateurProfile => {
  const { utilisateurId, nom, prenom, telephone, photo, dateNaissance, adresse, dateCreation, dateModification } =
    utilisateur;
  return {
    utilisateurId,
    nom,
    prenom,
    telephone,
    photo,
    dateNaissance,
    adresse,
    profilComplet: isProfileComplete(utilisateur),
    dateCreation,
    dateModification,
  };
};

const uploadedPhoto = (body: Record<string, unknown>) => {
  const photo = requiredText(body, "photo");
  if (!/^compte\/[\w-]+\.\w+$/.test(photo)) throw invalidField("photo", "Envoyez d’abord cette photo.");
  return photo;
};

const readIdentity = (body: Record<string, unknown>) => {
  const dateNaissance = optionalText(body, "dateNaissance");
  if (dateNaissance && !(Date.parse(dateNaissance) < Date.now()))
    throw invalidField("dateNaissance", "Choisissez une date passée.");
  return {
    nom: requiredText(body, "nom", 100),
    prenom: requiredText(body, "prenom", 100),
    telephone: requiredText(body, "telephone", 64),
    dateNaissance,
    adresse: optionalText(body, "adresse"),
  };
};
