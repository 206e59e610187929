import { ModuleLogo } from "../ModuleLogo";
import type { ModuleLandingConfig } from "./ModuleLandingConfig";
import { ModuleLandingSection } from "./ModuleLandingSection";
import { SectionHeading } from "./SectionHeading";

/** The modules with which this one works together. */
export const LandingConnections = ({ config }: { config: ModuleLandingConfig }) => (
  <ModuleLandingSection className="flex flex-col gap-6">
    <SectionHeading
      label={config.connectionsLabel}
      title={config.connectionsTitle}
      description={config.connectionsDescription}
    />
    <ul className="grid gap-4 @lg:grid-cols-2">
      {config.connections.map(({ moduleKey, title, description }) => (
        <li key={moduleKey} className="card flex gap-3">
          <ModuleLogo moduleKey={moduleKey} size={34} />
          <div>
            <h3 className="font-semibold">{title}</h3>
            <p className="mt-1 text-muted">{description}</p>
          </div>
        </li>
      ))}
    </ul>
  </ModuleLandingSection>
);
