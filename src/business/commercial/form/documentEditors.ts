import { createSharedEditors } from "@/ui/form/autosave/createSharedEditors";
import type { createDocumentEditor } from "./createDocumentEditor";

/** The quotes and invoices that are being written. */
export const documentEditors = createSharedEditors<ReturnType<typeof createDocumentEditor>>();
