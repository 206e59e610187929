import type { ModuleLandingConfig } from "./ModuleLandingConfig";
import { ModuleLandingSection } from "./ModuleLandingSection";
import { SectionHeading } from "./SectionHeading";

/** How one works with the module, step by step. */
export const LandingProcess = ({ config }: { config: ModuleLandingConfig }) => (
  <ModuleLandingSection className="flex flex-col gap-6">
    <SectionHeading label={config.processLabel} title={config.processTitle} description={config.processDescription} />
    <ol className="grid gap-6 @lg:grid-cols-2 @4xl:grid-cols-4">
      {config.steps.map(({ title, description }, index) => (
        <li key={title} className="border-t-2 border-accent pt-3">
          <span className="text-sm font-semibold text-accent">{String(index + 1).padStart(2, "0")}</span>
          <h3 className="font-semibold">{title}</h3>
          <p className="mt-1 text-muted">{description}</p>
        </li>
      ))}
    </ol>
  </ModuleLandingSection>
);
