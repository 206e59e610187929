import { sanitizeCvHtml } from "@/documents/model/sanitizeCvHtml";
import {
  hasVisibleLeaf,
  isBlock,
  isLeaf,
  type Mark,
  parseAlignment,
  parseListStyle,
  type RichTextBlock,
  type RichTextDocument,
  type RichTextLeaf,
  type RichTextNode,
} from "./richTextDocument";

const marksByTag: Record<string, Mark> = { strong: "bold", b: "bold", em: "italic", i: "italic", u: "underline" };

const parseHtml = (html: string) => {
  const template = document.createElement("template");
  template.innerHTML = sanitizeCvHtml(html);
  return template.content;
};

const readBlockAlign = (element: Element) => {
  const align = parseAlignment(element.getAttribute("data-align"));
  return align && { align };
};

const readListStyle = (element: Element) => parseListStyle(element.getAttribute("data-list-style"));

const withMark = (node: RichTextNode, mark: Mark): RichTextNode =>
  isLeaf(node) ? { ...node, [mark]: true } : { ...node, children: node.children.map((child) => withMark(child, mark)) };

/** The editor allows text or blocks in an element, never both: each run of text between blocks gets its own. */
const toBlocks = (nodes: RichTextNode[], type: RichTextBlock["type"]) => {
  const blocks: RichTextBlock[] = [];
  let run: RichTextLeaf[] = [];
  const endRun = () => {
    if (run.some(hasVisibleLeaf)) blocks.push({ type, children: run });
    run = [];
  };
  for (const node of nodes) {
    if (isLeaf(node)) run.push(node);
    else {
      endRun();
      blocks.push(node);
    }
  }
  endRun();
  return blocks;
};

const readNode = (node: Node, isInBlock: boolean): RichTextNode[] => {
  if (node instanceof Text) return [{ text: node.data }];
  if (!(node instanceof Element)) return [];
  const tag = node.localName;
  if (tag === "br") return [{ text: "\n" }];

  const mark = marksByTag[tag];
  const read = [...node.childNodes].flatMap((child) => readNode(child, isInBlock || !mark));
  const children = read.length > 0 ? read : [{ text: "" }];
  if (mark) return children.map((child) => withMark(child, mark));
  if (tag === "span" && isInBlock) return children;

  const align = readBlockAlign(node);
  const holdsBlocks = children.some(isBlock);
  if (tag === "ul" || tag === "ol") {
    const items = toBlocks(children, "list-item");
    const list = tag === "ul" ? { type: "bulleted-list" as const, listStyle: readListStyle(node) } : align;
    return items.length > 0 ? [{ type: "paragraph", ...list, children: items }] : [];
  }
  if (tag === "li")
    return [{ type: "list-item", ...align, children: holdsBlocks ? toBlocks(children, "paragraph") : children }];
  // Written back, a block inside a paragraph would be torn apart by the HTML parser.
  if (holdsBlocks) return toBlocks(children, "paragraph").map((block) => ({ ...align, ...block }));
  return [{ type: "paragraph", ...align, children }];
};

export const plainTextToRichTextDocument = (text: string): RichTextDocument =>
  text.split(/\r\n|\r|\n/).map((line) => ({ type: "paragraph", children: [{ text: line }] }));

export const htmlToRichTextDocument = (html: string): RichTextDocument => {
  const nodes = [...parseHtml(html).childNodes].flatMap((node) => readNode(node, false));
  if (!nodes.some(hasVisibleLeaf)) return plainTextToRichTextDocument("");
  if (!nodes.filter(isLeaf).some(hasVisibleLeaf)) return nodes.filter(isBlock);
  // Inline markup without a block shows with its tags. Its entities are decoded, since writing escapes them again.
  return plainTextToRichTextDocument(
    html.replace(/&#?\w+;/g, (entity) => parseHtml(`.${entity}`).textContent.slice(1)),
  );
};

/** A stored value is HTML when it holds something shaped like a tag, else plain text. */
export const readRichText = (value: string) =>
  /<\s*(?:\/\s*)?[a-z][^<>]*>/i.test(value) ? htmlToRichTextDocument(value) : plainTextToRichTextDocument(value);
