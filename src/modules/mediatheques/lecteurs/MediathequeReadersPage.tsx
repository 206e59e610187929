import { Users } from "lucide-react";
import { formatFullName } from "@/core/values/formatFullName";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { libraryApi } from "../mediathequesApi";
import type { MediathequeReader } from "../records/requests";

const columns: FtTableColumn<MediathequeReader>[] = [
  { key: "reader", header: "Lecteur", render: (reader) => formatFullName(reader) || "Profil non renseigné" },
  {
    key: "access",
    header: "Consultation",
    render: ({ active }) => (
      <StatusBadge tone={active ? "good" : "neutral"}>{active ? "Autorisée" : "Retirée"}</StatusBadge>
    ),
  },
];

/** Who may consult the private catalogue. */
const MediathequeReadersPage = () => {
  const readers = useEspaceQuery(["mediatheques", "lecteurs"], libraryApi.readers);
  const changeAccess = useAction(
    ({ utilisateurId, active }: MediathequeReader) => libraryApi.setReaderActive(utilisateurId, !active),
    {
      failure: "Le droit de consultation n’a pas pu être modifié.",
      invalidates: [["mediatheques", "lecteurs"]],
    },
  );
  const actions: FtTableColumn<MediathequeReader> = {
    key: "actions",
    header: "Actions",
    render: (reader) => (
      <Button
        look="quiet"
        disabled={changeAccess.isPending}
        className={reader.active ? "text-danger" : ""}
        onClick={() => changeAccess.run(reader)}
      >
        {reader.active ? "Retirer l’accès" : "Rétablir l’accès"}
      </Button>
    ),
  };
  return (
    <PageHeader titre="Accès au catalogue" infos="Invitez les personnes autorisées à consulter votre catalogue privé.">
      <QueryView
        query={readers}
        loading="Chargement des lecteurs"
        failure="Les lecteurs sont inaccessibles."
        empty={
          <EmptyState
            icon={Users}
            titre="Aucun lecteur associé"
            text="Les lecteurs apparaîtront après l’association de leur conversation Messenger."
          />
        }
      >
        {(rows) => (
          <FtTable rows={rows} columns={[...columns, actions]} getRowKey={({ utilisateurId }) => utilisateurId} />
        )}
      </QueryView>
    </PageHeader>
  );
};

export default MediathequeReadersPage;
