/*
 * Shows one picture of a work in a frame, with buttons to move to its neighbours. The position
 * belongs to the parent: a click computes the next one with stepAround and hands it to onMove, and
 * nothing changes until the parent passes it back. The buttons and the counter appear only from
 * two pictures up.
 */
import { ChevronLeft, ChevronRight } from "lucide-react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { CatalogueImage } from "../catalogue/CatalogueImage";
import type { CatalogueWorkDetails } from "../records/workDetails";
import { stepAround } from "./gallery";

type WorkGalleryProps = {
  title: string;
  pictures: CatalogueWorkDetails["images"];
  /** Which picture is in sight. */
  position: number;
  /**
   * Receives the new position itself, not the step.
   */
  onMove: (position: number) => void;
  className: string;
};

/** The pictures of a work, one at a time. */
export const WorkGallery = ({ title, pictures, position, onMove, className }: WorkGalleryProps) => {
  // Undefined when the list is empty; the frame then keeps the poster's 2/3 shape and shows a
  // message.
  const picture = pictures[position];
  const move = (step: 1 | -1) => onMove(stepAround(position, step, pictures.length));

  // The frame is 2/3 for a poster and 16/9 for any other kind. Keying the image by its url
  // remounts it at each move, so no state of the previous picture carries over.
  return (
    <div className={className}>
      <div
        className={`relative grid place-items-center overflow-clip rounded-control border border-line bg-canvas text-center text-muted text-sm ${picture && picture.kind !== "poster" ? "aspect-video" : "aspect-2/3"}`}
      >
        {picture ? (
          <CatalogueImage
            key={picture.url}
            src={picture.url}
            source={picture.source}
            alt={`Affiche de ${title}`}
            fill
            width={480}
            height={720}
            className="object-cover"
          />
        ) : (
          "Aucune image disponible"
        )}
      </div>
      {pictures.length > 1 && (
        <div className="mt-1 flex items-center justify-between">
          <BoutonIcon icon={ChevronLeft} aria-label="Image précédente" onClick={() => move(-1)} />
          <span aria-live="polite" className="whitespace-nowrap text-muted text-sm tabular-nums">
            {position + 1} / {pictures.length}
          </span>
          <BoutonIcon icon={ChevronRight} aria-label="Image suivante" onClick={() => move(1)} />
        </div>
      )}
    </div>
  );
};
