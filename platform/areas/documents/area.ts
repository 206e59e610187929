/*
 * Gathers the document features into one PlatformArea value: their route modules, two paths set
 * apart under withoutEnvelope, and the demo data. It holds no logic of its own.
 */
import type { PlatformArea } from "@platform/core/area";
import { assistant, assistantDemo } from "./assistant";
import { tasmioImports } from "./import/tasmioImports";
import { printerFaults } from "./pdf/printerFaults";
import { tasmioPdfs } from "./pdf/tasmioPdfs";
import { tasmioPictures } from "./pictures/tasmioPictures";
import { prestations } from "./prestations/prestations";
import { prestationsDemo } from "./prestations/prestations.demo";
import { savedDocumentsDemo } from "./savedDocuments.demo";
import { tasmioDashboard } from "./stats/dashboard";
import { publicStats } from "./stats/publicStats";
import { tasmioDocuments } from "./tasmioDocuments";

/**
 * A route module takes part in this area only by standing in routes, and demo data only by
 * standing in demoData; importing it is not enough.
 */
export const documents: PlatformArea = {
  routes: [
    tasmioDocuments,
    tasmioPdfs,
    tasmioPictures,
    tasmioImports,
    assistant,
    prestations,
    tasmioDashboard,
    publicStats,
    printerFaults,
  ],
  withoutEnvelope: ["/api/tasmio/upload_photo", "/api/tasmio/remove-background"],
  demoData: [savedDocumentsDemo, prestationsDemo, assistantDemo],
};
