import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { taxes } from "./taxRecords";

const demoTaxes = [
  { code: "TVA20", name: "TVA sur les ventes", rate: 20, taxType: "sales" },
  { code: "TVA20_ACHAT", name: "TVA sur les achats", rate: 20, taxType: "purchase" },
  { code: "EXO", name: "Exonéré de TVA", rate: 0, taxType: "exempt" },
  { code: "RAS5", name: "Retenue à la source", rate: 5, taxType: "withholding" },
  { code: "TVA18", name: "Ancien taux de TVA", rate: 18, taxType: "sales", active: false },
] as const;

export const taxesDemo: DemoData = (store) => {
  for (const espaceId of [demo.epicerie, demo.cafe]) {
    for (const tax of demoTaxes) ownedBy(store, espaceId)(taxes).add({ active: true, ...tax });
  }
};
