import type { RouteContext } from "@platform/core/area";
import type { EspaceCaller } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { TasmioDocumentType } from "@/documents/records/tasmioDocument";

type DownloadedModel = { type: "cv" | TasmioDocumentType; model: string };

type Download = DownloadedModel & { id: number; espaceId: number; requestId: string; dateCreation: string };

/** Every PDF made of a CV or a letter. The credit history doesn't tell: some plans export for free. */
export const downloads = collection<Download>()("tasmioDownloads", "id");

/** Counts a printed PDF, only once for the same request sent again. */
export const recordDownload = ({ store, own, request }: RouteContext & EspaceCaller, printed: DownloadedModel) =>
  store.transaction(() => {
    const requestId = String(request.headers["x-request-id"]);
    if (!own(downloads).find({ requestId })) own(downloads).add({ ...printed, requestId, dateCreation: now() });
  });
