import { sanitizeCvHtml } from "../../model/sanitizeCvHtml";
import { withNoBreakSpaces } from "./infoRows";
import "./richText.css";

/** A person's rich text, sanitised. */
export const RichText = ({ html, className }: { html: string; className?: string }) => (
  <div
    className={className ? `cv-rich-text ${className}` : "cv-rich-text"}
    dangerouslySetInnerHTML={{ __html: withNoBreakSpaces(sanitizeCvHtml(html)) }}
  />
);
