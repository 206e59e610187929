/*
 * Emits one JSON-LD script for the breadcrumb and one for the model list, plus the title shared
 * with the page.
 */
import { cvModelsPath } from "@/core/navigation/appPaths";
import { platformDomain } from "@/core/navigation/hosts/tenantDomain";
import { getPublicModelPreviewHref, publicModelCatalog } from "./publicModels";

export const catalogueTitle = "Modèles de CV, lettres et demandes d’emploi";

const origin = `https://${platformDomain}`;

const lists = {
  BreadcrumbList: [
    { name: "TASMIO", item: `${origin}/espace/tasmio` },
    { name: catalogueTitle, item: origin + cvModelsPath },
  ],
  ItemList: publicModelCatalog.map(({ id, pageTitle }) => ({
    name: pageTitle,
    url: origin + getPublicModelPreviewHref(id),
  })),
};

/** Describes the catalogue to search engines. */
export const CatalogueStructuredData = () =>
  Object.entries(lists).map(([type, items]) => (
    <script key={type} type="application/ld+json">
      {JSON.stringify({
        "@context": "https://schema.org",
        "@type": type,
        itemListElement: items.map((item, index) => ({ "@type": "ListItem", position: index + 1, ...item })),
      })}
    </script>
  ));
