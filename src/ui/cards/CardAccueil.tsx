import { AssetCard, type AssetCardProps } from "./AssetCard";
import { ContactCard, type ContactCardProps } from "./ContactCard";
import { GeneralCard, type GeneralCardProps } from "./GeneralCard";

export type CardAccueilProps = GeneralCardProps | AssetCardProps | ContactCardProps;

/** The large card in which a list shows a record that has more to say than a table row can. */
export const CardAccueil = (card: CardAccueilProps) => {
  if (card.variant === "asset") return <AssetCard {...card} />;
  if (card.variant === "contact") return <ContactCard {...card} />;
  return <GeneralCard {...card} />;
};
