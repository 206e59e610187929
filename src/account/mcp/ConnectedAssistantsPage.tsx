/*
 * Joins the connection guide, the list of connections and the access history for the signed-in
 * user. The public catalogue gives the guide its server address and gives both lists their tool
 * descriptions. The history state is held here, above both lists, so that a revocation in one
 * restarts the other.
 */
import { useAuth } from "@/core/session/contextAuthentification";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useMcpPublicCatalogue } from "@/workspace/modules/useMcpPublicCatalogue";
import { McpAccessHistory } from "./McpAccessHistory";
import { McpConnectGuide } from "./McpConnectGuide";
import { McpConnections } from "./McpConnections";
import { useMcpHistory } from "./useMcpHistory";

/** The assistants that a person has let read their workspaces: how to connect one, what each may read and has read. */
const ConnectedAssistantsPage = () => {
  const { utilisateur } = useAuth();
  // The key mounts everything anew when the session changes, which drops the page cursors and
  // notices of the previous one.
  return utilisateur && <ConnectedAssistants key={utilisateur.sessionId} sessionId={utilisateur.sessionId} />;
};

export default ConnectedAssistantsPage;

const ConnectedAssistants = ({ sessionId }: { sessionId: string }) => {
  const { catalogue, unavailable } = useMcpPublicCatalogue();
  const history = useMcpHistory(sessionId);
  // Empty until the catalogue is there; the lists then show bare tool names.
  const toolDescriptions = new Map(
    catalogue?.providers.flatMap(({ tools }) => tools.map(({ name, description }) => [name, description] as const)),
  );
  return (
    <PageHeader
      titre="Assistants IA connectés"
      infos="Consultez et révoquez les accès MCP accordés à vos assistants. Les autorisations sont en lecture seule et propres à un espace."
    >
      <div className="flex flex-col gap-8">
        <McpConnectGuide address={catalogue?.resourceUrl} isAddressUnavailable={unavailable} />
        <McpConnections sessionId={sessionId} toolDescriptions={toolDescriptions} onRevoked={history.restart} />
        <McpAccessHistory history={history} toolDescriptions={toolDescriptions} />
      </div>
    </PageHeader>
  );
};
