import { sanitizeCvHtml } from "../../model/sanitizeCvHtml";
import "./richText.css";

/** A person's rich text, sanitised. */
export const RichText = ({ html, className }: { html: string; className?: string }) => (
  <div
    className={className ? `cv-rich-text ${className}` : "cv-rich-text"}
    dangerouslySetInnerHTML={{ __html: sanitizeCvHtml(html) }}
  />
);
