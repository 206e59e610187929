import type { PlatformArea } from "@platform/core/area";
import { articleRoutes } from "./articles/articles";
import { articlesDemo } from "./articles/articles.demo";
import { categoryRoutes } from "./articles/categories";
import { mediaRoutes } from "./articles/media";
import { unitRoutes } from "./articles/units";
import { commercialDemo } from "./commercial/commercial.demo";
import { documentHistory } from "./commercial/history";
import { invoiceRoutes } from "./commercial/invoiceRoutes";
import { commercialPdfRoutes } from "./commercial/pdfRoutes";
import { salesRoutes } from "./commercial/salesRoutes";
import { fiscalRoutes } from "./fiscal/fiscal";
import { taxesDemo } from "./fiscal/taxes.demo";
import { productImport } from "./import/productImport";
import { dashboard } from "./inventaire/dashboard";
import { depots } from "./inventaire/depots";
import { depotsDemo } from "./inventaire/depots.demo";
import { moveAudit } from "./inventaire/moveAudit";
import { moves } from "./inventaire/moves";
import { products } from "./inventaire/products";
import { stockDemo } from "./inventaire/stock.demo";
import { partnerRoutes } from "./partenaires/partners";
import { partnersDemo } from "./partenaires/partners.demo";

/** Products, partners, stock, sales and invoicing. */
export const business: PlatformArea = {
  routes: [
    partnerRoutes,
    fiscalRoutes,
    articleRoutes,
    categoryRoutes,
    unitRoutes,
    mediaRoutes,
    depots,
    products,
    productImport,
    moves,
    moveAudit,
    dashboard,
    salesRoutes,
    invoiceRoutes,
    documentHistory,
    commercialPdfRoutes,
  ],
  demoData: [partnersDemo, taxesDemo, articlesDemo, depotsDemo, stockDemo, commercialDemo],
  withoutEnvelope: ["/api/inventaire"],
};
