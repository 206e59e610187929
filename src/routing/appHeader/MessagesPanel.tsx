import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { ConversationsList } from "@/messaging/conversations/ConversationsList";
import { conversationsPaths } from "@/messaging/conversations/conversationPath";
import { useOpenConversation } from "@/messaging/conversations/useOpenConversation";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";

/** The last conversations, and the way to all of them. */
const MessagesPanel = ({ onClose }: { onClose: () => void }) => {
  const openConversation = useOpenConversation();
  const scope = useTenantSubdomain() === null ? "personal" : "espace";
  return (
    <>
      <h2 className="mb-3 font-semibold text-xl">Messages</h2>
      <ConversationsList
        embedded
        onConversationSelect={({ conversationId }) => {
          onClose();
          openConversation(conversationId);
        }}
      />
      <CrossHostLink href={conversationsPaths[scope]} onClick={onClose} className="btn-discret mt-4 w-full">
        Voir tous les messages
      </CrossHostLink>
    </>
  );
};

export default MessagesPanel;
