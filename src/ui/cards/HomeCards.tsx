/*
 * Lays out a grid of cards, each of them one link as a whole, with the title between the eyebrow
 * and the text.
 */
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";

/**
 * `href` is also the React key, so two cards in one grid must not lead to the same address.
 */
export type HomeCard = { href: string; eyebrow: string; title: string; text: string };

/** The cards of a module's first page, which lead to what one does most. */
export const HomeCards = ({ cards }: { cards: readonly HomeCard[] }) => (
  <div className="grid grid-cols-[repeat(auto-fill,minmax(min(19rem,100%),1fr))] gap-2 sm:gap-4">
    {cards.map(({ href, eyebrow, title, text }) => (
      <WorkspaceLink
        key={href}
        href={href}
        className="card flex flex-col text-muted text-sm hover:border-accent hover:bg-accent-soft max-sm:py-2.5"
      >
        {eyebrow}
        <strong className="font-semibold text-base text-ink sm:text-lg">{title}</strong>
        {text}
      </WorkspaceLink>
    ))}
  </div>
);
