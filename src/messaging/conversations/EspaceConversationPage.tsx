/*
 * Reads the conversation id from the route, parses it and opens the messages view on it.
 */
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { parseConversationId } from "./parseConversationId";
import { UnifiedMessages } from "./UnifiedMessages";

const EspaceConversationPage = () => (
  <UnifiedMessages scope="espace" conversationId={parseConversationId(useWorkspaceParams().id)} />
);

export default EspaceConversationPage;
