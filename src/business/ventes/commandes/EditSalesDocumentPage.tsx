import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FormulaireDocumentCommercial } from "../../commercial/form/FormulaireDocumentCommercial";

const EditSalesDocumentPage = () => {
  const id = useRouteId();
  if (id) return <FormulaireDocumentCommercial moduleSource="ventes" documentId={id} returnPath="/ventes" />;
  return (
    <PageHeader titre="Ventes clients" backHref="/espace/ventes">
      <ErrorPage mode="banner" error={new Error("L’identifiant de la vente est invalide.")} showRetry={false} />
    </PageHeader>
  );
};

export default EditSalesDocumentPage;
