import type { ConsumerModule } from "@/core/records/consumerModules";
import type { ArticleType } from "../../references/records/article";
import type { ArticleCatalog } from "../../references/records/articleCatalog";

/** A section has no `busy`: the fieldset of the form around it disables its controls. */
export type ProductCatalogSectionProps = {
  value: ArticleCatalog;
  onChange: (catalog: ArticleCatalog) => void;
  consumerModule: ConsumerModule;
  productType: ArticleType;
};
