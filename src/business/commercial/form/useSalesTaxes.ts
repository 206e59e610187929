import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { businessReferencesApi } from "../../references/businessReferencesApi";
import type { FiscalTax } from "../../references/records/fiscal";
import { readDefaultSalesTaxId } from "../lines/formLines";
import { findTax } from "../records/totals";
import type { CommercialModule } from "../records/workflow";

export type SalesTaxes = { active: FiscalTax[]; defaultId: number | null };

const noTaxes: SalesTaxes = { active: [], defaultId: null };

const loadSalesTaxes = async (module: CommercialModule): Promise<SalesTaxes> => {
  const configuration = await businessReferencesApi.fiscalConfiguration(module);
  const active = configuration.taxes.filter((tax) => tax.active);
  const defaultId = readDefaultSalesTaxId(configuration);
  if (defaultId !== null && !findTax(active, defaultId)) throw new Error("default_sales_tax_not_found");
  return { active, defaultId };
};

/** No taxes until they are loaded, nor after a failure. */
export const useSalesTaxes = (module: CommercialModule) => {
  const { data, error } = useEspaceQuery(["references", "fiscal", module, "sales"], () => loadSalesTaxes(module));
  return { taxes: data ?? noTaxes, error };
};
