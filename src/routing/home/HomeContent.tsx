/*
 * Puts the sections of the home page in their order and feeds them from a single list of modules.
 * The hero takes its length, the applications section takes the list itself, and the footer learns
 * from it whether to link to the job offers. The number announced at the top therefore agrees with
 * the cards below.
 */
import type { PublicModuleRecord } from "@/core/records/publicModules";
import { useDocumentTitle } from "@/ui/page/header/useDocumentTitle";
import { HomeApplications } from "./HomeApplications";
import { HomeFinalCall } from "./HomeFinalCall";
import { HomeFooter } from "./HomeFooter";
import { HomeHero } from "./HomeHero";
import { HomeOrigin } from "./HomeOrigin";
import { HomePrinciples } from "./HomePrinciples";
import { HomeSection } from "./HomeSection";
import { HomeUses } from "./HomeUses";
import "./home.css";

/**
 * Needs a loaded list: waiting and failure are dealt with by `HomeCatalogue` before this is
 * rendered.
 */
export const HomeContent = ({ modules }: { modules: PublicModuleRecord[] }) => {
  useDocumentTitle("Brevantil", true);
  return (
    <div className="flex overflow-x-clip flex-col gap-20 sm:gap-28">
      <HomeHero moduleCount={modules.length} />
      <HomeSection
        label="Une seule plateforme"
        title="Moins d’outils dispersés, plus de continuité."
        text="Chaque application répond à un besoin. Toutes partagent le même compte, les mêmes espaces et les mêmes données."
      >
        <HomePrinciples />
      </HomeSection>
      <HomeApplications modules={modules} />
      <HomeUses />
      <HomeOrigin />
      <HomeFinalCall />
      <HomeFooter hasJobOffers={modules.some(({ codeModule }) => codeModule === "rh")} />
    </div>
  );
};
