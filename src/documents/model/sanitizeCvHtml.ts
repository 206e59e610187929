import DOMPurify from "dompurify";
import { richTextTags } from "../records/richTextTags";

export const richTextAttributes = ["data-align", "data-list-style"];

/** Every rich text of a CV or a letter passes here before it enters a page. */
export const sanitizeCvHtml = (html: string) =>
  DOMPurify.sanitize(html, {
    ALLOWED_TAGS: richTextTags,
    ALLOWED_ATTR: richTextAttributes,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  });
