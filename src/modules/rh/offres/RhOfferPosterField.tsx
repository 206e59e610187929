/*
 * Shows the controls for an offer's poster, while all of the state stays in the `upload` object
 * made by `useRhOfferPoster`. Dropping a file, removing the poster and undoing the change call its
 * functions, and nothing is sent from here.
 */
import { Button } from "@/ui/buttons/Button";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import { rhPosterTypes } from "../records/offer";
import type { useRhOfferPoster } from "./useRhOfferPoster";

type RhOfferPosterFieldProps = { upload: ReturnType<typeof useRhOfferPoster>; disabled: boolean };

/**
 * Maps each accepted type to an empty list of extensions.
 */
const accept = Object.fromEntries(rhPosterTypes.map((type) => [type, []]));

export const RhOfferPosterField = ({ upload, disabled }: RhOfferPosterFieldProps) => {
  const isDisabled = disabled || upload.isPending;
  // The two buttons have separate conditions. After a stored poster is removed, `poster` is null
  // and `isChanged` is true, so only the undo button is left.
  return (
    <div className="flex flex-col gap-2">
      <FileDropZone
        id="rh-offer-poster"
        label="Affiche de l’offre (facultative)"
        accept={accept}
        file={upload.file}
        onFile={upload.select}
        showPreview={false}
        help="JPEG, PNG ou WebP · 10 Mo maximum. L’affiche sera affichée en entier avec l’annonce et enregistrée avec le formulaire."
        disabled={isDisabled}
      />
      <InlineAlert error={upload.error} />
      {upload.isPending && (
        <p role="status" className="text-muted text-sm">
          Préparation de l’aperçu…
        </p>
      )}
      <div className="flex flex-wrap gap-2 empty:hidden">
        {upload.poster && (
          <Button disabled={isDisabled} onClick={upload.remove}>
            Retirer l’affiche
          </Button>
        )}
        {upload.isChanged && (
          <Button disabled={isDisabled} onClick={upload.reset}>
            Annuler le changement d’affiche
          </Button>
        )}
      </div>
    </div>
  );
};
