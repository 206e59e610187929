/*
 * Shows one contact as a PersonRow, with the avatar, name and presence on one side and two actions
 * on the other. The chat button creates a direct conversation with that contact and, once its id
 * has come back, moves the router to it. The info button opens a menu built from the contact's
 * email, phone and address. Presence is passed in, so the row makes no presence request of its
 * own.
 */
import { Info, Mail, MapPin, MessageCircle, Phone } from "lucide-react";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { InfosIcon } from "@/ui/buttons/InfosIcon";
import { useAction } from "@/ui/data/useAction";
import { MenuModal } from "@/ui/menu/MenuModal";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import type { PresenceState } from "@/ui/presence/presenceRecords";
import { messagesApi } from "../api/messagesApi";
import { messagesClientFailure } from "../api/messagesClientErrorText";
import { PresenceStatusText } from "../chat/PresenceStatusText";
import { conversationPath } from "../conversations/conversationPath";
import type { MessageContact } from "../records/messages";
import { PersonRow } from "./PersonList";

type AmiRowProps = { contact: MessageContact; presence: PresenceState | undefined };

export const AmiRow = ({
  contact: { utilisateurId, nom, verified, photoProfil, ...contact },
  presence,
}: AmiRowProps) => {
  const router = useAnswerRouter();
  // The id given to talk.run is the argument of createDirectConversation. While the call is
  // pending, the button is disabled, so a second click can't ask for another conversation.
  const talk = useAction(messagesApi.createDirectConversation, {
    failure: messagesClientFailure,
    onSuccess: ({ conversationId }) => router.push(conversationPath("espace", conversationId)),
  });
  // Presence is undefined when the caller's map has no entry for this contact; the avatar and the
  // text then both get null.
  const status = presence?.status ?? null;
  return (
    <PersonRow
      avatar={
        // The text beside it tells the presence too.
        <span aria-hidden className="flex">
          <AvatarWithStatus photoProfil={photoProfil} name={nom} status={status} size={56} showStatus />
        </span>
      }
      name={nom}
      verified={verified}
      actions={
        <div className="flex gap-1">
          <InfosIcon labelIcon="Discuter">
            <BoutonIcon
              icon={MessageCircle}
              aria-label={`Discuter avec ${nom}`}
              disabled={talk.isPending}
              onClick={() => talk.run(utilisateurId)}
            />
          </InfosIcon>
          <InfosIcon labelIcon="Infos">
            <MenuModal
              items={coordonneesOf(contact)}
              placement="bottom-right"
              triggerIcon={<Info size={16} strokeWidth={1.75} aria-hidden />}
              ariaLabel={`Infos de ${nom}`}
            />
          </InfosIcon>
        </div>
      }
    >
      <PresenceStatusText status={status} lastSeen={presence?.lastSeen} className="text-muted" />
    </PersonRow>
  );
};

const iconLook = { size: 18, strokeWidth: 1.75, "aria-hidden": true, className: "shrink-0" };

/**
 * Keeps the order email, phone, address and drops the null ones: an email with a null phone and a
 * null address gives one item. An empty string isn't null, so it stays. The const may stand below
 * AmiRow because it is read at render, after the module has loaded.
 */
const coordonneesOf = ({ email, telephone, adresse }: Pick<MessageContact, "email" | "telephone" | "adresse">) =>
  [
    { label: email, icon: <Mail {...iconLook} /> },
    { label: telephone, icon: <Phone {...iconLook} /> },
    { label: adresse, icon: <MapPin {...iconLook} /> },
  ].filter(({ label }) => label !== null);
