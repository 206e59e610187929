/*
 * Shows the asset types with search, a state filter, row actions and a dialog for adding or
 * editing one. The types come from the query shared with other pages; useConfigurationList narrows
 * them and keeps the state of the dialog, and useRowActions builds the menu entries of a row. Two
 * columns link to the categories and the assets of a type through its id in the address. The
 * columns are defined below the component and are first read when it renders.
 */
import { ArrowRight, Shapes } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { MenuModal } from "@/ui/menu/MenuModal";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { assetsApi } from "../assetsApi";
import { useAssetTypes } from "../assetsQueries";
import type { AssetType } from "../records/assetType";
import { assetNatureLabel } from "../records/labels";
import { AssetTypeModal, typeFailure } from "./AssetTypeModal";
import { ConfigurationPage } from "./ConfigurationPage";
import { nameColumn, rulesColumn, stateColumn, yesOrNo } from "./cells";
import { stateFilter, useConfigurationList } from "./useConfigurationList";
import { useRowActions } from "./useRowActions";

const AssetTypesPage = () => {
  // Called without a filter, so no active condition is sent to the platform: the state filter and
  // the reactivate action both need inactive types in the list.
  const query = useAssetTypes();
  // The second argument names the texts that the search looks in. Unlike the categories page, this
  // one needs no filter built from loaded data.
  const list = useConfigurationList<AssetType>([stateFilter], (type) => [type.name, type.code, type.description]);
  // openDialog serves both uses: with a row it edits that type, and without one, as in onAdd
  // below, it starts a new one.
  const actionsOf = useRowActions<AssetType>({
    onEdit: list.openDialog,
    deactivate: assetsApi.deactivateType,
    reactivate: assetsApi.reactivateType,
    question: (name) => `Désactiver le type d’asset "${name}" ?`,
    deactivated: "Type désactivé.",
    reactivated: "Type réactivé.",
    failure: typeFailure,
  });

  // A default type shows a note in place of a menu, so it cannot be changed from here. For other
  // types the list of actions may be empty, and the expression then gives false, which React
  // renders as nothing; this avoids a menu button that opens on no entries.
  const renderActions = (type: AssetType) => {
    if (type.isDefault) return <em className="text-muted text-sm">Type système</em>;
    const items = actionsOf(type);
    return (
      items.length > 0 && <MenuModal placement="bottom-right" ariaLabel={`Actions type ${type.name}`} items={items} />
    );
  };

  return (
    <ConfigurationPage
      titre="Types de biens"
      infos="Définissez les grandes familles de biens que vous souhaitez suivre."
      addLabel="Ajouter une nature"
      onAdd={() => list.openDialog()}
      query={query}
      loading="Chargement des natures"
    >
      {(types, mayAdd) => {
        // An empty result has two causes, told apart by the full list: with 5 types of which none
        // match, isSearch is true; with no types at all it is false, and the first one can be
        // offered.
        const rows = list.narrow(types);
        return (
          <>
            <SmartInput placeholder="Rechercher un type" {...list.searchBox} />
            {rows.length === 0 ? (
              <EmptyState
                icon={Shapes}
                isAllowed={mayAdd}
                titre="Aucun type"
                text="Créez un type pour piloter les règles globales des assets."
                isSearch={types.length > 0}
              />
            ) : (
              <FtTable
                rows={rows}
                getRowKey={({ id }) => id}
                columns={[...columns, { key: "actions", header: "", render: renderActions }]}
              />
            )}
            {list.dialog && <AssetTypeModal type={list.dialog.row} onClose={list.closeDialog} />}
          </>
        );
      }}
    </ConfigurationPage>
  );
};

/**
 * Built once, since nothing here depends on the component; the actions column is added at render
 * time because it does. In the rules, a type whose assignable is missing counts as assignable, and
 * only an explicit false reads as no.
 */
const columns: FtTableColumn<AssetType>[] = [
  nameColumn("type", "Type d’asset"),
  { key: "code", header: "Code / préfixe", label: "", render: ({ code }) => code },
  { key: "nature", header: "Nature du bien", label: "", render: ({ nature }) => assetNatureLabel(nature) },
  rulesColumn((type) => [
    `Affectable : ${yesOrNo(type.assignable !== false)}`,
    `Maintenance : ${yesOrNo(type.maintenanceRequired)}`,
    `Suivi stock : ${yesOrNo(type.stockTracking)}`,
    `QR requis : ${yesOrNo(type.qrRequired)}`,
  ]),
  {
    key: "categories",
    header: "Catégories liées",
    label: "",
    // French uses the singular for 0 as well as 1, hence the test for more than 1: "0 catégorie",
    // "1 catégorie", "2 catégories". The typeId in the address is also the id of the parent filter
    // on the categories page.
    render: ({ id, name, categoryCount }) => (
      <CountLink
        href={`/espace/assets/categories?typeId=${id}`}
        title={`Voir les catégories de ${name}`}
        count={categoryCount}
        text={categoryCount > 1 ? "catégories" : "catégorie"}
      />
    ),
  },
  {
    key: "assets",
    header: "Assets liés",
    label: "",
    // Follows the same plural rule, but leads to the list of assets, which takes typeId here and
    // categoryId from the categories page.
    render: ({ id, name, assetCount }) => (
      <CountLink
        href={`/espace/assets?typeId=${id}`}
        title={`Voir les assets de ${name}`}
        count={assetCount}
        text={assetCount > 1 ? "assets" : "asset"}
      />
    ),
  },
  stateColumn,
];

/**
 * Takes out the count and its word and passes the rest, the address and the title, on to
 * WorkspaceLink. The caller chooses singular or plural, since only it knows the word.
 */
const CountLink = ({ count, text, ...link }: { href: string; title: string; count: number; text: string }) => (
  <WorkspaceLink {...link} className="-my-1 inline-flex items-center py-1 gap-1 whitespace-nowrap text-accent text-sm">
    <span className="font-semibold tabular-nums">{count}</span> {text}
    <ArrowRight size={14} strokeWidth={1.75} aria-hidden />
  </WorkspaceLink>
);

export default AssetTypesPage;
