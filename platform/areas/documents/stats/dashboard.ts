/*
 * Answers one request with a workspace's totals, monthly counts and CV model ranking, computed
 * from the stored records on each call. CVs and letters are joined for the document figures, while
 * models are counted over the CVs alone. The summary is read off the same lists that the charts
 * receive, so the two agree.
 */
import type { Area } from "@platform/core/area";
import { countByMonth } from "@platform/core/calendar/months";
import type { TasmioDashboard } from "@/cv/records/tasmioDashboard";
import { cvRegistryModelIds, publicCvModelName } from "@/documents/records/cvModelIds";
import { savedCvs, savedLetters } from "../savedDocuments";
import { mayUseTasmio } from "../tasmioDocuments";
import { downloads } from "./downloads";

/** A workspace's documents of every kind and their PDFs. The models are those of its CVs. */
export const tasmioDashboard: Area = ({ get }) => {
  get("/api/tasmio/dashboard", mayUseTasmio, ({ own, espace }): TasmioDashboard => {
    // Months are cut in the workspace's own time zone, which decides where a record made near
    // midnight at a month's end falls.
    const byMonth = (records: { dateCreation?: string }[]) =>
      countByMonth(records, espace.fuseauHoraire).map(({ month, total }) => ({ key: month, count: total }));

    const cvs = own(savedCvs).all();
    const documents = [...cvs, ...own(savedLetters).all()];
    const pdfs = own(downloads).all();
    const documentsByMonth = byMonth(documents);
    const downloadsByMonth = byMonth(pdfs);
    // A CV whose model isn't in the registry counts in the totals but under no model. Equal counts
    // keep the registry's order, which then also decides mostUsedModel; without CVs that is null.
    const models = cvRegistryModelIds
      .map((id) => ({ name: publicCvModelName(id), count: cvs.filter(({ modelCv }) => modelCv === id).length }))
      .filter(({ count }) => count > 0)
      .sort((one, other) => other.count - one.count);

    // The last month listed is taken as the current one, so countByMonth has to end its list
    // there. An empty list gives 0.
    return {
      summary: {
        totalDocuments: documents.length,
        documentsThisMonth: documentsByMonth.at(-1)?.count ?? 0,
        totalDownloads: pdfs.length,
        downloadsThisMonth: downloadsByMonth.at(-1)?.count ?? 0,
        mostUsedModel: models[0] ?? null,
      },
      charts: { documentsByMonth, downloadsByMonth, models },
    };
  });
};
