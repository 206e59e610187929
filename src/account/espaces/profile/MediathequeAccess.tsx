/*
 * Shows a reader's access to a media library: a notice or a button to join, a catalogue link when
 * there is a URL, and the assistant when it is available. Joining goes through associate, and the
 * access shown afterwards comes from the espace prop rather than from local state.
 */
import { dynamic } from "@/core/navigation/routes/dynamic";
import { publicEspacesApi } from "@/messaging/api/publicEspacesApi";
import type { PublicEspaceProfile } from "@/messaging/records/publicEspaces";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { SectionHeader } from "@/ui/page/SectionHeader";

const StartAssistantConversation = dynamic(
  async () => (await import("@/modules/mediatheques/messenger/StartAssistantConversation")).StartAssistantConversation,
);

type MediathequeAccessProps = { espace: PublicEspaceProfile; isInMaintenance: boolean };

/** Where the person stands as a reader of the workspace's media library. */
export const MediathequeAccess = ({ espace, isInMaintenance }: MediathequeAccessProps) => {
  const { espaceId, readerAccess, catalogueUrl } = espace;
  // The key is the beginning of the one under which the profile page reads, which adds the user's
  // id. Keep them alike, or the page may go on showing the button after the person has joined.
  const associate = useAction(() => publicEspacesApi.associate(espaceId), {
    failure: "L’association n’a pas abouti.",
    invalidates: [["publicEspace", espaceId]],
  });

  const describeAccess = () => {
    // Maintenance comes first, so even a person whose access was revoked reads that notice, and
    // the button to join is not offered meanwhile.
    if (isInMaintenance) return <p>Cette médiathèque est temporairement en maintenance.</p>;
    if (readerAccess === "revoked") return <p>Votre accès a été retiré. Contactez l’espace pour le rétablir.</p>;
    if (readerAccess === "none")
      return (
        <Button look="main" busy={associate.isPending} onClick={() => associate.run()}>
          M’associer à cette médiathèque
        </Button>
      );
    return null;
  };
  return (
    <SectionHeader
      mode="card"
      titre="Médiathèque privée"
      infos="Les contenus sont réservés aux lecteurs autorisés de cette médiathèque."
    >
      <div className="flex flex-wrap items-center gap-3 empty:hidden">
        {describeAccess()}
        {catalogueUrl && (
          <a href={catalogueUrl} className="btn-blanc">
            Ouvrir mon catalogue privé
          </a>
        )}
        {espace.assistantAvailable && <StartAssistantConversation espaceId={espaceId} reference={null} />}
      </div>
    </SectionHeader>
  );
};
