import { Archive, MapPin, MapPinPlus, Pencil } from "lucide-react";
import { useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import type { Lieu } from "@/core/records/lieu";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import { memberDisplayName } from "../members/memberIdentity";
import { useEspaceMembers } from "../members/useEspaceMembers";
import { useMutationRunner } from "../useMutationRunner";
import { LieuModal } from "./LieuModal";
import { lieuTypeLabels } from "./lieuTypeLabels";
import { searchLieux } from "./searchLieux";
import { useEspaceLieux } from "./useEspaceLieux";

const archiveFilter = {
  id: "etat",
  label: "État",
  multiple: false,
  options: [{ id: "archives", label: "Inclure les lieux archivés", value: true }],
};

const describeStatus = ({ principal, siegeLegal, archiveLe }: Lieu) =>
  [principal && "Adresse principale", siegeLegal && "Siège social", archiveLe === null ? "Actif" : "Archivé"]
    .filter(Boolean)
    .join(" · ");

const describeEmptyList = (isAnyLoaded: boolean, isArchiveShown: boolean) => {
  if (isAnyLoaded)
    return {
      titre: "Aucun lieu trouvé",
      text: "Essayez un autre nom, une autre adresse, une ville ou un responsable.",
    };
  return isArchiveShown
    ? { titre: "Aucun lieu dans votre espace", text: "Les lieux que vous ajouterez apparaîtront ici." }
    : {
        titre: "Aucun lieu actif à afficher",
        text: "Ajoutez un lieu ou affichez les lieux archivés si vous cherchez une ancienne adresse.",
      };
};

/** The places where the workspace works. */
const EspaceLieuxPage = () => {
  const { espaceId, permissions } = useEspaceWorkspace();
  const [search, setSearch] = useState("");
  const [isArchiveShown, setArchiveShown] = useState(false);
  /** The place that the dialog shows; null for a new one. */
  const [edited, setEdited] = useState<Lieu | null>();
  const { lieux = [], error, isLoading, reload } = useEspaceLieux(isArchiveShown);
  const { members = [] } = useEspaceMembers();
  const activeMembers = members.filter(({ status }) => status === "active");
  const { actionPending: isSaving, runMutation } = useMutationRunner();
  const mayChange = isPermissionGranted(permissions, "espace.profile.update");

  const nameOfResponsible = ({ responsableUtilisateurId, responsableNom }: Lieu) => {
    const member = activeMembers.find(({ utilisateurId }) => utilisateurId === responsableUtilisateurId);
    return member ? memberDisplayName(member) : (responsableNom ?? "—");
  };
  /** A list that can’t be read again counts as a failure: the change is not to be seen in it. */
  const save = (action: () => Promise<unknown>, success: string) =>
    runMutation(action, success, () => reload({ throwOnError: true }));
  const archive = ({ id }: Lieu) => save(() => espacesApi.archiveLieu(espaceId, id), "Le lieu a été archivé.");

  const columns: FtTableColumn<Lieu>[] = [
    {
      key: "lieu",
      header: "Lieu",
      render: ({ nom, adresse, ville }) => (
        <>
          {nom}
          <p className="font-normal text-muted">{adresse ?? ville ?? "Adresse à ajouter"}</p>
        </>
      ),
    },
    { key: "type", header: "Type", render: ({ typeLieu }) => lieuTypeLabels[typeLieu] },
    {
      key: "parent",
      header: "Situé dans",
      render: ({ parentId }) => lieux.find(({ id }) => id === parentId)?.nom ?? "—",
    },
    { key: "responsable", header: "Responsable", render: nameOfResponsible },
    { key: "statut", header: "Statut", render: describeStatus },
    {
      key: "actions",
      header: "",
      render: (lieu) => {
        if (!mayChange) return "—";
        const { nom, archiveLe, principal, siegeLegal } = lieu;
        return (
          <>
            <BoutonIcon
              icon={Pencil}
              title={`Modifier ${nom}`}
              aria-label={`Modifier ${nom}`}
              disabled={isSaving}
              onClick={() => setEdited(lieu)}
            />
            {archiveLe === null && !principal && !siegeLegal && (
              <BoutonIcon
                icon={Archive}
                title={`Archiver ${nom}`}
                aria-label={`Archiver ${nom}`}
                disabled={isSaving}
                onClick={() => archive(lieu)}
              />
            )}
          </>
        );
      },
    },
  ];

  const found = searchLieux(lieux, search);
  return (
    <PageHeader
      titre="Vos lieux"
      infos="Ajoutez les adresses utiles à votre activité : siège social, sites, bureaux, entrepôts et points de vente."
      actionApresMenu
      action={
        mayChange && (
          <Button look="main" icon={MapPinPlus} disabled={isSaving} onClick={() => setEdited(null)}>
            Ajouter un lieu
          </Button>
        )
      }
    >
      <div className="flex flex-col gap-4">
        <SmartInput
          placeholder="Nom, adresse, ville ou responsable"
          value={search}
          onSearchChange={setSearch}
          filterGroups={[archiveFilter]}
          onFiltersChange={(filters) => setArchiveShown(filters.length > 0)}
        />
        {isLoading && <LoadingBubble label="Chargement de vos lieux" />}
        {error && <ErrorPage mode="banner" error={new Error(error)} onRetry={() => reload()} />}
        {found.length > 0 && <FtTable rows={found} columns={columns} getRowKey={({ id }) => id} />}
        {found.length === 0 && !isLoading && !error && (
          <EmptyState icon={MapPin} {...describeEmptyList(lieux.length > 0, isArchiveShown)} />
        )}
      </div>
      {edited !== undefined && (
        <LieuModal
          lieu={edited}
          lieux={lieux}
          activeMembers={activeMembers}
          isSaving={isSaving}
          save={save}
          onClose={() => setEdited(undefined)}
        />
      )}
    </PageHeader>
  );
};

export default EspaceLieuxPage;
