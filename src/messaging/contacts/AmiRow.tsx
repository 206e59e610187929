import { useMutation } from "@tanstack/react-query";
import { Info, Mail, MapPin, MessageCircle, Phone } from "lucide-react";
import { openLink } from "@/core/navigation/openLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { InfosIcon } from "@/ui/buttons/InfosIcon";
import { MenuModal } from "@/ui/menu/MenuModal";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import type { PresenceState } from "@/ui/presence/presenceRecords";
import { showToast } from "@/ui/toasts/showToast";
import { messagesApi } from "../api/messagesApi";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { PresenceStatusText } from "../chat/PresenceStatusText";
import { conversationPath } from "../conversations/conversationPath";
import type { InternalConversation, MessageContact } from "../records/messages";
import { PersonRow } from "./PersonRow";

type AmiRowProps = { contact: MessageContact; presence: PresenceState | undefined };

/** A contact, whether they are there, and the ways to reach them. */
export const AmiRow = ({
  contact: { utilisateurId, nom, verified, photoProfil, ...contact },
  presence,
}: AmiRowProps) => {
  const router = useWorkspaceRouter();
  const { mutate: talk, isPending } = useMutation({
    mutationFn: () => messagesApi.createDirectConversation(utilisateurId),
    onError: (error) => showToast("error", messagesClientErrorText(error)),
  });
  // Given with the press, it is forgotten when the person has gone to another page meanwhile.
  const onSuccess = ({ conversationId }: InternalConversation) =>
    router.push(conversationPath("espace", conversationId));
  const status = presence?.status ?? null;
  return (
    <PersonRow
      avatar={<AvatarWithStatus photoProfil={photoProfil} name={nom} status={status} size={56} showStatus />}
      name={nom}
      verified={verified}
      actions={
        <div className="flex gap-1">
          <InfosIcon labelIcon="Discuter">
            <BoutonIcon
              icon={MessageCircle}
              aria-label={`Discuter avec ${nom}`}
              disabled={isPending}
              onClick={() => talk(undefined, { onSuccess })}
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

/** How else the person can be reached, as far as they tell. */
const coordonneesOf = ({ email, telephone, adresse }: Pick<MessageContact, "email" | "telephone" | "adresse">) =>
  [
    { label: email, icon: <Mail {...iconLook} />, onClick: () => openLink(`mailto:${email}`, false) },
    telephone !== null && {
      label: telephone,
      icon: <Phone {...iconLook} />,
      onClick: () => openLink(`tel:${telephone}`, false),
    },
    adresse !== null && { label: adresse, icon: <MapPin {...iconLook} /> },
  ].filter((item) => item !== false);
