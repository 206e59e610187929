import { type ArticleType, articleTypes } from "../references/records/article";

export const productTypeLabels: Record<ArticleType, string> = {
  stockable: "Stockable",
  consumable: "Consommable",
  service: "Service",
};

export const productTypeOptions = articleTypes.map((value) => ({ value, label: productTypeLabels[value] }));
