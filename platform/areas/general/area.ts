import type { PlatformArea } from "@platform/core/area";
import { androidRelease } from "./androidRelease";
import { bugReports } from "./bugReports";
import { images } from "./images";
import { locations } from "./locations";
import { status } from "./status";

/** Routes that belong to no product: status, images, addresses, bug reports. */
export const general: PlatformArea = { routes: [status, locations, images, bugReports, androidRelease], demoData: [] };
