import { account } from "./areas/account/area";
import { fixedAssets } from "./areas/assets/area";
import { billing } from "./areas/billing/area";
import { business } from "./areas/business/area";
import { comptabilite } from "./areas/comptabilite/area";
import { crm } from "./areas/crm/area";
import { documents } from "./areas/documents/area";
import { general } from "./areas/general/area";
import { local } from "./areas/local/area";
import { marketing } from "./areas/marketing/area";
import { mediatheques } from "./areas/mediatheques/area";
import { messaging } from "./areas/messaging/area";
import { ocr } from "./areas/ocr/area";
import { rh } from "./areas/rh/area";
import { wifi } from "./areas/wifi/area";
import { workspace } from "./areas/workspace/area";
import type { PlatformArea } from "./core/area";

/** Every area of the platform. Demo data is added in this order: people and workspaces, then what belongs to them. */
export const platformAreas: PlatformArea[] = [
  account,
  workspace,
  billing,
  messaging,
  documents,
  business,
  comptabilite,
  crm,
  fixedAssets,
  marketing,
  ocr,
  rh,
  wifi,
  mediatheques,
  general,
  local,
];
