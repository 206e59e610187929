/*
 * Declares what is stored for templates and their categories, and refuses a template whose subject
 * is still the default one.
 */
import { invalidField } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import { type CategoryInput, defaultSubject, type TemplateInput } from "@/modules/marketing/records/template";

export type StoredTemplate = TemplateInput & { templateId: number; espaceId: number; version: number };
export const templates = collection<StoredTemplate>()("marketingTemplates", "templateId");

type StoredCategory = CategoryInput & { templateCategoryId: number; espaceId: number };
export const templateCategories = collection<StoredCategory>()("marketingTemplateCategories", "templateCategoryId");

/** Customers would read the text that the editor has filled in. */
export const requireSubject = ({ subject }: { subject: string }) => {
  // Trimmed first, so that spaces around the default subject don't let it through. The refusal is
  // reported on templateId.
  if (subject.trim() === defaultSubject) throw invalidField("templateId", "Écrivez d’abord l’objet de l’email.");
};
