import { useRouteParams } from "@/core/navigation/routerHooks";
import { parseId } from "@/core/records/parseId";
import { UnifiedMessages } from "./UnifiedMessages";

const PersonalMessagesPage = () => {
  const [scope = "personal", id] = useRouteParams().segments ?? [];
  if (scope !== "personal") throw new Error("Périmètre Messages invalide.");
  const conversationId = parseId(id);
  if (id !== undefined && conversationId === null) throw new Error("Conversation invalide.");
  return <UnifiedMessages scope="personal" conversationId={conversationId} />;
};

export default PersonalMessagesPage;
