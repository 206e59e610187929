import { collection } from "@platform/core/store";
import type { CategoryInput, TemplateInput } from "@/modules/marketing/records/template";

export type StoredTemplate = TemplateInput & { templateId: number; espaceId: number; version: number };
export const templates = collection<StoredTemplate>()("marketingTemplates", "templateId");

type StoredCategory = CategoryInput & { templateCategoryId: number; espaceId: number };
export const templateCategories = collection<StoredCategory>()("marketingTemplateCategories", "templateCategoryId");
