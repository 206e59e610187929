import type { Area } from "@platform/core/area";
import type { FiscalConfiguration } from "@/business/references/records/fiscal";
import { referenceScope, references } from "../articles/referenceScope";
import { taxes } from "./taxRecords";

export const fiscalRoutes: Area = ({ get }) =>
  get(
    `${references}/fiscal-configuration`,
    referenceScope("read"),
    ({ own }): FiscalConfiguration => ({
      taxes: own(taxes)
        .all()
        .map(({ taxId, code, name, rate, taxType, active }) => ({ taxId, code, name, rate, taxType, active })),
      defaultSalesTaxId: own(taxes).find({ isSalesDefault: true, active: true })?.taxId ?? null,
    }),
  );
