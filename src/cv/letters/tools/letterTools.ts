import type { TasmioDocument, TasmioDocumentAppearance } from "@/documents/records/tasmioDocument";
import type { UpdateDocument } from "../createLetterEditor";

/** Changes apply to the latest document: a drag or an upload outlasts the render that started it. */
export type LetterToolsProps = { document: TasmioDocument; updateDocument: UpdateDocument };

export const withAppearance = (changes: Partial<TasmioDocumentAppearance>) => (document: TasmioDocument) => ({
  ...document,
  apparence: { ...document.apparence, ...changes },
});
