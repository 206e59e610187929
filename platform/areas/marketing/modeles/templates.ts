/*
 * Serves email templates over HTTP (list, read, add, change, duplicate, remove, preview) and lets
 * their categories be listed and added. Posted content goes through a schema first, and a
 * template's category is checked before the record is added or changed. Templates leave through
 * toTemplate, which joins the category's name to the stored record. The preview stores nothing: it
 * merges the posted content with the user, the workspace and a contact.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, invalidRequest } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import {
  type CategoryInput,
  categoryInputSchema,
  type MarketingTemplate,
  type MarketingTemplateCategory,
  previewInputSchema,
  type TemplateInput,
  templateInputSchema,
} from "@/modules/marketing/records/template";
import { mayChange, mayCreate, mayRead } from "../scopes";
import { mergeEmail } from "./mergeEmail";
import { type StoredTemplate, templateCategories, templates } from "./templateRecords";

const notFound = "Ce modèle n’existe pas.";

export const templateRoutes: Area = ({ get, post, patch, remove }) => {
  get("/api/marketing/template-categories", mayRead, ({ own }): MarketingTemplateCategory[] =>
    own(templateCategories)
      .all()
      .map(({ templateCategoryId, name }) => ({ templateCategoryId, name })),
  );

  post("/api/marketing/template-categories", mayCreate, ({ own, body }) => {
    const { templateCategoryId } = addCategory(own, parseInput(categoryInputSchema, body));
    return { templateCategoryId };
  });

  get("/api/marketing/templates", mayRead, ({ own, query }) => {
    // Rows are converted before the search because toTemplate is what sets categoryName, one of
    // the searched fields. The list runs in the reverse of the stored order.
    const rows = own(templates)
      .all()
      .reverse()
      .map((template) => toTemplate(own, template));
    return searchRows(rows, query.search, ({ name, subject, categoryName }) => [name, subject, categoryName]);
  });

  get("/api/marketing/templates/:id", mayRead, ({ own, params }) => ({
    template: toTemplate(own, own(templates).require(params.id, notFound)),
  }));

  post("/api/marketing/templates", mayCreate, ({ own, body }) =>
    toTemplate(own, addTemplate(own, parseInput(templateInputSchema, body))),
  );

  patch("/api/marketing/templates/:id", mayChange, ({ own, params, body }) => {
    const { templateId, version } = own(templates).require(params.id, notFound);
    const input = parseInput(templateInputSchema, body);
    checkCategory(own, input);
    // The version stands last, so the stored number plus one wins over the input: version 4
    // becomes 5.
    return toTemplate(own, own(templates).change(templateId, { ...input, version: version + 1 }));
  });

  post("/api/marketing/templates/:id/duplicate", mayCreate, ({ own, params }) => {
    // Leaving templateId out makes the copy a record of its own, and addTemplate starts it at
    // version 1 whatever the original had reached. The name keeps at most 172 characters, which
    // makes 180 with the 8 of the suffix.
    const { templateId, name, ...original } = own(templates).require(params.id, notFound);
    // Cut, so that the copy’s name can be saved again.
    return toTemplate(own, addTemplate(own, { ...original, name: `${name.slice(0, 172)} (copie)`, status: "draft" }));
  });

  remove("/api/marketing/templates/:id", mayChange, ({ own, params }) => {
    const { templateId } = own(templates).require(params.id, notFound);
    own(templates).remove(templateId);
  });

  post("/api/marketing/templates/preview", mayRead, ({ utilisateur, espace, body }) => {
    const { contact, ...content } = parseInput(previewInputSchema, body);
    const email = mergeEmail(content, { user: utilisateur, espace, contact });
    // Tested after the merge, since content made of variables alone can turn out blank for a given
    // contact.
    if (!email.html.trim()) throw invalidRequest("Une fois ses variables remplacées, cet email est vide.");
    return email;
  });
};

export const addCategory = (own: Own, input: CategoryInput) => {
  const name = input.name.trim();
  // Case and outer spaces don't tell two names apart: " Promo " is refused when "promo" exists.
  if (own(templateCategories).find((other) => other.name.toLowerCase() === name.toLowerCase()))
    throw invalidField("name", "Cette catégorie existe déjà.");
  return own(templateCategories).add({ ...input, name });
};

export const addTemplate = (own: Own, input: TemplateInput) => {
  checkCategory(own, input);
  return own(templates).add({ ...input, version: 1 });
};

const checkCategory = (own: Own, { categoryId }: TemplateInput) => {
  // Null means no category and passes; an id must belong to a category found through own.
  if (categoryId !== null && !own(templateCategories).get(categoryId))
    throw invalidField("categoryId", "Cette catégorie n’existe pas.");
};

/**
 * Keeps espaceId and changeNote out of the answer. The category's name is null when no category is
 * found.
 */
const toTemplate = (own: Own, { espaceId, changeNote, ...template }: StoredTemplate): MarketingTemplate => ({
  ...template,
  categoryName: own(templateCategories).get(template.categoryId)?.name ?? null,
});
