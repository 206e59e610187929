/*
 * Lets signed-in people read and change their own profile, photo and contact setting. Each route
 * takes the account from the session and never an id from the request, so nobody can address
 * another person's profile. Input is parsed before the store is changed, and the stored record is
 * reduced to its public fields on the way out.
 */
import { isProfileComplete, type Utilisateur, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { flag } from "@platform/core/http/inputs";
import { storePicture } from "@platform/core/http/uploads";
import { userScope } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import * as v from "valibot";
import type { UtilisateurProfile } from "@/core/records/account";
import { fullDate, optionalText, parseInput, requiredText } from "@/core/records/inputs";

/**
 * The order matters: the text is limited first, then read as a full date, then compared with
 * today. A null date passes, as the field may be empty.
 */
export const birthDate = v.pipe(
  optionalText(10),
  v.nullable(fullDate),
  v.check((date) => date === null || Date.parse(date) < Date.now(), "Choisissez une date passée."),
);

const identityInput = v.object({
  nom: requiredText(100),
  prenom: requiredText(100),
  telephone: requiredText(64),
  dateNaissance: birthDate,
  adresse: optionalText(1000),
});
/**
 * Accepts "compte/ab-1.jpg" but not "compte/../x.jpg", since no further slash or dot may follow.
 */
const photoInput = v.object({
  photo: v.pipe(v.string(), v.regex(/^compte\/[\w-]+\.\w+$/, "Envoyez d’abord cette photo.")),
});
/**
 * Object() keeps the "in" test from throwing on a null body. A body with a photo changes the photo
 * alone.
 */
const profileInput = v.lazy((body) => ("photo" in Object(body) ? photoInput : identityInput));
const privacyInput = v.object({ allowAllContact: flag });

/** What a person tells of themselves. */
export const personalProfile: Area = ({ get, post, patch }) => {
  get("/utilisateurs/me/profil", userScope, ({ utilisateur }) => toProfile(utilisateur));

  patch("/utilisateurs/me/profil", userScope, ({ store, utilisateur: { utilisateurId }, body }) => {
    const changes = parseInput(profileInput, body);
    return toProfile(store(utilisateurs).change(utilisateurId, { ...changes, dateModification: now() }));
  });

  // Uploading leaves the account untouched; the patch above must then name the picture.
  post("/compte/upload_photo", userScope, ({ store, files }) => ({
    photo: storePicture(store, "compte", files[0], "photo"),
  }));

  get("/contacts/statusModifications", userScope, ({ utilisateur: { allowAllContact } }) => ({ allowAllContact }));

  patch("/contacts/statusModifications", userScope, ({ store, utilisateur: { utilisateurId }, body }) => {
    const { allowAllContact } = store(utilisateurs).change(utilisateurId, parseInput(privacyInput, body));
    return { allowAllContact };
  });
};

/**
 * Fields are picked by name so that the password hash and second-factor secret stay behind.
 */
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
