import { PageHeader } from "@/ui/page/header/PageHeader";
import { EspaceModulesSection } from "./EspaceModulesSection";
import { EspaceMcpSection } from "./mcp/EspaceMcpSection";

/** Which applications a workspace uses, and what its members and their assistants may do in them. */
const EspaceModulesAccessPage = () => (
  <PageHeader
    titre="Applications et accès"
    infos="Gérez les applications de votre espace et consultez vos droits d’accès."
  >
    <div className="flex flex-col gap-8">
      <EspaceModulesSection />
      <EspaceMcpSection />
    </div>
  </PageHeader>
);

export default EspaceModulesAccessPage;
