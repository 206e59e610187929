import { Check } from "lucide-react";
import type { ModuleLandingConfig } from "./ModuleLandingConfig";
import { ModuleLandingSection } from "./ModuleLandingSection";
import { ModuleScreenGallery } from "./ModuleScreenGallery";
import { SectionHeading } from "./SectionHeading";

/** One thing that the module does well, beside its pages. */
export const LandingSpotlight = ({ config: { moduleKey, spotlight, screens } }: { config: ModuleLandingConfig }) => (
  <ModuleLandingSection className="grid items-center gap-8 @4xl:grid-cols-[2fr_3fr]">
    <div>
      <SectionHeading {...spotlight} />
      <ul className="mt-4 flex flex-col gap-2">
        {spotlight.points.map((point) => (
          <li key={point} className="flex gap-2">
            <Check size={18} strokeWidth={1.75} aria-hidden className="mt-0.5 shrink-0 text-accent" />
            {point}
          </li>
        ))}
      </ul>
    </div>
    <ModuleScreenGallery moduleKey={moduleKey} screens={screens} />
  </ModuleLandingSection>
);
