import { useRouteParams } from "@/core/navigation/routerHooks";
import { parseConversationId } from "./parseConversationId";
import { UnifiedMessages } from "./UnifiedMessages";

const PersonalMessagesPage = () => {
  const [scope = "personal", conversation] = useRouteParams().segments ?? [];
  if (scope !== "personal") throw new Error("Périmètre Messages invalide.");
  const conversationId = conversation === undefined ? null : parseConversationId(conversation);
  return <UnifiedMessages scope="personal" conversationId={conversationId} />;
};

export default PersonalMessagesPage;
