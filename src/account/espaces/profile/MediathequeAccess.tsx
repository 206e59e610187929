import { useMutation, useQueryClient } from "@tanstack/react-query";
import { publicEspacesApi } from "@/messaging/api/publicEspacesApi";
import type { PublicEspaceProfile } from "@/messaging/records/publicEspaces";
import { Button } from "@/ui/buttons/Button";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";

type MediathequeAccessProps = { espace: PublicEspaceProfile; isInMaintenance: boolean };

/** Where the person stands as a reader of the workspace's media library. */
export const MediathequeAccess = ({ espace, isInMaintenance }: MediathequeAccessProps) => {
  const { espaceId, readerAccess, catalogueUrl } = espace;
  const queryClient = useQueryClient();
  const association = useMutation({
    mutationFn: () => publicEspacesApi.associate(espaceId),
    onSuccess: () => queryClient.invalidateQueries({ queryKey: ["publicEspace", espaceId] }),
    networkMode: "always",
  });
  const { error, isPending } = association;
  useToastFeedback({ error: error && getErrorMessage(error, "L’association n’a pas abouti.") });

  const describeAccess = () => {
    if (isInMaintenance) return <p>Cette médiathèque est temporairement en maintenance.</p>;
    if (readerAccess === "revoked") return <p>Votre accès a été retiré. Contactez l’espace pour le rétablir.</p>;
    if (readerAccess === "none")
      return (
        <Button look="main" busy={isPending} onClick={() => association.mutate()}>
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
      </div>
    </SectionHeader>
  );
};
