import type { Area } from "@platform/core/area";
import { invalidField } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { taxInputSchema } from "@/modules/comptabilite/records/tax";
import { defaultSalesTaxIdOf } from "../../business/fiscal/fiscal";
import { taxes } from "../../business/fiscal/taxRecords";
import { accounts } from "../books/collections";
import { changeSettings } from "../books/settings";
import { toAccountingTax } from "../books/taxes";
import { mayCreate } from "../scopes";

export const taxRoutes: Area = ({ post }) =>
  post("/api/comptabilite/taxes", mayCreate, ({ own, body }) => {
    const input = parseInput(taxInputSchema, body);
    const [code, name] = [input.code.trim(), input.name.trim()];
    if (own(taxes).find((other) => other.code.toLowerCase() === code.toLowerCase()))
      throw invalidField("code", "Une autre taxe porte déjà ce code.");
    if (input.effectiveTo !== null && input.effectiveTo < input.effectiveFrom)
      throw invalidField("effectiveTo", "La fin ne peut pas précéder le début.");
    for (const field of ["collectedAccountId", "deductibleAccountId", "payableAccountId"] as const)
      if (input[field] !== null && !own(accounts).get(input[field]))
        throw invalidField(field, "Choisissez un compte de votre plan comptable.");
    const defaultTax = own(taxes).get(defaultSalesTaxIdOf(own));
    const tax = own(taxes).add({ ...input, code, name });
    // No page chooses the default: without one, invoices would leave without tax.
    if (tax.taxType === "sales" && tax.active && (!defaultTax || tax.rate > defaultTax.rate))
      changeSettings(own, { defaultSalesTaxId: tax.taxId });
    return toAccountingTax(own, tax);
  });
