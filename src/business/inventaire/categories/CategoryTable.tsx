import { Archive, Pen } from "lucide-react";
import { useMay } from "@/core/workspace/useMay";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { MenuModal } from "@/ui/menu/MenuModal";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import type { ProductCategory } from "../../references/records/article";
import { isArchived } from "./categoryRules";

type CategoryActions = {
  isBusy: boolean;
  onEdit: (category: ProductCategory) => void;
  onArchive: (category: ProductCategory) => void;
};

const categoryTypeWords = { system: "Système", imported: "Importée", custom: "Personnalisée" };

export const CategoryTable = ({ categories, ...actions }: CategoryActions & { categories: ProductCategory[] }) => {
  const may = useMay();
  const names = new Map(categories.map(({ categoryId, name }) => [categoryId, name]));
  for (const { categoryType, parentId } of categories) {
    if (!Object.hasOwn(categoryTypeWords, categoryType)) throw new Error("type_categorie_inventaire_invalide");
    if (parentId !== null && !names.has(parentId)) throw new Error("categorie_parente_inventaire_introuvable");
  }

  const columns: FtTableColumn<ProductCategory>[] = [
    { key: "name", header: "Catégorie", render: ({ name }) => <strong className="font-semibold">{name}</strong> },
    {
      key: "code",
      header: "Code catégorie",
      label: "",
      render: ({ code }) => <span className="block max-w-44">{code}</span>,
    },
    {
      key: "parent",
      header: "Catégorie parente",
      label: "Dans",
      render: ({ parentId }) => (parentId === null ? "-" : names.get(parentId)),
    },
    { key: "type", header: "Type", label: "", render: ({ categoryType }) => categoryTypeWords[categoryType] },
    {
      key: "status",
      header: "Statut",
      render: (category) =>
        isArchived(category) ? <StatusBadge>Archivée</StatusBadge> : <StatusBadge tone="good">Active</StatusBadge>,
    },
    {
      key: "description",
      header: "Description",
      label: "",
      fullWidth: true,
      render: ({ description }) => description || "-",
    },
  ];
  const menu: FtTableColumn<ProductCategory> = {
    key: "actions",
    header: "",
    render: (category) => <CategoryMenu category={category} {...actions} />,
  };
  return (
    <FtTable
      rows={categories}
      columns={may("inventaire.update") ? [...columns, menu] : columns}
      getRowKey={({ categoryId }) => categoryId}
    />
  );
};

const CategoryMenu = ({ category, isBusy, onEdit, onArchive }: CategoryActions & { category: ProductCategory }) => {
  const isLocked = category.categoryType === "system" || isBusy;
  return (
    <MenuModal
      placement="bottom-right"
      ariaLabel={`Actions sur la catégorie ${category.name}`}
      items={[
        {
          key: "edit",
          label: "Modifier",
          icon: <Pen size={18} strokeWidth={1.75} aria-hidden />,
          disabled: isLocked,
          onClick: () => onEdit(category),
        },
        {
          key: "archive",
          label: "Archiver",
          icon: <Archive size={18} strokeWidth={1.75} aria-hidden />,
          danger: true,
          disabled: isLocked || isArchived(category),
          onClick: () => onArchive(category),
        },
      ]}
    />
  );
};
