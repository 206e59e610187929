import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { CardAccueil } from "./CardAccueil";
import { CardAccueilGrid } from "./CardAccueilGrid";

export type HomeCard = { href: string; eyebrow: string; title: string; text: string; action: string };

type HomeCardsProps = {
  cards: readonly HomeCard[];
  /** Stands before each card's text. */
  textLabel: string;
  /** The badge of each card; by default its action. */
  statusLabel?: string;
};

/** The cards of a module's first page, which lead to what one does most. */
export const HomeCards = ({ cards, textLabel, statusLabel }: HomeCardsProps) => {
  const router = useWorkspaceRouter();
  return (
    <CardAccueilGrid>
      {cards.map(({ href, eyebrow, title, text, action }) => (
        <CardAccueil
          key={href}
          eyebrow={eyebrow}
          title={title}
          statusLabel={statusLabel ?? action}
          statusTone="good"
          fields={[{ label: textLabel, value: text }]}
          primaryAction={{ label: action, onClick: () => router.push(href) }}
          onOpen={() => router.push(href)}
        />
      ))}
    </CardAccueilGrid>
  );
};
