import { useMutation, useQueryClient } from "@tanstack/react-query";
import { useState } from "react";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import { useAuth } from "@/core/session/contextAuthentification";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { ModalEditionPhoto } from "@/ui/photoEditor/ModalEditionPhoto";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { ownProfileQuery } from "../frame/ownProfileQuery";

/** The person’s photo, which a picked image replaces as soon as it is cut to a square. */
export const ProfilePhotoField = ({ photo }: { photo: string | null }) => {
  const queryClient = useQueryClient();
  const { reloadSession } = useAuth();
  const [picked, setPicked] = useState<File | null>(null);
  const { isPending, mutate: upload } = useMutation({
    mutationFn: async (image: Blob) => {
      const file = new File([image], "photo.jpg", { type: image.type || "image/jpeg" });
      const saved = await utilisateursApi.uploadProfilePhoto(file);
      queryClient.setQueryData(ownProfileQuery(saved.utilisateurId).queryKey, saved);
      if (!(await reloadSession())) throw new Error("La photo est enregistrée, mais la session n’a pas pu être relue.");
    },
    onSuccess: () => {
      window.dispatchEvent(new Event("compte:photo:updated"));
      showToast("success", "Photo de profil mise à jour.");
    },
    onError: (error) => showToast("error", getErrorMessage(error, "La photo n’a pas pu être enregistrée.")),
    networkMode: "always",
  });

  const pick = (file: File | null) => {
    if (file && !file.type.startsWith("image/")) showToast("error", "Le fichier sélectionné n’est pas une image.");
    else setPicked(file);
  };
  return (
    <>
      <PhotoInput
        label="Photo de profil"
        value={dodiVozodaraURL("compte", photo)}
        width={160}
        aspectRatio={1}
        disabled={isPending}
        onChange={pick}
      />
      {isPending && <LoadingBubble label="Importation de la photo de profil" />}
      {picked && (
        <ModalEditionPhoto
          file={picked}
          title="Recadrer la photo"
          outputHeight={800}
          onCancel={() => setPicked(null)}
          onConfirm={(image) => {
            setPicked(null);
            upload(image);
          }}
        />
      )}
    </>
  );
};
