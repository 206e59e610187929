/** The optional columns, in their order: their header, and their width on a card and in the table. */
export const lineColumns = [
  { key: "quantity", label: "Qté", width: "col-span-4 @5xl:w-20" },
  { key: "unitPrice", label: "Prix unitaire", width: "col-span-8 @5xl:w-44" },
  { key: "discountRate", label: "Remise %", width: "col-span-4 @5xl:w-20" },
  { key: "taxId", label: "Taxe", width: "col-span-8 @5xl:w-44" },
  { key: "total", label: "Total", width: "col-span-full flex items-baseline justify-end gap-2 @5xl:w-40" },
] as const;
