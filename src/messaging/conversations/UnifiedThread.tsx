import { useQuery } from "@tanstack/react-query";
import { MessageSquare } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useAuth } from "@/core/session/contextAuthentification";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { type CommunicationsScope, communicationsApi } from "../api/communicationsApi";
import { AlertLines } from "../chat/AlertLines";
import { conversationsPaths } from "./conversationPath";
import { UnifiedConversationChat } from "./UnifiedConversationChat";

type UnifiedThreadProps = { scope: CommunicationsScope; conversationId: number | null };

/** The conversation that is read: beside the others, or on all of a phone's screen. */
export const UnifiedThread = ({ scope, conversationId }: UnifiedThreadProps) => {
  if (conversationId !== null) return <SelectedConversation scope={scope} conversationId={conversationId} />;
  return (
    <div className="grid place-items-center max-md:hidden">
      <EmptyState
        titre="Sélectionnez une conversation"
        text="Les échanges et les actions autorisées apparaîtront ici."
        icon={MessageSquare}
      />
    </div>
  );
};

const SelectedConversation = ({ scope, conversationId }: { scope: CommunicationsScope; conversationId: number }) => {
  const utilisateurId = useAuth().utilisateur?.utilisateurId;
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const {
    data: conversation,
    error,
    refetch,
  } = useQuery({
    queryKey: ["communications", "selected", scope, conversationId, utilisateurId, espaceId],
    queryFn: () => communicationsApi.summary(scope, conversationId),
    retry: false,
  });
  return (
    <div className="flex min-h-0 min-w-0 flex-col bg-surface max-md:fixed max-md:inset-0 max-md:z-10 max-md:pt-[env(safe-area-inset-top)]">
      <WorkspaceLink href={conversationsPaths[scope]} className="px-4 py-3 font-semibold text-accent md:hidden">
        ← Conversations
      </WorkspaceLink>
      {conversation && (
        <UnifiedConversationChat key={`${scope}:${conversationId}`} scope={scope} conversation={conversation} />
      )}
      {!conversation && !error && <LoadingBubble label="Chargement de la conversation" />}
      {!conversation && error && (
        <AlertLines texts={[getErrorMessage(error, "Conversation indisponible.")]} onRetry={refetch} className="p-4" />
      )}
    </div>
  );
};
