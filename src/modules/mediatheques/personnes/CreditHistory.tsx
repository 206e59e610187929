/*
 * Shows a person's credits as a timeline, a compact list or a grid of posters, and lets the reader
 * switch between them. The chosen layout is local state and starts again at the timeline on each
 * mount. All three draw the same array in the order received; nothing is sorted or merged here.
 */
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { ChoiceButtons } from "@/ui/buttons/ChoiceButtons";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { WorkGrid } from "../catalogue/WorkGrid";
import { catalogueDetailPath } from "../catalogueRoutes";
import type { MediathequePersonCredit } from "../records/people";
import { CreditCard, CreditPoster } from "./CreditCard";

/**
 * The ids do not match the names on the buttons: "liste" is shown as "Arbre" and draws the
 * timeline, while "vues" is shown as "Liste" and draws the compact list. Go by the id when
 * changing the conditions below.
 */
const layouts = [
  { id: "liste", name: "Arbre" },
  { id: "vues", name: "Liste" },
  { id: "photo", name: "Photos" },
] as const;

/** All that the person took part in, in three layouts. The same work comes once for each role. */
export const CreditHistory = ({ credits }: { credits: MediathequePersonCredit[] }) => {
  // The state type is derived from `layouts`, so an id added there is accepted here at once, but
  // it draws nothing until it has its own condition below.
  const [layout, setLayout] = useState<(typeof layouts)[number]["id"]>("liste");
  return (
    <section className="grid gap-3">
      <SectionHeader
        titre="Historique des apparitions et participations"
        infos=""
        action={<ChoiceButtons label="Mode d’affichage" choices={layouts} value={layout} onChange={setLayout} />}
      />
      {credits.length === 0 && <p className="text-muted">Aucune participation trouvée.</p>}
      {layout === "liste" && <Timeline credits={credits} />}
      {layout === "vues" && <CreditList credits={credits} />}
      {layout === "photo" && (
        <WorkGrid>
          {credits.map((credit, index) => (
            <CreditCard key={index} credit={credit}>
              {yearOf(credit)} · {credit.role}
            </CreditCard>
          ))}
        </WorkGrid>
      )}
    </section>
  );
};

/**
 * Only a null or undefined year becomes a dash.
 */
const yearOf = ({ anneeSortie }: MediathequePersonCredit) => anneeSortie ?? "—";

/**
 * The position serves as key because a work with two roles appears twice, and its reference would
 * then be a duplicate key.
 */
const Timeline = ({ credits }: { credits: MediathequePersonCredit[] }) => (
  <ol className="ml-1.5 border-line border-l-2">
    {credits.map((credit, index) => (
      <li key={index} className="relative pl-5">
        <span aria-hidden className="absolute top-4 -left-1.75 size-3 rounded-full border-2 border-surface bg-accent" />
        <WorkspaceLink href={catalogueDetailPath(credit)} className="group block py-2">
          <span className="font-semibold group-hover:underline">
            {yearOf(credit)} — {credit.titrePrincipal}
          </span>
          <span className="block text-muted text-sm">{credit.role}</span>
        </WorkspaceLink>
      </li>
    ))}
  </ol>
);

/**
 * Keyed by position for the same reason as the timeline. `min-w-0` lets the text shrink beside the
 * fixed-width poster, so that a long title wraps.
 */
const CreditList = ({ credits }: { credits: MediathequePersonCredit[] }) => (
  <ul className="grid gap-2 lg:grid-cols-2">
    {credits.map((credit, index) => (
      <li key={index}>
        <WorkspaceLink
          href={catalogueDetailPath(credit)}
          className="flex items-center gap-3 rounded-card border border-line bg-surface p-2"
        >
          <CreditPoster credit={credit} className="aspect-2/3 w-12 rounded-control" />
          <span className="min-w-0">
            <span className="wrap-anywhere line-clamp-2 font-semibold">{credit.titrePrincipal}</span>
            <span className="text-muted text-sm">
              {yearOf(credit)} · {credit.role}
            </span>
          </span>
        </WorkspaceLink>
      </li>
    ))}
  </ul>
);
