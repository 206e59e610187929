import { type Editor, Transforms } from "slate";
import { isInEmptyItem, toggleList } from "./formatting";
import { isBlock, isLeaf, type RichTextNode } from "./richTextDocument";

const isListItem = (node: RichTextNode) => isBlock(node) && node.type === "list-item";
const isTextParagraph = (node: RichTextNode) =>
  isBlock(node) && node.type === "paragraph" && node.children.every(isLeaf);

export const withTidyLists = (editor: Editor) => {
  const { normalizeNode, insertBreak, deleteBackward } = editor;

  // Either key ends the list, as people know it from other editors.
  editor.insertBreak = () => (isInEmptyItem(editor) ? toggleList(editor) : insertBreak());
  editor.deleteBackward = (unit) => (isInEmptyItem(editor) ? toggleList(editor) : deleteBackward(unit));

  // What is pasted from another field can leave an item outside any list, or a paragraph between two items.
  editor.normalizeNode = ([node, path], options) => {
    if (path.length === 0 && editor.children.some(isListItem)) {
      const first = editor.children.findIndex(isListItem);
      const end = editor.children.findIndex((child, index) => index > first && !isListItem(child));
      const at = editor.range([first], [(end < 0 ? editor.children.length : end) - 1]);
      const list = { type: "bulleted-list" as const, children: [] };
      return Transforms.wrapNodes(editor, list, { at, match: (_, { length }) => length === 1 });
    }
    const stray = "type" in node && node.type === "bulleted-list" ? node.children.findIndex(isTextParagraph) : -1;
    if (stray >= 0) return Transforms.setNodes(editor, { type: "list-item" }, { at: [...path, stray] });
    normalizeNode([node, path], options);
  };
  return editor;
};
