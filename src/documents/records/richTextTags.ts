/** The only markup in the texts of a CV or a letter. Anything else between angle brackets is text that a person typed. */
export const richTextTags = ["b", "br", "div", "em", "i", "li", "ol", "p", "span", "strong", "u", "ul"];

const attribute = `\\s+[\\w-]+=(?:"[^"<>]*"|'[^'<>]*'|[^\\s"'<>]+)`;
const afterBracket = `/?(?:${richTextTags.join("|")})(?:${attribute})*\\s*/?>`;

const tag = new RegExp(`<${afterBracket}`, "i");
const everyTag = new RegExp(tag, "gi");
const strayBracket = new RegExp(`<(?!${afterBracket})`, "gi");

export const hasRichTextTag = (text: string) => tag.test(text);

export const withoutRichTextTags = (text: string) => text.replace(everyTag, " ");

/** The markup in which only rich-text tags are tags. */
export const escapeStrayBrackets = (html: string) => html.replace(strayBracket, "&lt;");
