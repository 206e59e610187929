import { account } from "./areas/account/area";
import { business } from "./areas/business/area";
import { documents } from "./areas/documents/area";
import { general } from "./areas/general/area";
import { local } from "./areas/local/area";
import { messaging } from "./areas/messaging/area";
import { workspace } from "./areas/workspace/area";
import type { PlatformArea } from "./core/area";

/** Every area of the platform. Demo data is added in this order: people and workspaces, then what belongs to them. */
export const platformAreas: PlatformArea[] = [account, workspace, messaging, documents, business, general, local];
