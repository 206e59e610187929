/*
 * Shows the logos of recruiting companies as links to their offers, in a strip that scrolls only
 * when it is too wide. The outer component fetches and filters the companies; the inner one
 * measures its row against the visible width and decides whether to add a second, hidden copy of
 * the tiles.
 */
import { useEffect, useRef, useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { type RecruitingCompany, rhOfferCanonicalPath } from "@/modules/rh/records/rhPublication";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EspaceLogo } from "@/workspace/widgets/EspaceLogo";
import { Eyebrow } from "../catalogue/guideParts";
import { landingApi } from "./landingApi";
import "../catalogue/showcase.css";

const tileGapPx = 20;

/** The logos of the companies that recruit. Without any, or after a failure, it shows nothing. */
export const RecruitingCompaniesMarquee = () => {
  const { data = [] } = useLiveQuery(["rh", "recruitingCompanies"], landingApi.recruitingCompanies);
  const companies = data.filter(({ companyLogoUrl }) => companyLogoUrl !== null);
  if (companies.length === 0) return null;

  return (
    <section aria-label="Les entreprises qui recrutent" className="flex flex-col gap-1 text-center">
      <Eyebrow>Ils recrutent sur Brevantil</Eyebrow>
      <h2 className="text-balance font-semibold @xl:text-2xl text-xl">
        Découvrez les entreprises <em className="text-accent not-italic">qui recrutent.</em>
      </h2>
      <Marquee companies={companies} />
    </section>
  );
};

/** Centred while the tiles fit; otherwise they scroll, followed by a copy that closes the loop. */
const Marquee = ({ companies }: { companies: RecruitingCompany[] }) => {
  const viewportRef = useRef<HTMLDivElement>(null);
  const rowRef = useRef<HTMLDivElement>(null);
  const [overflows, setOverflows] = useState(false);
  // Runs once, which is enough because this component is mounted only when there are companies, so
  // both refs are set. Later changes in the number of tiles or the window width reach the observer
  // as size changes.
  useEffect(() => {
    const viewport = viewportRef.current;
    const row = rowRef.current;
    if (!viewport || !row) return;
    // Each tile carries a right margin, so the last one is taken off: two tiles of 160 px measure
    // 360 and need 340. The extra pixel absorbs rounding. Only the first row is measured, so
    // adding the copy can't change the result and make the strip flicker between both states.
    const observer = new ResizeObserver(() => setOverflows(row.offsetWidth - tileGapPx > viewport.clientWidth + 1));
    observer.observe(viewport);
    observer.observe(row);
    return () => observer.disconnect();
  }, []);
  const isScrolling = overflows && companies.length > 1;

  const tiles = (tabIndex?: number) =>
    companies.map((company) => <CompanyTile key={company.offerId} company={company} tabIndex={tabIndex} />);

  // At rest, the negative margin cancels the last tile's gap so that the row is truly centred.
  // While scrolling the gap stays, which spaces the copy like any other tile. The copy is hidden
  // from screen readers and out of the tab order, so no link is met twice.
  return (
    <div
      ref={viewportRef}
      data-scrolling={isScrolling}
      className="marquee mt-4 flex justify-center-safe overflow-hidden py-1 motion-reduce:overflow-x-auto"
    >
      <div className="flex shrink-0" style={{ marginRight: isScrolling ? 0 : -tileGapPx }}>
        <div ref={rowRef} className="flex">
          {tiles()}
        </div>
        {isScrolling && (
          <div aria-hidden className="flex motion-reduce:hidden">
            {tiles(-1)}
          </div>
        )}
      </div>
    </div>
  );
};

const CompanyTile = ({ company, tabIndex }: { company: RecruitingCompany; tabIndex?: number }) => (
  <WorkspaceLink
    href={rhOfferCanonicalPath({ id: company.offerId, slug: company.offerSlug })}
    aria-label={`Voir les offres de ${company.companyName}`}
    title={company.companyName}
    tabIndex={tabIndex}
    style={{ marginRight: tileGapPx }}
    className="card flex h-20 w-40 shrink-0 justify-center p-2 transition-colors *:h-full! *:w-auto! *:object-contain! hover:border-accent"
  >
    <EspaceLogo logoUrl={company.companyLogoUrl} nom={company.companyName} size={160} />
  </WorkspaceLink>
);
