import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { isTaxFor } from "@/business/references/records/articleCatalog";
import type { FiscalConfiguration } from "@/business/references/records/fiscal";
import { accountingSettings } from "../../comptabilite/books/collections";
import { referenceScope, references } from "../articles/referenceScope";
import { taxes } from "./taxRecords";

/** The accounting’s setting. Until the workspace has books, its first sales tax. */
export const defaultSalesTaxIdOf = (own: Own) => {
  const [settings] = own(accountingSettings).all();
  const tax = settings
    ? own(taxes).get(settings.defaultSalesTaxId)
    : own(taxes).find({ taxType: "sales", active: true });
  return tax && isTaxFor("sales", tax) ? tax.taxId : null;
};

export const fiscalRoutes: Area = ({ get }) =>
  get(
    `${references}/fiscal-configuration`,
    referenceScope("read"),
    ({ own }): FiscalConfiguration => ({
      taxes: own(taxes)
        .all()
        .map(({ taxId, code, name, rate, taxType, active }) => ({ taxId, code, name, rate, taxType, active })),
      defaultSalesTaxId: defaultSalesTaxIdOf(own),
    }),
  );
