import { useQueryClient } from "@tanstack/react-query";
import { type FormEvent, useEffect, useRef, useState } from "react";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import type { UtilisateurProfile } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { Button } from "@/ui/buttons/Button";
import { Input } from "@/ui/inputs/Input";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { Modal } from "@/ui/modal/Modal";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { ownProfileQuery } from "../frame/ownProfileQuery";
import { useAttempt } from "../signIn/useAttempt";
import { ProfilePhotoField } from "./ProfilePhotoField";
import { profileTextNames, readProfileTexts, toProfileChanges } from "./profileTexts";

const formId = "personal-profile-form";

const describeFailure = (failure: unknown) => getErrorMessage(failure, "Le profil n’a pas pu être enregistré.");

type ProfileEditorProps = { profile: UtilisateurProfile; onClose: () => void };

/** The dialog in which a person says who they are. A new photo is kept at once, the texts when they are saved. */
export const ProfileEditor = ({ profile, onClose }: ProfileEditorProps) => {
  const queryClient = useQueryClient();
  const { reloadSession } = useAuth();
  const [texts, setTexts] = useState(() => readProfileTexts(profile));
  const { busy, error, fieldErrors, setError, refuse, attempt } = useAttempt(describeFailure, profileTextNames);
  const form = useRef<HTMLFormElement>(null);
  useEffect(() => {
    if (Object.keys(fieldErrors).length > 0)
      form.current?.querySelector<HTMLInputElement>("[aria-invalid=true]")?.focus();
  }, [fieldErrors]);

  const save = (event: FormEvent) => {
    event.preventDefault();
    const changes = toProfileChanges(texts);
    if (!changes.nom || !changes.prenom || !changes.telephone)
      return refuse({
        nom: changes.nom ? undefined : "Le nom est obligatoire.",
        prenom: changes.prenom ? undefined : "Le prénom est obligatoire.",
        telephone: changes.telephone ? undefined : "Le téléphone est obligatoire.",
      });
    attempt(async () => {
      const saved = await utilisateursApi.updateProfile(changes);
      queryClient.setQueryData(ownProfileQuery(saved.utilisateurId).queryKey, saved);
      if (!(await reloadSession())) throw new Error("Le profil est enregistré, mais la session n’a pas pu être relue.");
      showToast("success", "Profil personnel enregistré.");
      onClose();
    });
  };

  const fieldOf = (name: keyof typeof texts) => ({
    name,
    mode: "label" as const,
    value: texts[name],
    error: fieldErrors[name],
    onChange: ({ target }: { target: { value: string } }) => {
      setError(null);
      setTexts({ ...texts, [name]: target.value });
    },
  });
  return (
    <Modal
      open
      titre="Modifier le profil"
      onClose={onClose}
      actions={
        <Button type="submit" form={formId} look="main" busy={busy}>
          {busy ? "Enregistrement…" : "Enregistrer"}
        </Button>
      }
    >
      <form ref={form} id={formId} noValidate onSubmit={save} className="flex gap-6 max-sm:flex-col">
        <ProfilePhotoField photo={profile.photo} />
        <div className="grid min-w-0 flex-1 gap-3 sm:grid-cols-2">
          <Input {...fieldOf("nom")} label="Nom" autoComplete="family-name" required />
          <Input {...fieldOf("prenom")} label="Prénom" autoComplete="given-name" required />
          <PhoneInput
            {...fieldOf("telephone")}
            label="Téléphone"
            placeholder="Téléphone"
            defaultCountry="mg"
            autoComplete="tel"
            required
          />
          <Input {...fieldOf("dateNaissance")} label="Date de naissance" type="date" autoComplete="bday" />
          <div className="sm:col-span-2">
            <Input {...fieldOf("adresse")} label="Adresse" autoComplete="street-address" />
          </div>
          {error && (
            <p role="alert" className="text-danger sm:col-span-2">
              {error}
            </p>
          )}
        </div>
      </form>
    </Modal>
  );
};
