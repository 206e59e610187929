import { FormulaireDocumentCommercial } from "../../commercial/form/FormulaireDocumentCommercial";

/** Also edits a draft: the form reads `invoiceId` from the address. */
const NewInvoicePage = () => <FormulaireDocumentCommercial moduleSource="facturation" />;

export default NewInvoicePage;
