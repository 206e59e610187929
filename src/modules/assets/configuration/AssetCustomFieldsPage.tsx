/*
 * Lists the custom fields of assets and opens a dialog to add one. A single query loads the fields
 * together with the types and categories, which only the dialog needs. ConfigurationPage receives
 * the query and hands its data to the render function, which shows either an empty state or one
 * CustomFieldRow per field. Rows are for reading only: they have no menu and no edit.
 */
import { ListPlus } from "lucide-react";
import { useState } from "react";
import { wordOf } from "@/core/values/words";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { assetsApi } from "../assetsApi";
import type { AssetCustomField } from "../records/customField";
import { assetCustomFieldTypeWords } from "../records/words";
import { AssetCustomFieldModal } from "./AssetCustomFieldModal";
import { ConfigurationPage } from "./ConfigurationPage";
import { ActiveBadge, yesOrNo } from "./cells";

const AssetCustomFieldsPage = () => {
  // The key starts with "assets", the key that the dialog invalidates once a field is saved, so
  // that the list can be loaded again.
  const query = useEspaceQuery(["assets", "configuration", "custom-fields"], async () => {
    // The three calls run side by side, and the failure of one fails the whole query. The order of
    // the names must match the order of the calls, since the results are taken by position.
    const [types, categories, fields] = await Promise.all([
      assetsApi.types(),
      assetsApi.categories(),
      assetsApi.customFields(),
    ]);
    return { types, categories, fields };
  });
  // Kept in the component because a hook cannot be called inside the render function below. The
  // dialog is mounted only while this is true, so each opening starts with a fresh form. It stands
  // beside the list and the empty state, not inside either, so the first field can be added too.
  const [isAdding, setAdding] = useState(false);

  return (
    <ConfigurationPage
      titre="Champs personnalisés"
      infos="Choisissez les informations supplémentaires à renseigner pour vos biens."
      addLabel="Ajouter un champ"
      onAdd={() => setAdding(true)}
      query={query}
      loading="Chargement des champs personnalisés"
    >
      {({ types, categories, fields }, mayAdd) => (
        <>
          {fields.length === 0 ? (
            <EmptyState
              icon={ListPlus}
              isAllowed={mayAdd}
              titre="Aucun champ personnalisé"
              text="Ajoutez seulement les champs utiles aux types ou catégories métier."
            />
          ) : (
            <ul className="card divide-y divide-line py-1">
              {fields.map((field) => (
                <CustomFieldRow key={field.id} field={field} />
              ))}
            </ul>
          )}
          {isAdding && <AssetCustomFieldModal types={types} categories={categories} onClose={() => setAdding(false)} />}
        </>
      )}
    </ConfigurationPage>
  );
};

/**
 * The badge shows a field as active only when actif is exactly true, so a missing value reads as
 * inactive. The scope names the category first and the type only if there is no category name:
 * with "Fours" and "Cuisine" the row shows "Fours", and with neither it says that the field
 * applies to all classifications.
 */
const CustomFieldRow = ({ field }: { field: AssetCustomField }) => {
  const { nom, cle, champType, categoryName, typeName, obligatoire, visibleListe, ordreAffichage, actif } = field;
  return (
    <li className="flex items-start gap-3 py-3">
      <ListPlus size={20} strokeWidth={1.75} className="mt-px shrink-0 text-muted" aria-hidden />
      <div className="wrap-anywhere min-w-0 flex-1">
        <div className="flex items-start justify-between gap-2">
          <p className="font-semibold">{nom}</p>
          <ActiveBadge active={actif === true} />
        </div>
        <p className="text-sm">
          {[
            cle,
            wordOf(assetCustomFieldTypeWords, champType),
            categoryName || typeName || "Toutes classifications",
          ].join(" · ")}
        </p>
        <p className="text-muted text-sm">
          {`Obligatoire ${yesOrNo(obligatoire)} · Liste : ${visibleListe ? "visible" : "masqué"} · Ordre ${ordreAffichage}`}
        </p>
      </div>
    </li>
  );
};

export default AssetCustomFieldsPage;
