import { html } from "@platform/core/http/html";
import type { EmailContent } from "@/modules/marketing/records/template";

type Text = string | null;

export type MergeValues = {
  /** The member who sends the e-mail. */
  user: { nom: Text; email: string };
  espace: { nom: string };
  contact: { email: string; firstName: Text; lastName: Text; societe: Text; telephone: Text };
};

const mergeKey = /\{\{\s*([\w.]+)\s*\}\}/g;

/** The equals sign too: in an attribute without quotes, a value could otherwise add attributes of its own. */
const escapeValue = (value: string) => html`${value}`.markup.replaceAll("=", "&#61;");

/** Fills in the merge keys in one pass, so that a value is never read as a key. An unknown key leaves nothing. */
export const mergeEmail = (content: EmailContent, { user, espace, contact }: MergeValues): EmailContent => {
  // Listed one by one: callers pass whole records, and a template must not reach their other fields. A company has no
  // first name, and is greeted by its own.
  const values = new Map([
    ["user.nom", user.nom],
    ["user.email", user.email],
    ["espace.nom", espace.nom],
    ["contact.email", contact.email],
    ["contact.firstName", contact.firstName || contact.societe],
    ["contact.lastName", contact.lastName],
    ["contact.societe", contact.societe],
    ["contact.telephone", contact.telephone],
  ]);
  const subject = content.subject.replace(mergeKey, (_key, name: string) => values.get(name) ?? "");
  return {
    // A line break in a subject would start another header.
    subject: subject.replace(/\s+/g, " ").trim(),
    html: content.html.replace(mergeKey, (_key, name: string) => escapeValue(values.get(name) ?? "")),
  };
};
