/*
 * Lists the places of the workspace, with search, an archive filter and a dialog to add or change
 * one. All places are loaded once, archived ones included; the filter and the search then narrow
 * them down in the browser. Members are loaded separately, to name who is responsible and to fill
 * the dialog’s choices. The dialog follows the edited state: undefined keeps it closed, null opens
 * it blank, and a place opens it for that place. Archiving here and saving in the dialog both mark
 * the place list as stale.
 */
import { Archive, MapPin, Pencil, Plus } from "lucide-react";
import { useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import type { Lieu } from "@/core/records/lieu";
import { searchRows } from "@/core/values/searchRows";
import { useMay } from "@/core/workspace/useMay";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { memberDisplayName } from "../members/memberIdentity";
import { LieuModal } from "./LieuModal";
import { lieuTypeLabels } from "./lieuForm";

/**
 * Rethrows after logging, so that the query still fails. Without the throw, the catch would turn a
 * failure into a successful load of undefined.
 */
const logFailure = (error: unknown) => {
  console.error("Chargement des lieux impossible.", error);
  throw error;
};

/**
 * The contact’s typed name is searched, but not the name of a linked member, although the table
 * may show that one instead.
 */
const searchedFields = [
  "nom",
  "code",
  "adresse",
  "adresseLigne2",
  "codePostal",
  "ville",
  "region",
  "pays",
  "responsableNom",
] as const;

/**
 * There is one group with a single choice, so onFiltersChange needs to read only the first filter
 * it receives.
 */
const archiveFilter = {
  id: "etat",
  label: "État",
  multiple: false,
  options: [{ id: "archives", label: "Inclure les lieux archivés", value: true }],
};

/** The registered office is named once: as a rule it is the place's type too. */
const PlaceStatus = ({ typeLieu, principal, siegeLegal, archiveLe }: Lieu) => (
  <>
    {principal && "Adresse principale · "}
    {siegeLegal && typeLieu !== "siege_social" && "Siège social · "}
    <StatusBadge tone={archiveLe === null ? "good" : "neutral"}>{archiveLe === null ? "Actif" : "Archivé"}</StatusBadge>
  </>
);

/**
 * isAnyLoaded counts archived places too. Once something is loaded, an empty list means that the
 * search or the archive filter hid every row, so the text speaks of a search without result.
 */
const describeEmptyList = (isAnyLoaded: boolean, withArchived: boolean) => {
  if (isAnyLoaded)
    return {
      titre: "Aucun lieu trouvé",
      text: "Essayez un autre nom, une autre adresse, une ville ou un responsable.",
    };
  return withArchived
    ? { titre: "Aucun lieu dans votre espace", text: "Les lieux que vous ajouterez apparaîtront ici." }
    : {
        titre: "Aucun lieu actif à afficher",
        text: "Ajoutez un lieu ou affichez les lieux archivés si vous cherchez une ancienne adresse.",
      };
};

/** The places where the workspace works. */
const EspaceLieuxPage = () => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  const mayChange = may("espace.profile.update");
  const list = useListState<"etat">();
  const withArchived = list.filter("etat") === "archives";
  // The archived ones too: a place may still stand in one.
  const places = useEspaceQuery(
    ["espace", "lieux", "tous"],
    () => espacesApi.listLieux(espaceId, true).catch(logFailure),
    { refreshOn: ["espace:updated"] },
  );
  // Without the right to read members, null takes the place of the fetch and the hook itself still
  // runs, as React requires.
  const members = useEspaceQuery(
    ["espace", "membres"],
    may("espace.members.read") ? () => espacesApi.listMembers(espaceId).catch(logFailure) : null,
    { refreshOn: ["espace:updated"] },
  );
  // The empty default lets the code below work before the load has finished; shown tells the two
  // cases apart.
  const lieux = places.data ?? [];
  // Empty while members are loading, after a failure or without the right to read them. The table
  // then falls back on typed contact names.
  const activeMembers = members.data?.filter(({ status }) => status === "active") ?? [];

  /** The place that the dialog shows; null for a new one. */
  const [edited, setEdited] = useState<Lieu | null>();
  // The key is a prefix of the one that the places query uses, without its last part "tous".
  // LieuModal names the same prefix after a save.
  const archive = useAction(({ id }: Lieu) => espacesApi.archiveLieu(espaceId, id), {
    success: "Le lieu a été archivé.",
    failure: "Archivage du lieu impossible.",
    invalidates: [["espace", "lieux"]],
  });

  // An active member wins over the typed name. If responsableUtilisateurId is 7 and member 7 is no
  // longer active, responsableNom is shown, or a dash when that is null.
  const nameOfResponsible = ({ responsableUtilisateurId, responsableNom }: Lieu) => {
    const member = activeMembers.find(({ utilisateurId }) => utilisateurId === responsableUtilisateurId);
    return member ? memberDisplayName(member) : (responsableNom ?? "—");
  };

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
    { key: "type", header: "Type", label: "", render: ({ typeLieu }) => lieuTypeLabels[typeLieu] },
    {
      key: "parent",
      header: "Situé dans",
      // Looks in all loaded places rather than in the visible rows, so a parent hidden by the
      // filter or the search is still named.
      render: ({ parentId }) => lieux.find(({ id }) => id === parentId)?.nom ?? "—",
    },
    { key: "responsable", header: "Responsable", render: nameOfResponsible },
    { key: "statut", header: "Statut", label: "", render: PlaceStatus },
    {
      key: "actions",
      header: "",
      // The main address and the registered office get no archive button as long as they have that
      // role; both roles are set in LieuModal. One archive action serves all rows, so while it
      // runs, the buttons of every row are disabled.
      render: (lieu) => {
        if (!mayChange) return "—";
        const { nom, archiveLe, principal, siegeLegal } = lieu;
        return (
          <>
            <BoutonIcon
              icon={Pencil}
              aria-label={`Modifier ${nom}`}
              disabled={archive.isPending}
              onClick={() => setEdited(lieu)}
            />
            {archiveLe === null && !principal && !siegeLegal && (
              <BoutonIcon
                icon={Archive}
                danger
                aria-label={`Archiver ${nom}`}
                disabled={archive.isPending}
                onClick={() => archive.run(lieu)}
              />
            )}
          </>
        );
      },
    },
  ];

  // The archived places are already loaded, so switching the filter sends no request.
  const listed = withArchived ? lieux : lieux.filter(({ archiveLe }) => archiveLe === null);
  // This is an empty array before the places arrive as well. That is why shown passes data on only
  // when places.data exists: otherwise the empty state could appear during loading or after a
  // failure.
  const found = searchRows(listed, list.search, (lieu) => searchedFields.map((field) => lieu[field]));
  // The places don’t wait for the members, but a failure of either is told.
  const shown = {
    data: places.data && found,
    isLoading: places.isLoading,
    error: places.error ?? members.error,
    // Members are fetched again only if they failed. Promise.all accepts the falsy value that
    // stands there otherwise.
    refetch: () => Promise.all([places.refetch(), members.error && members.refetch()]),
  };
  // This is false for users who may not change places, and React renders nothing for false. The
  // empty state repeats the button only when no place exists at all, not when a search finds none.
  const addButton = mayChange && (
    <Button look="main" icon={Plus} disabled={archive.isPending} onClick={() => setEdited(null)}>
      Ajouter un lieu
    </Button>
  );
  // The dialog is mounted only while edited is set, so each opening starts with a new form built
  // from the chosen place.
  return (
    <PageHeader
      titre="Vos lieux"
      infos="Ajoutez les adresses utiles à votre activité : siège social, sites, bureaux, entrepôts et points de vente."
      isReadOnly={!mayChange}
      actionApresMenu
      action={addButton}
    >
      <div className="flex flex-col gap-4">
        <SmartInput
          placeholder="Nom, adresse, ville ou responsable"
          value={list.search}
          onSearchChange={list.setSearch}
          filterGroups={[archiveFilter]}
          onFiltersChange={([filter]) => list.setFilters({ etat: filter?.option.id ?? "" })}
        />
        <QueryView
          query={shown}
          failure={() => "Impossible de charger vos lieux pour le moment."}
          loading="Chargement de vos lieux"
          empty={
            <EmptyState
              icon={MapPin}
              action={lieux.length === 0 && addButton}
              {...describeEmptyList(lieux.length > 0, withArchived)}
            />
          }
        >
          {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ id }) => id} />}
        </QueryView>
      </div>
      {edited !== undefined && (
        <LieuModal lieu={edited} lieux={lieux} activeMembers={activeMembers} onClose={() => setEdited(undefined)} />
      )}
    </PageHeader>
  );
};

export default EspaceLieuxPage;
