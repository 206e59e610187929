import { useState } from "react";
import { isPlainObject } from "@/core/values/isPlainObject";
import { isSameValue } from "@/core/values/isSameValue";
import type { CvLanguage } from "@/documents/records/cv";
import { parseListValue } from "@/documents/records/sectionContent";
import { findFormerPlaces } from "@/ui/form/findFormerPlaces";
import { type CvStepFormProps, textOf } from "../cvStepData";

export type ListItem = Record<string, unknown>;

export const emptyCvLanguage: Required<CvLanguage> = { nom: "", niveau: 0, mode: "level", text: "" };

export const emptyPeriod = {
  debutJour: "",
  debutMois: "",
  debutAnnee: "",
  finJour: "",
  finMois: "",
  finAnnee: "",
  finAujourdHui: false,
};

export const emptyDatedItem = { titre: "", lieu: "", ville: "", ...emptyPeriod, description: "" };

export const recordOf = (item: unknown): ListItem => (isPlainObject(item) ? item : {});

export const readLanguage = (item: unknown): Required<CvLanguage> => {
  const stored = recordOf(item);
  return {
    ...stored,
    nom: textOf(stored.nom),
    niveau: Number(stored.niveau) || 0,
    mode: stored.mode === "text" ? "text" : "level",
    text: textOf(stored.text),
  };
};

type ListEditorProps = Omit<CvStepFormProps, "onUploadPhoto" | "onUploadSignature">;

/** The rows that a list's form shows, and its three writes. */
export const listEditor = ({ step, stepData, onFieldChange, focusIndex }: ListEditorProps) => {
  const items = parseListValue(stepData[step]);
  const isSingleItem = typeof focusIndex === "number";
  const write = (change: (list: unknown[]) => unknown[]) =>
    onFieldChange(step, (data) => ({ ...data, [step]: change(parseListValue(data[step])) }));

  return {
    items,
    isSingleItem,
    /** An empty list shows one row, whose first edit creates the item. */
    positions: isSingleItem ? [focusIndex] : Array.from({ length: items.length || 1 }, (_, position) => position),
    add: (...added: unknown[]) => write((list) => [...list, ...added]),
    remove: (position: number) => write((list) => list.filter((_, index) => index !== position)),
    change: (position: number, next: (stored: unknown) => unknown) =>
      write((list) =>
        position < list.length
          ? list.map((stored, index) => (index === position ? next(stored) : stored))
          : [...list, next(undefined)],
      ),
  };
};

/** For a list of texts: keys by which each row stays with its text, also when somebody else changes others. */
export const useTextKeys = (items: unknown[]) => {
  // An empty list shows one row, which becomes its first text while it is typed in.
  const texts = items.length > 0 ? items.map(textOf) : [""];
  const [known, setKnown] = useState(() => ({ texts, keys: texts.map(() => crypto.randomUUID()) }));
  if (isSameValue(texts, known.texts)) return known.keys;
  const places = findFormerPlaces(texts, known.texts);
  const keys = places.map((place) => known.keys[place ?? -1] ?? crypto.randomUUID());
  setKnown({ texts, keys });
  return keys;
};

/** For a list of records. Each row stays with its item, also when somebody else adds or removes one above it. */
export const useListEditor = (props: ListEditorProps) => {
  const list = listEditor(props);
  // The blank row of an empty list becomes its first item while it is typed in.
  const [blankId] = useState(() => crypto.randomUUID());
  return {
    ...list,
    blankId,
    keyOf: (position: number) =>
      textOf(recordOf(list.items[position]).id) || (list.items.length > 0 ? String(position) : blankId),
    change: (position: number, next: (stored: unknown) => ListItem) =>
      list.change(position, (stored) => ({ ...next(stored), ...(stored === undefined && { id: blankId }) })),
  };
};

/** The open row of an accordion after one of its `count` items is removed. */
export const openPositionAfterRemoval = (open: number | null, removed: number, count: number) => {
  if (count <= 1) return 0;
  if (open === removed) return Math.min(removed, count - 2);
  return open !== null && open > removed ? open - 1 : open;
};
