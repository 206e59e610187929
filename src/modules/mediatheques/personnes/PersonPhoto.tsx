import { CatalogueImage } from "../catalogue/CatalogueImage";
import type { MediathequePersonSummary } from "../records/people";

type PersonPhotoProps = {
  person: Pick<MediathequePersonSummary, "nom" | "photoUrl" | "photoSource">;
  /** Gives the frame its size. */
  className: string;
  /** Where the name stands beside it, the photo says nothing more. */
  decorative?: boolean;
};

/** A person's photo, or the first letter of the name. */
export const PersonPhoto = ({ person: { nom, photoUrl, photoSource }, className, decorative }: PersonPhotoProps) => (
  <span className={`relative block shrink-0 overflow-clip bg-accent-soft ${className}`}>
    {photoUrl ? (
      <CatalogueImage
        src={photoUrl}
        source={photoSource}
        alt={decorative ? "" : nom}
        fill
        unoptimized
        className="object-cover"
      />
    ) : (
      <span aria-hidden className="absolute inset-0 grid place-items-center font-semibold text-accent">
        {[...nom.trim()][0]?.toLocaleUpperCase("fr")}
      </span>
    )}
  </span>
);
