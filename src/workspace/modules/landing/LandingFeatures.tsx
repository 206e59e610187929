/*
 * Shows a short selection of a module's features, group by group, above a link to the full list.
 * `pickLandingFeatures` cuts the groups down to six features in all and drops those left empty, so
 * no heading stands without cards.
 */
import { ArrowRight } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { ModuleLandingConfig } from "./ModuleLandingConfig";
import { ModuleLandingFeatureCard } from "./ModuleLandingFeatureCard";
import { ModuleLandingSection } from "./ModuleLandingSection";
import { pickLandingFeatures } from "./pickLandingFeatures";
import { SectionHeading } from "./SectionHeading";

type LandingFeaturesProps = { config: ModuleLandingConfig; featuresHref: string };

/**
 * Each card gets the index `place * 6 + index`. A group has at most six cards here, so no two
 * share an index: the second card of the second group gets 1 * 6 + 1 = 7. As 6 is a multiple of
 * the three entrance delays, each group starts again without delay.
 */
export const LandingFeatures = ({ config, featuresHref }: LandingFeaturesProps) => (
  <ModuleLandingSection className="flex flex-col gap-8">
    <SectionHeading
      label={config.featuresLabel}
      title={config.featuresTitle}
      description={config.featuresDescription}
    />
    {pickLandingFeatures(config.features).map((group, place) => (
      <div key={group.title}>
        <h3 className="text-lg font-semibold">{group.title}</h3>
        <p className="text-muted">{group.description}</p>
        <div className="mt-4 grid grid-cols-[repeat(auto-fit,minmax(min(18rem,100%),1fr))] gap-4">
          {group.features.map((feature, index) => (
            <ModuleLandingFeatureCard key={feature.title} feature={feature} index={place * 6 + index} />
          ))}
        </div>
      </div>
    ))}
    <WorkspaceLink href={featuresHref} className="btn-blanc self-start @max-lg:self-stretch">
      Voir toutes les fonctionnalités
      <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
    </WorkspaceLink>
  </ModuleLandingSection>
);
