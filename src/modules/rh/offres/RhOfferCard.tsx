/*
 * Turns one offer into a card that links to its detail page. The rows are built first, with values
 * that may be missing, and the empty ones are filtered out afterwards, so a draft with few details
 * gets a shorter card.
 */
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { formatDate } from "@/ui/format";
import { describeRhOfferStatus, type RhOffer, rhCountryLabel, rhEmploymentTypeLabels } from "../records/offer";

export const RhOfferCard = ({ offer }: { offer: RhOffer }) => {
  const { id, title, companySource, companyName, espaceCoverUrl, city, countryCode, employmentType } = offer;
  const timeZone = useTimeZone();
  // The `&&` guards keep a missing code or date away from the label and date helpers.
  const fields = [
    { label: "Lieu", value: offer.location },
    { label: "Ville", value: city },
    { label: "Pays", value: countryCode && rhCountryLabel(countryCode) },
    { label: "Contrat", value: offer.contractType },
    { label: "Type d’emploi", value: employmentType && rhEmploymentTypeLabels[employmentType] },
    { label: "Publiée le", value: offer.publishedAt && formatDate(offer.publishedAt, { timeZone }) },
  ];
  // The cover belongs to the workspace, so it is left out for a company that was typed in.
  return (
    <CardAccueil
      mediaVariant="cover"
      image={(companySource === "espace" && dodiVozodaraURL("compte", espaceCoverUrl)) || undefined}
      imageAlt={`Couverture de ${companyName}`}
      eyebrow={companyName}
      title={title}
      statusLabel={describeRhOfferStatus(offer)}
      statusTone={offer.status === "published" && !offer.expired ? "good" : "neutral"}
      fields={fields.filter(({ value }) => value)}
      href={`/espace/rh/offres/${id}`}
    />
  );
};
