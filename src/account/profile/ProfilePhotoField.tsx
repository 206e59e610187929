/*
 * Takes a picked image through a check of its type, the cropping dialog and the upload. `picked`
 * holds the file only while the dialog is open; confirming hands the cropped image to `upload`.
 * After the upload the profile cache, the session and the listeners on the window learn of the new
 * photo, in that order.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useState } from "react";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import type { UtilisateurProfile } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { ownProfileQuery } from "@/core/session/ownProfileQuery";
import { useAction } from "@/ui/data/useAction";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { ModalEditionPhoto } from "@/ui/photoEditor/ModalEditionPhoto";
import { showToast } from "@/ui/toasts/showToast";

/** The person’s photo, which a picked image replaces as soon as it is cut to a square. */
export const ProfilePhotoField = ({ profile: { utilisateurId, photo } }: { profile: UtilisateurProfile }) => {
  const queryClient = useQueryClient();
  const { reloadSession } = useAuth();
  const [picked, setPicked] = useState<File | null>(null);
  const { queryKey } = ownProfileQuery(utilisateurId);
  const upload = useAction(
    async (image: Blob) => {
      // The cropped image is a Blob and has no name, so it is wrapped in a File. An image/png
      // keeps its type, and one without a type is sent as image/jpeg.
      const file = new File([image], "photo.jpg", { type: image.type || "image/jpeg" });
      // The answer goes into the cache first, so the new photo shows even when the session cannot
      // be read again.
      queryClient.setQueryData(queryKey, await utilisateursApi.uploadProfilePhoto(file));
      const session = await reloadSession().catch(() => null);
      if (!session) throw new Error("La photo est enregistrée, mais la session n’a pas pu être relue.");
      // Tells code that does not read this cache. It is sent only after the session was reloaded,
      // so a listener that looks there finds the new state.
      window.dispatchEvent(new Event("compte:photo:updated"));
    },
    {
      success: "Photo de profil mise à jour.",
      failure: "La photo n’a pas pu être enregistrée.",
      reloadsIfLost: [queryKey],
    },
  );

  // Null is let through and clears `picked`, while a file of type application/pdf brings a toast
  // and leaves `picked` as it was.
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
        disabled={upload.isPending}
        onChange={pick}
      />
      {upload.isPending && <LoadingBubble label="Importation de la photo de profil" />}
      {picked && (
        <ModalEditionPhoto
          file={picked}
          title="Recadrer la photo"
          outputHeight={800}
          onCancel={() => setPicked(null)}
          onConfirm={(image) => {
            // Closing the dialog first keeps the same crop from being confirmed twice while the
            // upload runs.
            setPicked(null);
            upload.run(image);
          }}
        />
      )}
    </>
  );
};
