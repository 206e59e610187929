import { useMemo } from "react";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { businessReferencesApi } from "../../references/businessReferencesApi";
import { isTaxFor } from "../../references/records/articleCatalog";
import type { FiscalTax } from "../../references/records/fiscal";
import { readDefaultSalesTaxId } from "../lines/formLines";
import { findTax, type RatedTax } from "../records/totals";
import type { CommercialModule } from "../records/workflow";

export type SalesTaxes = {
  all: FiscalTax[];
  active: FiscalTax[];
  defaultId: number | null;
  areLoaded: boolean;
  /** They are loaded, and a line has none to choose from. */
  areMissing: boolean;
};

const noTaxes: SalesTaxes = { all: [], active: [], defaultId: null, areLoaded: false, areMissing: false };

const loadSalesTaxes = async (module: CommercialModule): Promise<SalesTaxes> => {
  const configuration = await businessReferencesApi.fiscalConfiguration(module).catch((error: unknown) => {
    throw new Error(`Les taxes n’ont pas pu être chargées. ${getErrorMessage(error, "")}`, { cause: error });
  });
  const active = configuration.taxes.filter((tax) => tax.active);
  const defaultId = readDefaultSalesTaxId(configuration);
  if (defaultId !== null && !findTax(active, defaultId)) throw new Error("default_sales_tax_not_found");
  const areMissing = !active.some((tax) => isTaxFor("sales", tax));
  return { all: configuration.taxes, active, defaultId, areLoaded: true, areMissing };
};

/** No taxes until they are loaded, nor after a failure. */
export const useSalesTaxes = (module: CommercialModule) => {
  const { data, error, refetch } = useEspaceQuery(["references", "fiscal", module, "sales"], () =>
    loadSalesTaxes(module),
  );
  const taxes = useMemo(
    () => ({
      ...(data ?? noTaxes),
      /** For what can’t do without them: loads them again if they aren’t there. */
      whenLoaded: async () => data ?? (await refetch({ throwOnError: true, cancelRefetch: false })).data ?? noTaxes,
    }),
    [data, refetch],
  );
  return { taxes, error: data ? null : error, reload: refetch };
};

/** The taxes of sales, and the one that the line has, at the rate that its total counts. */
export const taxesForLine = ({ all }: SalesTaxes, ratedTaxes: readonly RatedTax[], taxId: number | null) => {
  const own = findTax(ratedTaxes, taxId);
  return all.flatMap((tax) => {
    if (tax.taxId === own?.taxId) return [{ ...tax, rate: own.rate ?? 0 }];
    return isTaxFor("sales", tax) ? [tax] : [];
  });
};
