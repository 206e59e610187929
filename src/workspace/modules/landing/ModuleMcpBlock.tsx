/*
 * Invites members to connect an assistant, provided the public MCP catalogue lists this module
 * among its providers. The catalogue comes from a query that is repeated regularly, so the block
 * can appear or vanish while the page is open.
 */
import { ArrowRight } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useMcpPublicCatalogue } from "../useMcpPublicCatalogue";

/** Tells that assistants can read the module, where they can. */
export const ModuleMcpBlock = ({ moduleCode }: { moduleCode: ModuleKey }) => {
  const { catalogue } = useMcpPublicCatalogue();
  // The kind is compared as well as the code, so a provider of another kind with the same code
  // doesn't count. Without a catalogue, while loading or after a failed request, this is undefined
  // and the block stays hidden.
  const isReadable = catalogue?.providers.some(
    ({ provider }) => provider.kind === "module" && provider.code === moduleCode,
  );
  if (!isReadable) return null;
  return (
    <section
      aria-label="Intégration MCP"
      className="card flex items-center justify-between gap-x-6 gap-y-4 @max-3xl:flex-col @max-3xl:items-start"
    >
      <div>
        <h2 className="font-semibold">Utilisez cette application avec votre assistant IA</h2>
        <p className="mt-1 text-muted">
          Consultez les capacités de lecture disponibles et connectez votre compte Brevantil.
        </p>
      </div>
      <WorkspaceLink href="/mcp/documentation#catalogue" className="btn-blanc shrink-0">
        Découvrir Brevantil MCP
        <ArrowRight size={18} strokeWidth={1.75} aria-hidden />
      </WorkspaceLink>
    </section>
  );
};
