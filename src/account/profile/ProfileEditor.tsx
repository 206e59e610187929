/*
 * Lets a person edit their name, telephone, birthday and address in one form, with the photo
 * beside it on its own path. `profileValues` turns a profile into texts for the fields, and
 * `profileInput` turns those texts into what is sent. A save puts the answer into the profile
 * cache and then reads the session again, because both hold data about the person.
 */
import { useQueryClient } from "@tanstack/react-query";
import * as v from "valibot";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import type { UtilisateurProfile } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { ownProfileQuery } from "@/core/session/ownProfileQuery";
import { DateField } from "@/ui/form/DateField";
import { FormModal } from "@/ui/form/FormModal";
import { PhoneField } from "@/ui/form/PhoneField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { ProfilePhotoField } from "./ProfilePhotoField";

/**
 * Trimming comes before the check, so "  " is refused as empty and " Rabe " goes on as "Rabe".
 */
const required = (message: string) => v.pipe(v.string(), v.trim(), v.nonEmpty(message));
/**
 * A blank field means that nothing is known: "  " is trimmed to an empty text and sent as null.
 */
const optional = v.pipe(
  v.string(),
  v.transform((text) => text.trim() || null),
);

/**
 * What comes out differs in type from what goes in: the birthday and the address enter as strings
 * and leave as a string or null.
 */
const profileInput = v.object({
  nom: required("Le nom est obligatoire."),
  prenom: required("Le prénom est obligatoire."),
  telephone: required("Le téléphone est obligatoire."),
  dateNaissance: optional,
  adresse: optional,
});

/**
 * The fields hold strings, so null becomes an empty text. An address left untouched that way goes
 * out as null again through `optional`.
 */
const profileValues = ({ nom, prenom, telephone, dateNaissance, adresse }: UtilisateurProfile) => ({
  nom: nom ?? "",
  prenom: prenom ?? "",
  telephone: telephone ?? "",
  dateNaissance: dateNaissance ?? "",
  adresse: adresse ?? "",
});

type ProfileEditorProps = { profile: UtilisateurProfile; onClose: () => void };

/** The dialog in which a person says who they are. A new photo is kept at once, the texts when they are saved. */
export const ProfileEditor = ({ profile, onClose }: ProfileEditorProps) => {
  const queryClient = useQueryClient();
  const { reloadSession } = useAuth();
  // The profile page and `ProfilePhotoField` use this same key, so a write to it reaches them too.
  const { queryKey } = ownProfileQuery(profile.utilisateurId);
  // The values are worked out again at each render. A new photo changes `profile` but not these
  // texts, as the photo is not among them.
  const form = useSchemaForm(profileInput, profileValues(profile), {
    submit: async (changes) => {
      // Written before the session is read again, so the saved profile is on the page even if that
      // second step fails.
      queryClient.setQueryData(queryKey, await utilisateursApi.updateProfile(changes));
      // A reload that rejects and one that finds no session end in the same error, which tells the
      // person that the profile itself was saved.
      const session = await reloadSession().catch(() => null);
      if (!session) throw new Error("Le profil est enregistré, mais la session n’a pas pu être relue.");
    },
    // Converted like the starting values, so that both have the shape of the form.
    latest: async () => profileValues(await utilisateursApi.getProfile()),
    success: "Profil personnel enregistré.",
    failure: "Le profil n’a pas pu être enregistré.",
    reloadsIfLost: [queryKey],
    onSuccess: onClose,
  });

  return (
    <FormModal
      form={form}
      titre="Modifier le profil"
      submitLabel={form.isSending ? "Enregistrement…" : "Enregistrer"}
      className="flex gap-6 max-sm:flex-col"
      onClose={onClose}
    >
      <ProfilePhotoField profile={profile} />
      <div className="grid min-w-0 flex-1 grid-cols-1 content-start gap-3 sm:grid-cols-2">
        <TextField form={form} name="nom" label="Nom" autoComplete="family-name" required />
        <TextField form={form} name="prenom" label="Prénom" autoComplete="given-name" required />
        <PhoneField
          form={form}
          name="telephone"
          label="Téléphone"
          placeholder="Téléphone"
          defaultCountry="mg"
          autoComplete="tel"
          required
        />
        <DateField form={form} name="dateNaissance" label="Date de naissance" autoComplete="bday" />
        <div className="sm:col-span-2">
          <TextField form={form} name="adresse" label="Adresse" autoComplete="street-address" />
        </div>
      </div>
    </FormModal>
  );
};
