import type { ConsumerModule } from "@/core/records/consumerModules";
import type { ArticleType } from "../../references/records/article";
import type { ArticleCatalog } from "../../references/records/articleCatalog";

export type ProductCatalogSectionProps = {
  value: ArticleCatalog;
  onChange: (catalog: ArticleCatalog) => void;
  consumerModule: ConsumerModule;
  productType: ArticleType;
};
