import type { BaseEditor } from "slate";
import type { HistoryEditor } from "slate-history";
import type { ReactEditor } from "slate-react";

const alignments = ["left", "center", "right", "justify"] as const;
export type Alignment = (typeof alignments)[number];

export const bulletStyleOptions = [
  { value: "disc", label: "Puce pleine" },
  { value: "circle", label: "Puce cercle" },
  { value: "square", label: "Puce carrée" },
] as const;
export type ListStyle = (typeof bulletStyleOptions)[number]["value"];

export type Mark = "bold" | "italic" | "underline";
export type RichTextLeaf = { text: string } & { [mark in Mark]?: true };

export type RichTextBlock = {
  type: "paragraph" | "bulleted-list" | "list-item";
  align?: Alignment;
  listStyle?: ListStyle;
  children: RichTextNode[];
};
export type RichTextNode = RichTextBlock | RichTextLeaf;
export type RichTextDocument = RichTextBlock[];

declare module "slate" {
  interface CustomTypes {
    Editor: BaseEditor & ReactEditor & HistoryEditor;
    Element: RichTextBlock;
    Text: RichTextLeaf;
  }
}

export const isLeaf = (node: RichTextNode): node is RichTextLeaf => "text" in node;
export const isBlock = (node: RichTextNode): node is RichTextBlock => !isLeaf(node);

/** An imported numbered list: the field can't start one, but keeps it. */
export const isNumberedList = ({ type, children }: RichTextBlock) =>
  type === "paragraph" && children.some((child) => isBlock(child) && child.type === "list-item");

const keywordOf = (value: unknown) => (typeof value === "string" ? value.trim().toLowerCase() : "");

/** Left is the default, and is never stored. */
export const parseAlignment = (value: unknown) =>
  alignments.find((alignment) => alignment !== "left" && alignment === keywordOf(value));

export const parseListStyle = (value: unknown): ListStyle =>
  bulletStyleOptions.find((option) => option.value === keywordOf(value))?.value ?? "disc";

export const normaliseVisibleText = (text: string) =>
  text
    .replace(/[\u200b-\u200d\ufeff]/g, "")
    .replace(/\s+/g, " ")
    .trim();

export const hasVisibleLeaf = (node: RichTextNode): boolean =>
  isLeaf(node) ? normaliseVisibleText(node.text) !== "" : node.children.some(hasVisibleLeaf);
