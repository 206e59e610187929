/*
 * Opens a module's landing page with its logo, category, title, pitch, actions and proofs, beside
 * a gallery of its screens. Maintenance adds a notice and takes away the primary action, while the
 * secondary one stays within reach. In a wide container the gallery lies behind the text and a
 * gradient fades its left side into the surface colour; in a narrower one it follows the text.
 */
import { ArrowRight, ChevronRight } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { ModuleLogo } from "../ModuleLogo";
import { MaintenanceNotice } from "./MaintenanceNotice";
import type { ModuleLandingConfig } from "./ModuleLandingConfig";
import { ModuleLandingSection } from "./ModuleLandingSection";
import { ModuleScreenGallery } from "./ModuleScreenGallery";

/**
 * The caller picks the heading level through `titleAs`, so that the title fits the outline of the
 * page around it.
 */
type LandingHeroProps = { config: ModuleLandingConfig; maintenance: boolean; titleAs: "h1" | "h2" };

/** What the module is for, and the way into it. */
export const LandingHero = ({ config, maintenance, titleAs: Title }: LandingHeroProps) => {
  // `moduleKey` serves both the logo and the addresses of the gallery's pictures, so the two
  // belong to the same module.
  const { moduleKey, category, title, headline, description, primaryAction, secondaryAction, proofs, screens } = config;
  // `isolate` gives the section its own stacking context: the gallery's negative z-index puts it
  // behind the text, yet not behind the section's own background. The gallery is `decorative`,
  // which removes its buttons and hides it from screen readers, since nothing lying under the text
  // should take clicks or focus.
  return (
    <ModuleLandingSection className="relative isolate overflow-hidden rounded-card border border-line bg-surface">
      <div className="flex max-w-xl flex-col gap-4 p-6 @lg:p-10">
        <p className="flex items-center gap-3">
          <ModuleLogo moduleKey={moduleKey} size={48} />
          <span>
            <small className="block text-sm text-muted">Application Brevantil</small>
            <strong className="font-semibold">{category}</strong>
          </span>
        </p>
        <Title className="mt-2 text-2xl font-semibold">{title}</Title>
        {maintenance && <MaintenanceNotice>Cette application est en maintenance.</MaintenanceNotice>}
        <p className="text-xl font-semibold text-balance">{headline}</p>
        <p className="text-pretty text-muted">{description}</p>
        <div className="mt-2 flex flex-wrap gap-2 @max-lg:flex-col">
          {!maintenance && (
            <WorkspaceLink href={primaryAction.link} className="btn-principal">
              {primaryAction.label}
              <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
            </WorkspaceLink>
          )}
          <WorkspaceLink href={secondaryAction.link} className="btn-blanc">
            {secondaryAction.label}
            <ChevronRight size={20} strokeWidth={1.75} aria-hidden />
          </WorkspaceLink>
        </div>
        <dl className="mt-4 grid grid-cols-3 gap-4 border-t border-line pt-4">
          {proofs.map(({ value, label }) => (
            <div key={value}>
              <dt className="font-semibold">{value}</dt>
              <dd className="text-sm text-muted">{label}</dd>
            </div>
          ))}
        </dl>
      </div>
      <div className="-z-10 @max-4xl:-mt-4 @4xl:absolute @4xl:inset-y-0 @4xl:right-0 @4xl:grid @4xl:w-3/5 @4xl:content-center">
        <ModuleScreenGallery moduleKey={moduleKey} screens={screens} decorative />
        <div className="absolute inset-0 bg-linear-to-r from-surface from-12% to-transparent to-45% @max-4xl:hidden" />
      </div>
    </ModuleLandingSection>
  );
};
