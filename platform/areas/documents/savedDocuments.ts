/*
 * Declares the two collections in which CVs and letters are kept, each with the field that
 * identifies its records.
 */
import { collection } from "@platform/core/store";
import type { Cv } from "@/documents/records/cv";
import type { TasmioDocument } from "@/documents/records/tasmioDocument";

export const savedCvs = collection<Cv & { id: number; espaceId: number }>()("cvs", "id");

/** Cover letters and job requests. */
export const savedLetters = collection<TasmioDocument>()("tasmioDocuments", "documentId");
