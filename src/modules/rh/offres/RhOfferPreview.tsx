/*
 * Draws an offer as an article with its poster, company, details, description and dates. It serves
 * both a stored offer and unsaved form values, so missing entries get a text asking for them
 * instead of breaking the layout. `Poster` handles a stored image as well as one just chosen, and
 * `Dates` shows whichever dates exist.
 */
import { FileText } from "lucide-react";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { Image } from "@/core/navigation/Image";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { DetailList } from "@/ui/cards/DetailList";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate, formatDateTime } from "@/ui/format";
import { EspaceLogo } from "@/workspace/widgets/EspaceLogo";
import { type RhOffer, type RhPoster, rhCountryLabel, rhEmploymentTypeLabels } from "../records/offer";

/**
 * Leaves out the fields that the preview doesn't read, so the editor can pass the values of an
 * offer that has no id or status yet.
 */
type PreviewedOffer = Omit<RhOffer, "id" | "espaceCoverUrl" | "lieuId" | "status" | "expired" | "slug">;

const toFill = "À renseigner";

/** The offer as candidates see it. */
export const RhOfferPreview = ({ offer }: { offer: PreviewedOffer }) => {
  const { title, companySource, companyName, companyLogoUrl, city, countryCode, employmentType } = offer;
  // Typed texts are trimmed before the test, so a title of three spaces still shows the
  // placeholder. The description is tested in the same way but displayed untrimmed, and
  // `whitespace-pre-line` keeps its line breaks.
  return (
    <article className="card @container">
      <div className="flex @3xl:flex-row flex-col @3xl:items-start gap-4 @3xl:gap-6">
        {offer.poster && <Poster poster={offer.poster} title={title} />}
        <div className="flex min-w-0 flex-1 flex-col gap-4">
          <header className="flex items-center gap-3">
            {companySource === "espace" && <EspaceLogo logoUrl={companyLogoUrl} nom={companyName} size={64} />}
            <div className="wrap-anywhere min-w-0">
              <p className="text-muted">{companyName.trim() || "Entreprise à renseigner"}</p>
              <h2 className="font-semibold text-lg">{title.trim() || "Intitulé du poste à renseigner"}</h2>
            </div>
          </header>
          <DetailList
            details={[
              ["Lieu et modalités de travail", offer.location.trim() || toFill],
              ["Ville", city || toFill],
              ["Pays", countryCode ? rhCountryLabel(countryCode) : toFill],
              ["Type de contrat", offer.contractType || toFill],
              ["Type d’emploi", employmentType ? rhEmploymentTypeLabels[employmentType] : toFill],
            ]}
          />
          {offer.description.trim() ? (
            <p className="wrap-anywhere max-w-prose whitespace-pre-line">{offer.description}</p>
          ) : (
            <EmptyState
              icon={FileText}
              titre="Description à renseigner"
              text="Les missions et le profil recherché apparaîtront ici au fil de votre saisie."
            />
          )}
          <Dates {...offer} />
        </div>
      </div>
    </article>
  );
};

const Poster = ({ poster: { url, width, height }, title }: { poster: RhPoster; title: string }) => {
  // The preview of a file that was just chosen, which no other window could open.
  const isChosen = url.startsWith("blob:");
  // A `blob:` address is already complete and is used as it is; a stored one goes through
  // `dodiVozodaraURL`. If that gives nothing, no poster is drawn.
  const address = isChosen ? url : dodiVozodaraURL("rh", url);
  // Without an `href` the anchor is no longer a link, so a chosen file can't be clicked open. Its
  // label goes too, which leaves the image's own alternative text.
  return (
    address && (
      <a
        href={isChosen ? undefined : address}
        target="_blank"
        rel="noopener"
        aria-label={isChosen ? undefined : "Ouvrir l’affiche de l’offre en grand"}
        className="self-center @3xl:self-start"
      >
        <Image
          src={address}
          alt={`Affiche de l’offre : ${title}`}
          width={width}
          height={height}
          className="h-auto max-h-120 w-auto @3xl:max-w-80 max-w-full rounded-control"
        />
      </a>
    )
  );
};

const Dates = ({ publishedAt, expiresAt }: Pick<RhOffer, "publishedAt" | "expiresAt">) => {
  // The zone can change the day shown: 23:30 UTC is already the next day two hours further east.
  const timeZone = useTimeZone();
  // The footer and its border are dropped when neither date is set. The deadline is shown with its
  // time, the publication with its day only.
  return (
    (publishedAt || expiresAt) && (
      <footer className="flex flex-wrap gap-x-6 gap-y-1 border-line border-t pt-3 text-muted text-sm">
        {publishedAt && <span>Publiée le {formatDate(publishedAt, { timeZone })}</span>}
        {expiresAt && <span>Candidatures jusqu’au {formatDateTime(expiresAt, { timeZone })}</span>}
      </footer>
    )
  );
};
