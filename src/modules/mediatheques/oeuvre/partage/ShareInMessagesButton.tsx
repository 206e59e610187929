/*
 * Offers a button that opens a small form for sending a work to a conversation. The button depends
 * on the state of the integration, and the form exists only while open. A successful share closes
 * the form through a callback from the button's component, which also takes the focus back.
 */
import { Share2 } from "lucide-react";
import { type FormEvent, useId, useRef, useState } from "react";
import { messagesApi } from "@/messaging/api/messagesApi";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { Select } from "@/ui/inputs/Select";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import type { CatalogueReference } from "../../records/catalogue";
import { mediathequeMessagesIntegrationApi } from "./mediathequeMessagesIntegrationApi";

/** Sends a work into one of the person's conversations, if they have linked the media library to their messages. */
export const ShareInMessagesButton = ({ reference }: { reference: CatalogueReference }) => {
  const integration = useLiveQuery(
    ["mediatheques", "messagesIntegration"],
    mediathequeMessagesIntegrationApi.getMessagesIntegrationStatus,
  );
  const [isOpen, setOpen] = useState(false);
  // Kept to give the button the focus again when the form closes.
  const toggle = useRef<HTMLButtonElement>(null);
  // Links the button to the form it opens. The button refers to it only while the form is in the
  // page, as the id would otherwise point to nothing.
  const formId = useId();
  // The button's room, so that its arrival moves nothing.
  if (integration.isLoading) return <span aria-hidden className="h-10 pointer-coarse:h-11" />;
  // Also covers a status that couldn't be loaded: without data there is no button, and no error is
  // shown here.
  if (!integration.data?.active) return null;

  // Runs after a successful share. The focused element vanishes with the form, so without the
  // second step keyboard users would lose their place.
  const close = () => {
    setOpen(false);
    toggle.current?.focus();
  };
  return (
    <>
      <Button
        ref={toggle}
        icon={Share2}
        aria-expanded={isOpen}
        aria-controls={isOpen ? formId : undefined}
        onClick={() => setOpen(!isOpen)}
      >
        Partager dans Messages
      </Button>
      {isOpen && <ShareForm id={formId} reference={reference} onShared={close} />}
    </>
  );
};

type ShareFormProps = { id: string; reference: CatalogueReference; onShared: () => void };

const ShareForm = ({ id, reference: { entityType, entityId }, onShared }: ShareFormProps) => {
  // Called in the form rather than in the button's component, so that the list isn't asked for
  // until the form first opens.
  const conversations = useLiveQuery(["mediatheques", "conversations"], messagesApi.listConversations);
  useToastFeedback({
    error: conversations.error && getErrorMessage(conversations.error, "Les conversations sont inaccessibles."),
  });
  // The select works with strings, so the id is converted only when sharing. Empty means that
  // nothing is chosen; it would convert to 0, which is why the submit button stays disabled until
  // then.
  const [conversationId, setConversationId] = useState("");
  // Reads the chosen conversation when it runs. A failure leaves the form open with its choice, so
  // that the person can try again.
  const share = useAction(
    () =>
      mediathequeMessagesIntegrationApi.shareCatalogueInMessages(entityType, entityId, {
        conversationId: Number(conversationId),
      }),
    {
      success: "La fiche a été partagée dans Messages.",
      failure: "Le partage n’a pas abouti.",
      onSuccess: onShared,
    },
  );
  const submit = (event: FormEvent) => {
    event.preventDefault();
    share.run();
  };

  return (
    <form id={id} onSubmit={submit} className="flex basis-full flex-wrap items-end gap-2">
      <div className="min-w-0 max-w-sm flex-1 basis-60">
        <Select
          label="Conversation"
          mode="label"
          placeholder={conversations.data?.length === 0 ? "Aucune conversation" : "Choisissez une conversation"}
          value={conversationId}
          onChange={setConversationId}
          options={conversations.data?.map((conversation) => ({
            value: String(conversation.conversationId),
            label: conversation.displayTitle ?? `Conversation ${conversation.conversationId}`,
          }))}
        />
      </div>
      <Button type="submit" look="main" busy={share.isPending} disabled={!conversationId}>
        Partager la fiche
      </Button>
    </form>
  );
};
