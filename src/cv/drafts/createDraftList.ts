import { readPreference, writePreference } from "@/core/shell/preferences";

type DraftListOptions<Draft> = {
  storageKey: string;
  /** Throws for an element that is no draft. Positions count from 1. */
  readDraft: (element: unknown, position: number) => Draft;
  invalidJson: string;
  invalidList: string;
};

/** The first version of a draft that was sent to a workspace, and the id of its creation there. */
type SentDraft = { id: string; body: object };

const sentDraftKey = (draftId: string) => `brevantil:tasmio:sent-draft:${draftId}`;

/** On the device until there is an answer, since the page may be loaded again meanwhile. It goes with its draft. */
export const sentDrafts = Object.freeze({
  read: (draftId: string): SentDraft | null => JSON.parse(readPreference(sentDraftKey(draftId)) ?? "null"),
  write: (draftId: string, sent: SentDraft | null) =>
    writePreference(sentDraftKey(draftId), sent && JSON.stringify(sent)),
});

/** A list of drafts in local storage, newest first. Every operation reads it again: another tab may have changed it. */
export const createDraftList = <Draft extends { id: string }>(options: DraftListOptions<Draft>) => {
  const { storageKey, readDraft, invalidJson, invalidList } = options;

  const parse = (text: string): unknown => {
    try {
      return JSON.parse(text);
    } catch {
      throw new Error(invalidJson);
    }
  };

  const list = () => {
    const stored = parse(globalThis.localStorage?.getItem(storageKey) ?? "[]");
    if (!Array.isArray(stored)) throw new Error(invalidList);
    return stored.map((element: unknown, index) => readDraft(element, index + 1));
  };

  const write = (drafts: Draft[]) => {
    try {
      globalThis.localStorage?.setItem(storageKey, JSON.stringify(drafts));
    } catch (cause) {
      throw new Error("Le brouillon n’a pas pu être enregistré : le stockage de cet appareil est plein.", { cause });
    }
  };

  return {
    list,
    get: (id: string) => list().find((draft) => draft.id === id) ?? null,
    add: (draft: Draft) => {
      write([draft, ...list()]);
      return draft;
    },
    /** The changed draft, which keeps its place; null when there is none with this id. */
    change: (id: string, update: (draft: Draft) => Draft) => {
      const drafts = list();
      const before = drafts.find((draft) => draft.id === id);
      if (!before) return null;
      const changed = update(before);
      write(drafts.map((draft) => (draft === before ? changed : draft)));
      return changed;
    },
    remove: (id: string) => {
      write(list().filter((draft) => draft.id !== id));
      sentDrafts.write(id, null);
    },
  };
};
