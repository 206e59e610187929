/*
 * Offers an Excel template, an export of the assets and an import from a file. The template and
 * the export are actions run by their buttons, while the import is handed to `ExcelImportPanel`
 * with the API's preview and commit calls. Two side queries only enrich the page: the lists that
 * fill the template, and the total that tells whether the export is partial. Importing needs the
 * right to create assets; the two downloads are shown without that check.
 */
import { Download, FileSpreadsheet, Lock } from "lucide-react";
import { downloadImportTemplate } from "@/business/spreadsheets/downloadImportTemplate";
import { ExcelImportPanel } from "@/business/spreadsheets/ExcelImportPanel";
import { espacesApi } from "@/core/api/espacesApi";
import { saveFile } from "@/core/shell/saveFile";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatNumber } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { assetsApi } from "../assetsApi";
import { changedByAssetWrites } from "../assetsQueries";
import { assetImportFields, createTypeHint } from "../records/assetImportFields";
import { SetupLink } from "../widgets/SetupLink";
import { usePurchaseNote } from "../widgets/usePurchaseNote";

/**
 * Used both as the limit sent with the export and as the threshold of the note under the buttons,
 * so the two can't drift apart.
 */
const mostExported = 100;

const AssetsImportExportPage = () => {
  const may = useMay();
  const purchaseNote = usePurchaseNote();
  // Without these lists the template still works, with the fields’ own options.
  const options = useEspaceQuery(["assets", "import", "options"], loadOptions).data;

  // Only the count is wanted, so a single row is asked for. Until it arrives, or if it fails, the
  // total is 0 and the note on a partial export stays hidden. A total of 250 brings up the note
  // "100 biens ... sur 250"; a total of exactly 100 doesn't.
  const total = useEspaceQuery(["assets", "total"], async () => (await assetsApi.list({ limit: 1 })).total).data ?? 0;

  // Spreading `options` while it is undefined adds nothing, so the button works before the lists
  // have loaded. The workbook then holds what the lists were at the click.
  const template = useAction(
    () =>
      downloadImportTemplate({
        templateFileName: "modele-import-assets.xlsx",
        fields: assetImportFields,
        ...options,
        workbookTitle: "Import des assets Brevantil",
        workbookDescription: "Modèle d’import des assets et de leurs informations métier.",
      }),
    { failure: "Le modèle n’a pas pu être téléchargé." },
  );
  const exportAssets = useAction(
    async () => saveFile(await assetsApi.exportExcelBlob({ limit: mostExported }), "assets.xlsx"),
    {
      inlineError: true,
      onError: (error) => window.alert(getErrorMessage(error, "L’export Assets a échoué.")),
    },
  );

  return (
    <PageHeader
      titre="Importer et exporter"
      infos="Importez vos biens depuis un fichier Excel ou exportez leurs informations."
    >
      <div className="mb-4 flex flex-wrap gap-2 max-sm:*:grow">
        <Button icon={FileSpreadsheet} busy={template.isPending} onClick={() => template.run()}>
          Télécharger le modèle Excel
        </Button>
        <Button icon={Download} busy={exportAssets.isPending} onClick={() => exportAssets.run()}>
          Exporter Excel
        </Button>
        {total > mostExported && (
          <p className="basis-full text-muted text-sm">
            {`L’export contient les ${mostExported} biens modifiés en dernier, sur ${formatNumber(total)}.`}
          </p>
        )}
      </div>
      {may("assets.create") ? (
        <>
          {purchaseNote && (
            <p className="mb-4 text-muted text-sm">
              {purchaseNote} Avec un « ID fournisseur », c’est au compte de ce fournisseur.
            </p>
          )}
          <ExcelImportPanel
            fields={assetImportFields}
            previewImport={assetsApi.previewExcelImport}
            commitImport={assetsApi.commitExcelImport}
            invalidates={changedByAssetWrites}
            formatRowError={linkToTypes}
          />
        </>
      ) : (
        <EmptyState
          isAllowed={false}
          icon={Lock}
          titre="Création non autorisée"
          text="Votre rôle ne permet pas d’importer des biens."
        />
      )}
    </PageHeader>
  );
};

/**
 * Turns the hint at the end of a row's error into a link to the page where types are set up.
 * Cutting by the hint's own length keeps the rest of the message as it was. An error that doesn't
 * end with the hint is returned unchanged.
 */
const linkToTypes = (error: string) =>
  error.endsWith(createTypeHint) ? (
    <>
      {error.slice(0, -createTypeHint.length)}
      <SetupLink href="/espace/assets/natures">{createTypeHint}</SetupLink>
    </>
  ) : (
    error
  );

const loadOptions = async () => {
  // The three lists come together or not at all: if one request fails, `loadOptions` rejects and
  // the template gets none of them.
  const [types, categories, lieux] = await Promise.all([
    assetsApi.types({ active: true }),
    assetsApi.categories({ active: true }),
    espacesApi.listActiveLieux(),
  ]);
  // Ids and names taken from the same array keep the same order, so the first `typeId` belongs
  // with the first `typeName`. The same holds for the places.
  const templateOptions = {
    typeId: types.map(({ id }) => id),
    typeName: types.map(({ name }) => name),
    categoryId: categories.map(({ id }) => id),
    locationId: lieux.map(({ id }) => id),
    locationName: lieux.map(({ nom }) => nom),
  };
  // Each pair ties a category's id to a label that includes its type, which tells apart categories
  // of the same name: id 7, "Portables" of type "Informatique", gives [7, "Portables
  // (Informatique)"].
  const namedOptions = {
    categoryId: categories.map(({ id, name, typeName }): [number, string] => [id, `${name} (${typeName})`]),
  };
  return { templateOptions, namedOptions };
};

export default AssetsImportExportPage;
