import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { DocumentPdfPreviewPage } from "../../commercial/preview/DocumentPdfPreviewPage";

const SalesOrderPreviewPage = () => {
  const { id = "" } = useWorkspaceParams();
  return <DocumentPdfPreviewPage source="salesOrder" id={id} />;
};

export default SalesOrderPreviewPage;
