/*
 * Serves two figures without a signed-in workspace: how many CVs and letters are stored in all,
 * and which CV models are downloaded most. It reads across workspaces, but only a total and model
 * ids leave the route.
 */
import type { Area } from "@platform/core/area";
import { publicScope } from "@platform/core/scopes";
import { type TasmioPublicStats, topModelCount } from "@/cv/records/publicStats";
import { cvRegistryModelIds } from "@/documents/records/cvModelIds";
import { savedCvs, savedLetters } from "../savedDocuments";
import { downloads } from "./downloads";

/** The figures of the landing page, over all workspaces. Models downloaded equally often keep their usual order. */
export const publicStats: Area = ({ get }) => {
  get("/api/tasmio/public/stats", publicScope, ({ store }): TasmioPublicStats => {
    // Letters are downloaded too, so the type keeps their models out of the count.
    const cvDownloads = store.acrossEspaces(downloads).where({ type: "cv" });
    // Models with 0 downloads stay in the list, so the top is filled even before anything is
    // downloaded. The stable sort leaves ties in registry order.
    const ranking = cvRegistryModelIds
      .map((id) => ({ id, count: cvDownloads.filter(({ model }) => model === id).length }))
      .sort((one, other) => other.count - one.count);
    return {
      totalDocuments: store.acrossEspaces(savedCvs).all().length + store.acrossEspaces(savedLetters).all().length,
      topDownloadedModels: ranking.slice(0, topModelCount).map(({ id }) => id),
    };
  });
};
