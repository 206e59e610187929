/*
 * Declares the OCR job routes, answered without the usual envelope.
 */
import type { PlatformArea } from "@platform/core/area";
import { ocrJobs } from "./ocrJobs";

export const ocr: PlatformArea = { routes: [ocrJobs], demoData: [], withoutEnvelope: ["/api/ocr"] };
