import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { MarketingTemplate } from "../records/template";

/** Campaigns and automatic sends both start from a template. */
export const FirstTemplateHint = ({ templates }: { templates: readonly MarketingTemplate[] | undefined }) =>
  templates?.length === 0 && (
    <p className="mb-3 rounded-control bg-accent-soft p-3">
      Commencez par le message à envoyer :{" "}
      <WorkspaceLink href="/espace/marketing/templates/new" className="text-accent underline">
        Nouveau modèle
      </WorkspaceLink>
    </p>
  );
