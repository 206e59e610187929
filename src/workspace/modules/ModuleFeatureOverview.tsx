/*
 * Lays out a module's features as numbered groups of cards, beside a navigation that lists the
 * same groups. The configuration is first given ids, and both sides draw from that one list, so a
 * link and its section can't drift apart. The navigation also receives a ref to the region that
 * holds the sections. The layout follows the width of the container, not of the window: the
 * navigation stands beside the groups when wide and above them when narrow.
 */
import { useRef } from "react";
import { countOf } from "@/core/values/countOf";
import { featuresHeading } from "./featuresHeading";
import { MaintenanceNotice } from "./landing/MaintenanceNotice";
import { ModuleFeatureGroupNav } from "./landing/ModuleFeatureGroupNav";
import type { ModuleLandingConfig } from "./landing/ModuleLandingConfig";
import { ModuleLandingFeatureCard } from "./landing/ModuleLandingFeatureCard";
import { ModuleLandingSection } from "./landing/ModuleLandingSection";

type ModuleFeatureOverviewProps = {
  config: ModuleLandingConfig;
  /**
   * Adds a notice under the title; the features stay listed.
   */
  maintenance?: boolean;
  /** The module's name is the page's `h1`, unless a page header has one. */
  titleAs?: "h1" | "h2";
};

/** All that a module can do, group by group. */
export const ModuleFeatureOverview = ({
  config,
  maintenance = false,
  titleAs: Title = "h1",
}: ModuleFeatureOverviewProps) => {
  // Still null during the first render, so the navigation gets the ref itself and can read the
  // element once it is mounted.
  const region = useRef<HTMLElement>(null);
  const { title, featuresLabel, featuresTitle, featuresDescription } = config;
  // Ids count from 1 by position: the second group is module-feature-group-2, its heading adds
  // "-title", and its third card is module-feature-2-3. Reordering the groups therefore changes
  // which one an address with such an id leads to.
  const groups = config.features.map((group, index) => ({ ...group, id: `module-feature-group-${index + 1}` }));
  // Adds up the features of the groups, so groups of 4 and 3 show 7; without groups it is 0.
  const total = groups.reduce((count, { features }) => count + features.length, 0);
  return (
    <div className="@container flex flex-col gap-8">
      <ModuleLandingSection className="flex max-w-2xl flex-col gap-2">
        <p className="text-sm font-semibold text-accent">{featuresLabel}</p>
        <Title className="text-2xl font-semibold">{title}</Title>
        {maintenance && <MaintenanceNotice>Cette application est en maintenance.</MaintenanceNotice>}
        <h2 className="text-xl font-semibold text-balance">{featuresTitle}</h2>
        <p className="text-pretty text-muted">{featuresDescription}</p>
      </ModuleLandingSection>
      <div className="flex gap-8 @max-4xl:flex-col @4xl:flex-row-reverse @4xl:items-start">
        <aside className="card @4xl:sticky @4xl:top-6 @4xl:w-64 @4xl:shrink-0">
          <h2 className="font-semibold">Explorer les fonctionnalités</h2>
          <p className="text-sm text-muted">{countOf(total, "fonctionnalité")}</p>
          <ModuleFeatureGroupNav ariaLabel={`Navigation des groupes de ${title}`} groups={groups} region={region} />
        </aside>
        <section ref={region} aria-label={featuresHeading(title)} className="flex min-w-0 flex-1 flex-col gap-10">
          {groups.map((group, place) => (
            <section key={group.id} id={group.id} aria-labelledby={`${group.id}-title`} className="scroll-mt-6">
              <h3 id={`${group.id}-title`} className="text-lg font-semibold">
                {group.title}
              </h3>
              <p className="text-muted">{group.description}</p>
              <div className="mt-4 grid gap-4 @lg:grid-cols-2">
                {group.features.map((feature, index) => (
                  <ModuleLandingFeatureCard
                    key={feature.title}
                    id={`module-feature-${place + 1}-${index + 1}`}
                    feature={feature}
                    index={place * 6 + index}
                    showDetails
                  />
                ))}
              </div>
            </section>
          ))}
        </section>
      </div>
    </div>
  );
};
