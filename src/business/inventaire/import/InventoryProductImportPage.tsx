import { Download } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { downloadImportTemplate } from "../../spreadsheets/downloadImportTemplate";
import { ExcelImportPanel } from "../../spreadsheets/ExcelImportPanel";
import { productImportFields } from "../../spreadsheets/records/productImportFields";
import { inventaireApi } from "../inventaireApi";
import type { ProductImportConfiguration } from "../records/stock";
import { formatProductRowError } from "./formatProductRowError";

const InventoryProductImportPage = () => {
  const configuration = useEspaceQuery(["inventaire", "import"], inventaireApi.productImportConfiguration);

  return (
    <PageHeader
      titre="Importer des produits"
      infos="Préparez votre fichier avec le modèle fourni, vérifiez les lignes puis importez vos produits."
      action={configuration.data && <TemplateButton configuration={configuration.data} />}
      actionApresMenu
    >
      <QueryView
        query={configuration}
        loading="Chargement du modèle d’import"
        failure="Chargement des référentiels d’import impossible."
      >
        {() => (
          <ExcelImportPanel
            fields={productImportFields}
            previewImport={inventaireApi.previewProductsImport}
            commitImport={inventaireApi.importProducts}
            formatRowError={formatProductRowError}
            invalidates={[["inventaire"], ["references", "articles"]]}
          />
        )}
      </QueryView>
    </PageHeader>
  );
};

const TemplateButton = ({ configuration }: { configuration: ProductImportConfiguration }) => {
  // A failure shows no message: the button can simply be pressed again.
  const download = useAction(downloadProductTemplate, { inlineError: true });
  return (
    <Button
      aria-label="Télécharger le modèle"
      icon={Download}
      busy={download.isPending}
      onClick={() => download.run(configuration)}
    >
      <span className="max-sm:hidden">Télécharger le modèle</span>
      <span className="sm:hidden">Modèle</span>
    </Button>
  );
};

const downloadProductTemplate = ({ categories, units, warehouses }: ProductImportConfiguration) =>
  downloadImportTemplate({
    templateFileName: "modele-import-produits-brevantil.xlsx",
    fields: productImportFields,
    templateOptions: {
      categoryCode: categories.map(({ value }) => value),
      unitCode: units.map(({ value }) => value),
      initialWarehouseName: warehouses.map(({ value }) => value),
    },
    workbookTitle: "Import de produits Brevantil",
    workbookDescription: "Modèle contrôlé selon les référentiels actifs de l’espace.",
  });

export default InventoryProductImportPage;
