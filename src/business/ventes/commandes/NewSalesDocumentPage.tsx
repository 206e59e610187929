import { FormulaireDocumentCommercial } from "../../commercial/form/FormulaireDocumentCommercial";

const NewSalesDocumentPage = () => <FormulaireDocumentCommercial moduleSource="ventes" />;

export default NewSalesDocumentPage;
