import { useCallback, useRef, useState } from "react";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { createStore, useStore } from "@/core/session/createStore";
import { unsavedCopies } from "@/core/session/unsavedCopies";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import type { AccountingEntry } from "../../records/entry";
import { type EntrySheet, hasChanges, savedEntrySheet } from "../model/entrySheet";

export type EditSheet = (change: (sheet: EntrySheet) => EntrySheet) => void;
export type SheetState = ReturnType<typeof useEntrySheet>;

/** In a store, so that `edit` keeps its identity for the memoized rows and still works on the latest sheet. */
export const useEntrySheet = (createFirst: () => EntrySheet, keyOfCopy = (_entryId?: number) => "") => {
  const [store] = useState(() => createStore(createFirst()));
  const [refusal, setRefusal] = useState<string | null>(null);
  /** The sheet of which this device has a copy. */
  const copied = useRef<EntrySheet>(null);
  useUnsavedWork(() => copied.current !== store.get() && hasChanges(store.get()));

  const edit: EditSheet = useCallback(
    (change) => {
      try {
        store.set(change(store.get()));
        setRefusal(null);
      } catch (error) {
        setRefusal(getErrorMessage(error, "Cette modification est impossible."));
      }
    },
    [store],
  );

  return {
    sheet: useStore(store),
    /** For code that resumes after a request. */
    latestSheet: store.get,
    replaceSheet: store.set,
    /** A change that throws leaves the sheet as it was, and becomes the `refusal`. */
    edit,
    /** Why the last change was refused, or what a picker reported. */
    refusal,
    setRefusal,
    /** For a way out that leads back here: the copy is taken up again. */
    keepCopy: () => {
      const sheet = store.get();
      if (unsavedCopies.write(keyOfCopy(sheet.saved?.entryId), sheet)) copied.current = sheet;
    },
    /** Replaces the sheet with an entry that the server returned. */
    show: (entry: AccountingEntry) => store.set(savedEntrySheet(entry, store.get().draft.lines)),
  };
};
