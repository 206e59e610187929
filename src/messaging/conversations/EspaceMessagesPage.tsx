import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { UnifiedMessages } from "./UnifiedMessages";

/** One page for the list and for each conversation, so that opening one changes only the thread. */
const EspaceMessagesPage = () => {
  const { id } = useWorkspaceParams();
  const conversationId = useRouteId();
  if (id !== undefined && conversationId === null) throw new Error("Conversation invalide.");
  return <UnifiedMessages scope="espace" conversationId={conversationId} />;
};

export default EspaceMessagesPage;
