import type { PlatformArea } from "@platform/core/area";
import { articleRoutes } from "./articles/articles";
import { articlesDemo } from "./articles/articles.demo";
import { categoryRoutes } from "./articles/categories";
import { mediaRoutes } from "./articles/media";
import { unitRoutes } from "./articles/units";
import { fiscalRoutes } from "./fiscal/fiscal";
import { taxesDemo } from "./fiscal/taxes.demo";
import { dashboard } from "./inventaire/dashboard";
import { depots } from "./inventaire/depots";
import { depotsDemo } from "./inventaire/depots.demo";
import { moveAudit } from "./inventaire/moveAudit";
import { moves } from "./inventaire/moves";
import { products } from "./inventaire/products";
import { stockDemo } from "./inventaire/stock.demo";
import { partnerRoutes } from "./partenaires/partners";
import { partnersDemo } from "./partenaires/partners.demo";

/** Products, partners and stock. */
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
    moves,
    moveAudit,
    dashboard,
  ],
  demoData: [partnersDemo, taxesDemo, articlesDemo, depotsDemo, stockDemo],
  withoutEnvelope: ["/api/inventaire"],
};
