/*
 * Closes a module's landing page with a last invitation, made of the title, description and link
 * in `config.cta`. During maintenance the link gives way to a notice, so nothing here leads into
 * the module.
 */
import { ArrowRight } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { MaintenanceNotice } from "./MaintenanceNotice";
import type { ModuleLandingConfig } from "./ModuleLandingConfig";
import { ModuleLandingSection } from "./ModuleLandingSection";

type LandingCallToActionProps = { config: ModuleLandingConfig; maintenance: boolean };

/**
 * Only `cta` is taken from the config. The label and address of the link stay unused while
 * `maintenance` is true; the title and description show either way.
 */
export const LandingCallToAction = ({ config: { cta }, maintenance }: LandingCallToActionProps) => (
  <ModuleLandingSection className="flex flex-col items-center gap-3 rounded-card bg-accent-soft px-6 py-12 text-center">
    <p className="text-sm font-semibold text-accent">Passer à l’action</p>
    <h2 className="text-xl font-semibold text-balance">{cta.title}</h2>
    <p className="max-w-xl text-balance text-muted">{cta.description}</p>
    {maintenance ? (
      <MaintenanceNotice>Reprise du service à la fin de la maintenance.</MaintenanceNotice>
    ) : (
      <WorkspaceLink href={cta.link} className="btn-principal mt-2">
        {cta.label}
        <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
      </WorkspaceLink>
    )}
  </ModuleLandingSection>
);
