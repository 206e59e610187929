import type { ReactNode } from "react";
import { isSameValue } from "@/core/values/isSameValue";

/** A part of a document as a person reads it. */
export type DocumentPart = {
  /** The same one in each version of the document. */
  key: string;
  label: string;
  /** Null for what can't be read, such as a picture. */
  text: ReactNode;
  /** What tells two versions apart, where the text alone doesn't. */
  value?: unknown;
};

type KeptPart = DocumentPart & { isRemoved?: boolean };

const isSamePart = (one: DocumentPart, other: DocumentPart) =>
  one.label === other.label && isSameValue(one.value ?? one.text, other.value ?? other.text);

/** What was written or removed in a text since `before`, and isn't in the document as it is now. */
export const findKeptParts = (before: DocumentPart[], written: DocumentPart[], now: DocumentPart[]): KeptPart[] => {
  const isIn = (parts: DocumentPart[], part: DocumentPart) => parts.some((other) => isSamePart(other, part));
  const keys = new Set(written.map(({ key }) => key));
  return [
    // Of a new document, what can’t be read says nothing.
    ...written.filter((part) => !isIn(before, part) && !isIn(now, part) && (before.length > 0 || part.text !== null)),
    ...before.filter((part) => !keys.has(part.key) && isIn(now, part)).map((part) => ({ ...part, isRemoved: true })),
  ];
};
