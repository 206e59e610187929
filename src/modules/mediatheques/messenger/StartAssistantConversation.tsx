import { MessageCircle } from "lucide-react";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useAuth } from "@/core/session/contextAuthentification";
import { communicationsApi } from "@/messaging/api/communicationsApi";
import { publicEspacesApi } from "@/messaging/api/publicEspacesApi";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import type { CatalogueReference } from "../records/catalogue";

type StartAssistantConversationProps = {
  espaceId: number;
  /** The work that the person asks about. */
  reference: CatalogueReference | null;
  /** "sr-only", or "max-sm:sr-only", where there is only room for the icon. */
  labelClassName?: string;
  /** Why to write to the assistant, above the button. */
  invitation?: string;
};

const label = "Discuter avec l’assistant Médiathèques";

/** Opens the conversation of a library's reader with its assistant; renders nothing for anybody else. */
export const StartAssistantConversation = ({
  espaceId,
  reference,
  labelClassName,
  invitation,
}: StartAssistantConversationProps) => {
  const { utilisateur } = useAuth();
  const { data: espace, isError } = useLiveQuery(
    ["publicEspace", espaceId, utilisateur?.utilisateurId],
    () => publicEspacesApi.profile(espaceId),
    { refreshOn: ["mediathequeReaderChanged"] },
  );
  const router = useAnswerRouter();
  const start = useAction(() => communicationsApi.startAssistant(espaceId, reference), {
    failure: "L’assistant n’est pas disponible.",
    invalidates: [["communications"]],
    onSuccess: ({ conversationId }) =>
      router.push(new URL(`/comptes/messages/personal/${conversationId}`, canonicalOrigin()).href),
  });

  if (isError || !espace?.assistantAvailable || espace.readerAccess !== "active") return null;
  return (
    <>
      {invitation && <p>{invitation}</p>}
      <Button icon={MessageCircle} busy={start.isPending} title={labelClassName && label} onClick={() => start.run()}>
        <span className={labelClassName}>{label}</span>
      </Button>
    </>
  );
};
