/*
 * Hands the invoice id from the route to the shared PDF preview, or an empty text without one.
 */
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { DocumentPdfPreviewPage } from "../../commercial/preview/DocumentPdfPreviewPage";

const InvoicePreviewPage = () => {
  const { id = "" } = useWorkspaceParams();
  return <DocumentPdfPreviewPage source="invoice" id={id} />;
};

export default InvoicePreviewPage;
