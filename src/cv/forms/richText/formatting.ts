import { Editor, Element, Node, Transforms } from "slate";
import {
  type Alignment,
  isLeaf,
  isNumberedList,
  type ListStyle,
  type Mark,
  parseListStyle,
  type RichTextBlock,
} from "./richTextDocument";

const isBulletedList = (node: Node): node is RichTextBlock => Element.isElement(node) && node.type === "bulleted-list";
const isList = (node: Node) => isBulletedList(node) || (Element.isElement(node) && isNumberedList(node));
const isTextBlock = (node: Node): node is RichTextBlock => Element.isElement(node) && node.children.every(isLeaf);

const selectedBlocks = (editor: Editor, match: typeof isTextBlock) =>
  editor.selection
    ? Array.from(Editor.nodes(editor, { at: Editor.unhangRange(editor, editor.selection), match }), ([node]) => node)
    : [];

export const hasMark = (editor: Editor, mark: Mark) => Editor.marks(editor)?.[mark] === true;

export const toggleMark = (editor: Editor, mark: Mark) =>
  hasMark(editor, mark) ? Editor.removeMark(editor, mark) : Editor.addMark(editor, mark, true);

export const isInBulletedList = (editor: Editor) => selectedBlocks(editor, isBulletedList).length > 0;

export const isInEmptyItem = (editor: Editor) =>
  isInBulletedList(editor) && selectedBlocks(editor, isTextBlock).every((block) => Node.string(block) === "");

export const currentListStyle = (editor: Editor) =>
  parseListStyle(selectedBlocks(editor, isBulletedList)[0]?.listStyle);

export const toggleList = (editor: Editor, listStyle = currentListStyle(editor)) => {
  const wasInList = isInBulletedList(editor);
  Editor.withoutNormalizing(editor, () => {
    Transforms.unwrapNodes(editor, { match: isList, split: true });
    Transforms.setNodes(editor, { type: wasInList ? "paragraph" : "list-item" }, { match: isTextBlock });
    if (!wasInList) Transforms.wrapNodes(editor, { type: "bulleted-list", listStyle, children: [] });
  });
};

export const chooseListStyle = (editor: Editor, listStyle: ListStyle) =>
  isInBulletedList(editor)
    ? Transforms.setNodes(editor, { listStyle }, { match: isBulletedList })
    : toggleList(editor, listStyle);

export const hasAlignment = (editor: Editor, alignment: Alignment) =>
  selectedBlocks(editor, isTextBlock).some(({ align = "left" }) => align === alignment);

export const setAlignment = (editor: Editor, align: Alignment) =>
  align === "left"
    ? Transforms.unsetNodes(editor, "align", { match: isTextBlock })
    : Transforms.setNodes(editor, { align }, { match: isTextBlock });
