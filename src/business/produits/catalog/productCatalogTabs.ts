import { Layers, ListChecks, SlidersHorizontal, Truck } from "lucide-react";
import type { ArticleType } from "../../references/records/article";
import { ProductCatalogDetailsSection } from "./ProductCatalogDetailsSection";
import { ProductSuppliersSection } from "./ProductSuppliersSection";
import { ProductTypeDetailsSection } from "./ProductTypeDetailsSection";
import { ProductVariantsSection } from "./ProductVariantsSection";

const typeTabLabels = { stockable: "Caractéristiques", consumable: "Consommation", service: "Prestation" };

/** A tab for each key of the catalogue. */
export const productCatalogTabs = (productType: ArticleType) => [
  {
    key: "typeDetails",
    label: typeTabLabels[productType],
    icon: SlidersHorizontal,
    Section: ProductTypeDetailsSection,
  },
  { key: "details", label: "Détails", icon: ListChecks, Section: ProductCatalogDetailsSection },
  { key: "variants", label: "Variantes", icon: Layers, Section: ProductVariantsSection },
  { key: "suppliers", label: "Fournisseurs", icon: Truck, Section: ProductSuppliersSection },
];
