/*
 * Shows one linked Facebook Page as a card with its pictures, category, description, connection
 * date and a verdict on the connection. The verdict is worked out once in a render and drives the
 * badge, its tone and the messaging text together, so the three can't disagree. Picture addresses
 * pass through securePicture and the outgoing link through facebookPageUrl, because both come from
 * the social network's profile. The card keeps no state: disconnecting is left to the parent,
 * through onDisconnect and isBusy.
 */
import { Store } from "lucide-react";
import { Image } from "@/core/navigation/Image";
import { navigateViaBridge } from "@/core/shell/nativeBridge";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { formatDate } from "@/ui/format";
import type { MessengerPageLink } from "../records/messengerPage";
import { facebookPageUrl, securePicture } from "./pageAddresses";

/** Whether readers really reach the library through the Page. */
const isHealthy = ({ messengerEnabled, webhookSubscribed, tokenExpiresAt }: MessengerPageLink) =>
  messengerEnabled && webhookSubscribed && (tokenExpiresAt === null || Date.parse(tokenExpiresAt) > Date.now());

type MessengerPageCardProps = { page: MessengerPageLink; isBusy: boolean; onDisconnect: () => void };

/** The Page that is linked to the library. */
export const MessengerPageCard = ({ page, isBusy, onDisconnect }: MessengerPageCardProps) => {
  const { pageName, profile, connectedAt } = page;
  // Judged against the clock at render time, so a token that expires while the card is on screen
  // changes the badge only at the next render. An expiry date that can't be parsed gives NaN,
  // whose comparison is false, and so counts as unhealthy; null counts as no expiry.
  const healthy = isHealthy(page);
  // Undefined for a missing or non-https address; the card then takes its default variant, with
  // the profile picture alone.
  const cover = securePicture(profile?.coverUrl);
  const picture = <PagePicture address={securePicture(profile?.pictureUrl)} pageName={pageName} />;
  return (
    <CardAccueil
      mediaVariant={cover ? "cover" : "default"}
      media={
        cover ? (
          <div className="relative flex h-full items-end p-4">
            <Image src={cover} alt="" fill className="object-cover" />
            {picture}
          </div>
        ) : (
          picture
        )
      }
      eyebrow={profile?.category || "Page Facebook"}
      title={pageName}
      statusLabel={healthy ? "Page connectée" : "Connexion à vérifier"}
      statusTone={healthy ? "good" : "neutral"}
      fields={[
        { label: "Présentation", value: profile?.about || "Retrouvez les informations de cette Page sur Facebook." },
        {
          label: "Messagerie",
          value: healthy
            ? "Votre Page est reliée à la médiathèque."
            : "Vérifiez les autorisations et la connexion Facebook.",
        },
        { label: "Connexion", value: formatDate(connectedAt) },
      ]}
      primaryAction={{ label: "Voir sur Facebook", onClick: () => navigateViaBridge(facebookPageUrl(page)) }}
      secondaryAction={{ label: "Déconnecter la Page", disabled: isBusy, onClick: onDisconnect }}
    />
  );
};

/**
 * Falls back to the shop icon when securePicture has turned the address down, so the frame keeps
 * its size either way.
 */
const PagePicture = ({ address, pageName }: { address: string | undefined; pageName: string }) => (
  <span className="relative grid size-22 shrink-0 place-items-center overflow-clip rounded-card border border-line bg-accent-soft text-accent">
    {address ? (
      <Image src={address} alt={`Photo de profil de ${pageName}`} width={88} height={88} />
    ) : (
      <Store size={36} strokeWidth={1.75} aria-hidden />
    )}
  </span>
);
