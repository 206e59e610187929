export type FiscalTax = {
  taxId: number;
  code: string;
  name: string;
  /** A percentage, as a number or a decimal text. */
  rate: number | string;
  taxType: "sales" | "purchase" | "withholding" | "exempt" | "custom";
  active: boolean;
};

/** `defaultSalesTaxId` names an active tax of the list. */
export type FiscalConfiguration = { taxes: FiscalTax[]; defaultSalesTaxId: number | null };
