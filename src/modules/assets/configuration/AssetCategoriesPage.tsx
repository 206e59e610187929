/*
 * Shows the asset categories with search, filters, row actions and a dialog for adding or editing
 * one. The page loads types and categories together, then useConfigurationList narrows the rows
 * and holds the state of the dialog, while useRowActions supplies the edit, deactivate and
 * reactivate entries. The types feed both the parent filter and the dialog. Filters and columns
 * stand below the component, which works because they are first read when it renders, after the
 * module has loaded.
 */
import { FolderTree } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { MenuModal } from "@/ui/menu/MenuModal";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { assetsApi } from "../assetsApi";
import type { AssetType } from "../records/assetType";
import type { AssetCategory } from "../records/category";
import { AssetCategoryModal } from "./AssetCategoryModal";
import { ConfigurationPage } from "./ConfigurationPage";
import { nameColumn, rulesColumn, stateColumn, yesOrNo } from "./cells";
import { typeChoices } from "./typeChoices";
import { type ConfigurationFilter, stateFilter, useConfigurationList } from "./useConfigurationList";
import { useRowActions } from "./useRowActions";

const AssetCategoriesPage = () => {
  const router = useWorkspaceRouter();
  // One query holds both lists, so the dialog never opens with categories but no types; if either
  // call fails, the whole query fails. The key starts with "assets", which is what the dialog
  // invalidates after a save.
  const query = useEspaceQuery(["assets", "configuration", "categories"], async () => {
    const [types, categories] = await Promise.all([assetsApi.types(), assetsApi.categories()]);
    return { types, categories };
  });
  // The hook runs on every render, also before the data is there, so the type filter starts with
  // no loaded types. It cannot move into the render function below, because hooks must be called
  // at the top of the component. The second argument gives the texts of a row to search in.
  const list = useConfigurationList<AssetCategory>(
    [typeFilter(query.data?.types ?? []), stateFilter, kindFilter],
    ({ name, code, description, typeName }) => [name, code, description, typeName],
  );
  // The category functions of the API are passed as they are, since each takes just the id of the
  // row.
  const actionsOf = useRowActions<AssetCategory>({
    onEdit: list.openDialog,
    deactivate: assetsApi.deactivateCategory,
    reactivate: assetsApi.reactivateCategory,
    question: (name) => `Désactiver la catégorie "${name}" ?`,
    deactivated: "Catégorie désactivée.",
    reactivated: "Catégorie réactivée.",
    failure: "Erreur d’action invalide.",
  });

  // A default category keeps only the link to its assets and cannot be edited or deactivated from
  // here. That link is present for every row, so the menu is never empty.
  const renderActions = (category: AssetCategory) => (
    <MenuModal
      placement="bottom-right"
      ariaLabel={`Actions catégorie ${category.name}`}
      items={[
        {
          key: "assets",
          label: "Voir les assets liés",
          onClick: () => router.push(`/espace/assets?categoryId=${category.id}`),
        },
        ...(category.isDefault ? [] : actionsOf(category)),
      ]}
    />
  );

  return (
    <ConfigurationPage
      titre="Catégories de biens"
      infos="Classez vos biens pour mieux les retrouver et les organiser."
      addLabel="Ajouter une catégorie"
      onAdd={() => list.openDialog()}
      query={query}
      loading="Chargement des catégories"
    >
      {({ types, categories }, mayAdd) => {
        // Narrowing starts from the full list on each render; categories itself stays whole for
        // the empty state below.
        const rows = list.narrow(categories);
        // The filter value is text, so "12" becomes 12. With no type chosen the result is falsy (0
        // or NaN), and the test below then accepts any category. With 12 chosen and no category
        // under type 12, isSearch is false even if other types have categories. The same number is
        // the suggested parent in the dialog.
        const shownTypeId = Number(list.filterValue("typeId"));
        return (
          <>
            <SmartInput placeholder="Rechercher une catégorie" {...list.searchBox} />
            {rows.length === 0 ? (
              <EmptyState
                icon={FolderTree}
                isAllowed={mayAdd}
                titre="Aucune catégorie"
                text="Ajoutez une catégorie rattachée à un type parent."
                // A type without categories is offered its first one.
                isSearch={categories.some(({ typeId }) => !shownTypeId || typeId === shownTypeId)}
              />
            ) : (
              <FtTable
                rows={rows}
                getRowKey={({ id }) => id}
                columns={[...columns, { key: "actions", header: "", render: renderActions }]}
              />
            )}
            {list.dialog && (
              <AssetCategoryModal
                category={list.dialog.row}
                types={types}
                suggestedTypeId={shownTypeId}
                onClose={list.closeDialog}
              />
            )}
          </>
        );
      }}
    </ConfigurationPage>
  );
};

/**
 * A function and not a constant, because its options depend on the loaded types.
 */
const typeFilter = (types: AssetType[]): ConfigurationFilter<AssetCategory> => ({
  id: "typeId",
  label: "Type parent",
  options: typeChoices(types),
  // Filter values are strings and ids are numbers, so the id is converted first: 12 matches "12".
  // A strict comparison without this would keep no row.
  keeps: ({ typeId }, value) => String(typeId) === value,
});

const assetCategoryKindOptions = [
  { value: "system", label: "Système" },
  { value: "user", label: "Utilisateur" },
];

/**
 * Splits the rows in two with nothing left over: a true isDefault counts as "system", and a false
 * or absent one as "user".
 */
const kindFilter: ConfigurationFilter<AssetCategory> = {
  id: "categoryKind",
  label: "Catégorie",
  options: assetCategoryKindOptions,
  keeps: ({ isDefault }, value) => value === (isDefault ? "system" : "user"),
};

/**
 * These columns need nothing from the component, so they are built once. The actions column is
 * added at render time, since its menu needs the router and the row actions.
 */
const columns: FtTableColumn<AssetCategory>[] = [
  nameColumn("category", "Catégorie d’asset"),
  { key: "code", header: "Code catégorie", label: "", render: ({ code }) => code || "-" },
  {
    key: "type",
    header: "Type d’asset associé",
    label: "",
    // A long name without spaces may break anywhere, so it does not stretch the column; a missing
    // one shows a dash.
    render: ({ typeName }) => (typeName ? <span className="wrap-anywhere">{typeName}</span> : "-"),
  },
  { key: "assets", header: "Assets liés", isNumber: true, isKeyFigure: false, render: ({ assetCount }) => assetCount },
  {
    key: "fields",
    header: "Champs personnalisés",
    isNumber: true,
    isKeyFigure: false,
    render: ({ customFieldCount }) => customFieldCount,
  },
  stateColumn,
  rulesColumn((category) => [
    `Maintenance : ${yesOrNo(category.maintenanceRequired)}`,
    `QR requis : ${yesOrNo(category.qrRequired)}`,
    `Document : ${category.documentRequired ? "obligatoire" : "optionnel"}`,
  ]),
];

export default AssetCategoriesPage;
