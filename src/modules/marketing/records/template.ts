import * as v from "valibot";
import { optionalText, recordId, requiredText, trimmedText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";

export const templateStatuses = ["draft", "published"] as const;
export type TemplateStatus = (typeof templateStatuses)[number];

export const templateStatusWords = {
  draft: "Brouillon",
  published: ["Publié", "good"],
} satisfies Words<TemplateStatus>;

/** The editor’s own document: stored and handed back, never read. */
export const emailDesignSchema = v.record(v.string(), v.unknown());
export type EmailDesign = v.InferOutput<typeof emailDesignSchema>;

export type MarketingTemplate = {
  templateId: number;
  name: string;
  subject: string;
  categoryId: number | null;
  categoryName: string | null;
  status: TemplateStatus;
  version: number;
  html: string;
  designJson: EmailDesign;
  /** Merge keys, such as `{{contact.firstName}}`. */
  variables: string[];
};

/** Not blank, and sent as typed. */
export const typedText = (longest: number, message = "Ce champ est obligatoire.") =>
  v.pipe(
    v.string(message),
    v.check((text) => text.trim() !== "", message),
    v.maxLength(longest, `Ce champ accepte ${longest} caractères au plus.`),
  );

/** What stands in a new template’s subject until it is written. */
export const defaultSubject = "Objet de votre email";

export const emailSubject = typedText(255, "Saisissez l’objet de l’email.");
export const emailHtml = v.pipe(
  typedText(1_000_000, "Le contenu de l’email est vide."),
  v.check((html) => html.split("{{").length <= 1001, "Un email contient 1 000 variables au plus."),
);

/** What the editor’s form holds. The last two come from the widget, the status from the button that saves. */
export const templateFormSchema = v.object({
  status: v.picklist(templateStatuses),
  name: typedText(180, "Donnez un nom à ce modèle."),
  subject: emailSubject,
  categoryId: v.nullable(recordId()),
  designJson: emailDesignSchema,
  html: emailHtml,
});

export type TemplateForm = v.InferOutput<typeof templateFormSchema>;

export const templateInputSchema = v.object({
  ...templateFormSchema.entries,
  variables: v.pipe(v.array(requiredText(120)), v.maxLength(100)),
  changeNote: trimmedText(255),
});
export type TemplateInput = v.InferOutput<typeof templateInputSchema>;

export type MarketingTemplateCategory = { templateCategoryId: number; name: string };

export const categoryInputSchema = v.object({
  name: typedText(120, "Saisissez le nom de la catégorie."),
  description: optionalText(500),
  color: optionalText(32),
});
export type CategoryInput = v.InferOutput<typeof categoryInputSchema>;

export const previewInputSchema = v.object({
  subject: v.pipe(v.string(), v.maxLength(255, "Un objet compte 255 caractères au plus.")),
  html: emailHtml,
  variables: v.record(v.string(), v.unknown()),
  contact: v.object({
    contactId: v.nullable(recordId()),
    email: trimmedText(254),
    firstName: optionalText(120),
    lastName: optionalText(120),
    societe: optionalText(180),
    telephone: optionalText(40),
    customFields: v.record(v.string(), v.string()),
  }),
});
export type PreviewInput = v.InferOutput<typeof previewInputSchema>;

export type EmailContent = { subject: string; html: string };
