/*
 * Presents two needs to start from, each with a number, a heading whose words are revealed, and a
 * link onward. The entries are fixed data that already hold their link elements, since one scrolls
 * within the page and the other navigates.
 */
import { ChevronRight } from "lucide-react";
import { Link } from "@/core/navigation/Link";
import { ApplicationsLink } from "./ApplicationsLink";
import { HomeSection } from "./HomeSection";
import { WordRevealHeading } from "./WordRevealHeading";

/**
 * One element can be used in both links, because React elements are never changed once created.
 */
const chevron = <ChevronRight size={20} strokeWidth={1.75} aria-hidden />;

/**
 * The titles also serve as React keys and must stay distinct.
 */
const uses = [
  {
    title: "Organiser le travail et l’information",
    text: "Documents, contacts et contenus se retrouvent au même endroit, pour toute l’équipe.",
    link: <ApplicationsLink className="btn-discret -ml-3">Explorer les applications{chevron}</ApplicationsLink>,
  },
  {
    title: "Piloter les opérations",
    text: "Ventes, stocks et comptes se suivent ensemble, sans ressaisie d’un outil à l’autre.",
    link: (
      <Link href="/tarification" className="btn-discret -ml-3">
        Composer mon espace{chevron}
      </Link>
    ),
  },
];

/**
 * The numbers follow the order of the entries: index 0 becomes "01" and index 1 becomes "02".
 */
export const HomeUses = () => (
  <HomeSection label="Par où commencer" title="Partez du besoin qui compte aujourd’hui.">
    <ol className="grid gap-8 sm:grid-cols-2">
      {uses.map(({ title, text, link }, index) => (
        <li key={title} className="flex flex-col items-start gap-2 border-line border-t pt-4">
          <span className="font-semibold text-accent text-sm">{String(index + 1).padStart(2, "0")}</span>
          <WordRevealHeading text={title} />
          <p className="text-muted">{text}</p>
          {link}
        </li>
      ))}
    </ol>
  </HomeSection>
);
