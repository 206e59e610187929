/*
 * Lets the user choose one file and upload it to an asset as a photo or a document. Choosing
 * stores the file with a fresh id, the button sends both, and success empties the choice and
 * closes the dialog. While the upload is pending, the drop zone is disabled and a request to close
 * does nothing.
 */
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import { Modal } from "@/ui/modal/Modal";
import { assetsApi } from "../../assetsApi";
import { assetFileTypes, maxAssetPhotos, photoLimitMessage } from "../../records/file";
import type { AssetDialogProps } from "../useAssetBundle";

/** The id stays while the file does, so that a second press after a lost answer doesn’t store it twice. */
type ChosenFile = { file: File; creationId: string };

/**
 * The browser's media type decides; a file without one counts as a document.
 */
const isImage = (file: File) => file.type.startsWith("image/");

export const AssetUploadModal = ({
  uid,
  state,
  photoCount,
  open,
  onClose,
}: AssetDialogProps & { photoCount: number }) => {
  const [chosen, setChosen] = useState<ChosenFile | null>(null);
  const upload = useAction(
    ({ file, creationId }: ChosenFile) =>
      assetsApi.uploadFile(uid, file, creationId, { fileType: isImage(file) ? "photo" : "document" }),
    {
      ...state.writeOptions(
        "Document ou photo envoyé dans Cloudflare R2 et lié à l’asset.",
        "L’envoi du fichier a produit une erreur invalide.",
      ),
      // Stands after the spread, so it takes the place of any onSuccess among the write options.
      onSuccess: () => {
        // Only success empties the choice; after a failure the file and its id remain for another
        // press.
        setChosen(null);
        onClose();
      },
    },
  );
  // The limit holds for images alone: with the photos full, a PDF can still be sent.
  const isOverLimit = chosen !== null && isImage(chosen.file) && photoCount >= maxAssetPhotos;

  return (
    <Modal
      open={open}
      titre="Envoyer un document"
      onClose={() => upload.isPending || onClose()}
      actions={
        <Button
          look="main"
          busy={upload.isPending}
          disabled={!chosen || isOverLimit}
          onClick={() => chosen && upload.run(chosen)}
          className="max-sm:w-full"
        >
          {upload.isPending ? "Upload..." : "Envoyer"}
        </Button>
      }
    >
      <InlineAlert error={upload.error} className="mb-3" />
      <FileDropZone
        id="asset-document"
        label="Fichier"
        accept={assetFileTypes}
        placeholder="Déposez un PDF, une photo, une facture ou une garantie"
        help={
          isOverLimit
            ? photoLimitMessage
            : `Photos: ${photoCount}/${maxAssetPhotos}. Le fichier est stocké dans Cloudflare R2 puis lié à cet asset.`
        }
        disabled={upload.isPending}
        file={chosen?.file}
        onFile={(file: File) => {
          // The error shown belongs to the attempt with the previous file.
          upload.clearError();
          // Each choice gets its own id, even when the same file is chosen again.
          setChosen({ file, creationId: crypto.randomUUID() });
        }}
      />
    </Modal>
  );
};
