/** The optional columns, in their order: their header, and their width on a card and in the table. */
export const lineColumns = [
  { key: "quantity", label: "Qté", width: "col-span-3 @4xl:w-20" },
  { key: "unitPrice", label: "Prix unitaire", width: "col-span-6 @4xl:w-32" },
  { key: "discountRate", label: "Remise %", width: "col-span-3 @4xl:w-20" },
  { key: "taxId", label: "Taxe", width: "col-span-7 @4xl:w-44" },
  { key: "total", label: "Total", width: "col-span-5 text-right @4xl:w-28" },
] as const;
