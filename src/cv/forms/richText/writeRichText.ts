import { sanitizeCvHtml } from "@/documents/model/sanitizeCvHtml";
import { escapeStrayBrackets } from "@/documents/records/richTextTags";
import {
  hasVisibleLeaf,
  isLeaf,
  isNumberedList,
  parseAlignment,
  parseListStyle,
  type RichTextBlock,
  type RichTextLeaf,
  type RichTextNode,
} from "./richTextDocument";

const writeLeaf = ({ text, bold, italic, underline }: RichTextLeaf) => {
  // A complete allowed tag stays markup, so that older values shown with their tags regain their formatting.
  let html = escapeStrayBrackets(text.replaceAll("&", "&amp;"));
  // The printed CV would show a newline as a space.
  html = html.replaceAll("\n", "<br>");
  if (bold) html = `<strong>${html}</strong>`;
  if (italic) html = `<em>${html}</em>`;
  return underline ? `<u>${html}</u>` : html;
};

export const tagOfBlock = (block: RichTextBlock) => {
  if (block.type === "bulleted-list") return "ul";
  if (block.type === "list-item") return "li";
  return isNumberedList(block) ? "ol" : "p";
};

/** Checked again here: a pasted fragment can carry any value. */
export const attributesOfBlock = ({ type, listStyle, align }: RichTextBlock) =>
  type === "bulleted-list" ? { "data-list-style": parseListStyle(listStyle) } : { "data-align": parseAlignment(align) };

const writeNode = (node: RichTextNode): string => {
  if (isLeaf(node)) return writeLeaf(node);
  const tag = tagOfBlock(node);
  const attributes = Object.entries(attributesOfBlock(node)).map(([name, value]) =>
    value ? ` ${name}="${value}"` : "",
  );
  return `<${tag}${attributes.join("")}>${node.children.map(writeNode).join("")}</${tag}>`;
};

/** Sanitised HTML, or the empty text when nothing visible is written. */
export const richTextDocumentToHtml = (nodes: RichTextNode[]) =>
  nodes.some(hasVisibleLeaf) ? sanitizeCvHtml(nodes.map(writeNode).join("")) : "";
