import { useEffect, useEffectEvent, useState } from "react";
import { keepPages } from "@/core/navigation/leaving/leavePages";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";

/** The id of a stored document, a new document, or an address whose id is no number. */
export type DocumentToOpen = number | "new" | "invalid";

/**
 * Once saved, a new document has its id in the address, so that a reload finds it. The form stays the same one, since
 * somebody is typing in it. The next address is another document; coming back opens this one as it is stored.
 */
export const useNewDocumentAddress = (addressed: DocumentToOpen, addressOf: (id: number) => string) => {
  const router = useWorkspaceRouter();
  const [former, setFormer] = useState(addressed);
  const [newest, setNewest] = useState<{ count: number; id: number | null }>({ count: 1, id: null });
  if (addressed !== former) {
    setFormer(addressed);
    if (addressed !== newest.id) setNewest({ count: newest.count + 1, id: null });
  }

  // Only once this page knows the id: to see it in the address first would look like another document.
  const writeAddress = useEffectEvent((id: number) => {
    if (addressed === "new") keepPages(() => router.replace(addressOf(id), { scroll: false }));
  });
  useEffect(() => {
    if (newest.id !== null) writeAddress(newest.id);
  }, [newest.id]);

  const isNewest = addressed === "new" || addressed === newest.id;
  return {
    toOpen: isNewest ? "new" : addressed,
    /** Changes with the document that is open. */
    documentKey: isNewest ? `new-${newest.count}` : addressed,
    keepId: (id: number) => addressed === "new" && setNewest({ ...newest, id }),
  } as const;
};
