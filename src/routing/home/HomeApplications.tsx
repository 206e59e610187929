/*
 * Shows the published modules as cards, inside the element that carries the id shared with
 * `ApplicationsLink`. That link scrolls here by itself, whereas someone who arrives with the hash
 * in the address is brought here by the effect once the list has been rendered.
 */
import { ArrowRight } from "lucide-react";
import { useEffect } from "react";
import { useLocation } from "react-router";
import { Link } from "@/core/navigation/Link";
import type { PublicModuleRecord } from "@/core/records/publicModules";
import { applicationsId } from "./ApplicationsLink";
import { HomeModuleCard } from "./HomeModuleCard";
import { HomeSection } from "./HomeSection";

/** All that the platform offers. Other pages lead here with "/#applications". */
export const HomeApplications = ({ modules }: { modules: PublicModuleRecord[] }) => {
  // With "/#applications" the hash is "#applications" and the page scrolls; with another hash, or
  // none, it stays where it is.
  const { hash } = useLocation();
  useEffect(() => {
    // The browser looked for the section before the modules were known.
    if (hash === `#${applicationsId}`) document.getElementById(applicationsId)?.scrollIntoView();
  }, [hash]);

  // The count in the label is the length of the list, so modules under maintenance are included
  // and an empty list reads 0.
  return (
    <div id={applicationsId} className="scroll-mt-5">
      <HomeSection
        label={`${modules.length} applications publiées, un compte`}
        title="Choisissez les applications qui vous conviennent."
      >
        <div className="flex flex-wrap items-center justify-between gap-3">
          <h3 className="text-lg font-semibold">Les applications Brevantil</h3>
          <Link href="/tarification" className="btn-blanc">
            Voir les offres
            <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
          </Link>
        </div>
        <ul className="grid gap-4 min-[521px]:grid-cols-2 min-[801px]:grid-cols-4">
          {modules.map((module) => (
            <HomeModuleCard key={module.codeModule} module={module} />
          ))}
        </ul>
      </HomeSection>
    </div>
  );
};
