import { redirect } from "@/core/navigation/routes/routeErrors";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { useMay } from "@/core/workspace/useMay";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FormulaireDocumentCommercial } from "../../commercial/form/FormulaireDocumentCommercial";

const EditSalesDocumentPage = () => {
  const id = useRouteId();
  const may = useMay();
  // The lists link here whatever the member may do.
  if (id && !may("ventes.update")) redirect(`/espace/ventes/orders/${id}/preview`);
  if (id) return <FormulaireDocumentCommercial moduleSource="ventes" documentId={id} returnPath="/ventes" />;
  return (
    <PageHeader titre="Ventes clients" backHref="/espace/ventes">
      <ErrorPage mode="banner" error={new Error("L’identifiant de la vente est invalide.")} showRetry={false} />
    </PageHeader>
  );
};

export default EditSalesDocumentPage;
