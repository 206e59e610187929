import type { PlatformArea } from "@platform/core/area";
import { printerFaults } from "./printerFaults";
import { savedDocumentsDemo } from "./savedDocuments.demo";
import { tasmioPdfs } from "./tasmioPdfs";

export const documents: PlatformArea = { routes: [tasmioPdfs, printerFaults], demoData: [savedDocumentsDemo] };
