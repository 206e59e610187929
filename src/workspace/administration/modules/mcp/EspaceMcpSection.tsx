import { SectionHeader } from "@/ui/page/SectionHeader";
import { useEspaceWorkspace } from "../../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../../isPermissionGranted";
import { EspaceMcpPanel } from "./EspaceMcpPanel";

/** What the members’ assistants may read, for those who decide on it. */
export const EspaceMcpSection = () => {
  const { espaceId, permissions } = useEspaceWorkspace();
  return (
    isPermissionGranted(permissions, "espace.rbac.manage") && (
      <section className="flex flex-col gap-4">
        <SectionHeader
          titre="Assistants IA (MCP)"
          infos="Politique de lecture, connexions et activité de cet espace."
        />
        <EspaceMcpPanel key={espaceId} espaceId={espaceId} />
      </section>
    )
  );
};
