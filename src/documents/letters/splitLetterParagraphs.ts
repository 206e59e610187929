import { escapeHtml } from "../model/escapeHtml";
import { sanitizeCvHtml } from "../model/sanitizeCvHtml";
import { escapeStrayBrackets, hasRichTextTag } from "../records/richTextTags";

const blockElements = "div, li, ol, p, ul";

/** The markup of each paragraph or list of a letter's text field, so that pages break between them first. */
export const splitLetterParagraphs = (value: string): string[] =>
  hasRichTextTag(value) ? splitMarkup(sanitizeCvHtml(escapeStrayBrackets(value))) : splitPlainText(value);

const splitPlainText = (text: string) =>
  text
    .replace(/\r\n?/g, "\n")
    .split(/\n{2,}/)
    .map((paragraph) => paragraph.trim())
    .filter(Boolean)
    .map((paragraph) => `<p>${escapeHtml(paragraph).replaceAll("\n", "<br>")}</p>`);

const splitMarkup = (cleanMarkup: string) => {
  const { content } = Object.assign(document.createElement("template"), { innerHTML: cleanMarkup });
  const paragraphs: string[] = [];
  // Text and inline elements that stand side by side outside any block are one paragraph.
  const looseText = document.createElement("p");
  const endLooseText = () => {
    if (looseText.textContent?.trim()) paragraphs.push(`<p>${looseText.innerHTML.trim()}</p>`);
    looseText.replaceChildren();
  };
  for (const node of [...content.childNodes]) {
    if (node instanceof Element && node.matches(blockElements)) {
      endLooseText();
      paragraphs.push(node.outerHTML);
    } else looseText.append(node);
  }
  endLooseText();
  return paragraphs;
};
