/*
 * Shows the files of the last scan with a search box, a status filter and, for each file, the work
 * it was matched to. The scan and the inventory come from the same device record and are joined in
 * the browser by reference key, since a file carries only a reference and the title lives in the
 * inventory. Search and status are local state and narrow the list on each render. The cell
 * renderers treat a missing reference, work or analysis as a normal case with its own wording.
 */
import { FileVideo } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatNumber } from "@/ui/format";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import { catalogueDetailPath } from "../catalogueRoutes";
import { entityTypeLabels, referenceKey } from "../records/catalogue";
import type { DesktopScanFile } from "../records/desktopReports";
import { fileGroupeWords, fileStatusWords, scanReasonWords } from "../records/desktopWords";
import type { MediathequeDevice } from "../records/devices";
import { formatFileSize } from "./reportFormats";
import { useReportTime } from "./useReportTime";

type ScanFilesProps = { scan: NonNullable<MediathequeDevice["lastScan"]>; inventory: MediathequeDevice["inventory"] };

/**
 * The value "all" stands for no filter. The status state starts with it and falls back to it, so
 * the three must stay equal.
 */
const everyFile = { id: "all", label: "Tous les fichiers", value: "all" };
/**
 * Each option takes its value as id, because the id is what later gets compared with the status of
 * a file. The option is spread after the id, so an id of its own would win.
 */
const statusFilter = {
  id: "file-status",
  label: "Correspondance",
  multiple: false,
  options: [everyFile, ...toOptions(fileStatusWords).map((option) => ({ id: option.value, ...option }))],
};
/**
 * Makes the input start on the same choice as the status state. Changing one without the other
 * would show a filter that the list does not apply.
 */
const startFilters = [{ groupId: statusFilter.id, groupLabel: statusFilter.label, option: everyFile }];

/** What the last scan made of the computer's files. */
export const DeviceFiles = ({ device: { lastScan, inventory } }: { device: MediathequeDevice }) => {
  const formatReportTime = useReportTime();
  // A truncated report holds fewer files than were scanned, so both numbers are given: 500 files
  // sent out of 12000 scanned reads as a preview of 500 out of 12000. The full case needs only the
  // total and the date.
  const describeScan = ({ files, scanned, truncated, observedAt }: ScanFilesProps["scan"]) =>
    truncated
      ? `Aperçu de ${formatNumber(files.length)} fichiers sur ${formatNumber(scanned)}. Les fichiers sans correspondance et exclus sont présentés en priorité.`
      : `${formatNumber(scanned)} fichiers · analyse du ${formatReportTime(observedAt)}`;
  return (
    <section className="grid gap-4">
      <SectionHeader
        titre="Fichiers de la dernière analyse"
        infos={lastScan ? describeScan(lastScan) : "Aucune analyse confirmée."}
      />
      {lastScan ? (
        <ScanFiles scan={lastScan} inventory={inventory} />
      ) : (
        <EmptyState
          icon={FileVideo}
          titre="Aucun fichier reçu"
          text="Les fichiers apparaîtront après une analyse confirmée par le service Windows."
        />
      )}
    </section>
  );
};

/**
 * Filters and searches only the files that the report carries. For a truncated scan, a file left
 * out of the preview cannot be found here.
 */
const ScanFiles = ({ scan, inventory }: ScanFilesProps) => {
  const [search, setSearch] = useState("");
  // Holds the id of the chosen option. When the filter is removed the input hands over no first
  // filter, and the handler returns to "all".
  const [status, setStatus] = useState("all");
  const formatReportTime = useReportTime();
  // Indexes the inventory by reference key so that each file finds its work without a walk through
  // the whole list. Should two works share a key, the later one wins.
  const works = new Map(inventory.map((work) => [referenceKey(work), work]));
  // Gives nothing both for a file without a reference and for a reference that the inventory does
  // not hold. MatchedWork tells the two apart by looking at the reference itself.
  const workOf = ({ reference }: DesktopScanFile) => reference && works.get(referenceKey(reference));
  // The status narrows the list first and the search runs on what is left. It looks at the full
  // path and at the title of the matched work, so a file can be found by a title that its name
  // does not contain.
  const found = searchRows(
    scan.files.filter((file) => status === "all" || file.status === status),
    search,
    (file) => [file.path, workOf(file)?.titrePrincipal],
  );
  // An empty result has two readings, and isSearch separates them: a term or a status was set, or
  // the scan itself holds no file. The row key joins group and path, so one path listed in two
  // groups still gives two keys.
  return (
    <>
      <SmartInput
        placeholder="Rechercher un fichier, un dossier ou une œuvre"
        value={search}
        onSearchChange={setSearch}
        filterGroups={[statusFilter]}
        initialFilters={startFilters}
        onFiltersChange={([filter]) => setStatus(filter?.option.id ?? "all")}
      />
      {found.length === 0 ? (
        <EmptyState
          isSearch={Boolean(search) || status !== "all"}
          icon={FileVideo}
          titre="Aucun fichier à afficher"
          text="La dernière analyse n’a trouvé aucun fichier."
        />
      ) : (
        <FtTable
          rows={found}
          getRowKey={({ groupe, path }) => `${groupe}:${path}`}
          columns={[
            {
              key: "file",
              header: "Fichier et emplacement",
              isWide: true,
              render: (file) => <FileSummary {...{ file, formatReportTime }} />,
            },
            {
              key: "work",
              header: "Œuvre correspondante",
              label: "",
              render: (file) => <MatchedWork file={file} work={workOf(file) ?? null} />,
            },
            { key: "match", header: "Résultat du matching", label: "", render: renderMatch },
            { key: "similarity", header: "Concordance du titre", render: renderSimilarity },
          ]}
        />
      )}
    </>
  );
};

/**
 * Splits on both kinds of slash, as Windows paths may use either: "D:\Films\a.mkv" gives "a.mkv".
 * The fallback satisfies the type of at(), since split returns at least one part here.
 */
const nameOf = ({ path }: DesktopScanFile) => path.split(/[\\/]/).at(-1) ?? path;

type FileSummaryProps = { file: DesktopScanFile; formatReportTime: (moment: string) => string };

/**
 * The time formatter comes in as a prop, so ScanFiles calls the hook once and not once per row.
 */
const FileSummary = ({ file, formatReportTime }: FileSummaryProps) => {
  const { path, groupe, analysis } = file;
  return (
    <div className="wrap-anywhere">
      <strong className="font-semibold">{nameOf(file)}</strong>
      <div className="font-normal text-muted text-sm">
        <p>{path}</p>
        <p>
          {analysis
            ? `${formatFileSize(analysis.sizeBytes)} · modifié le ${formatReportTime(analysis.modifiedAt)}`
            : "Taille et date non transmises"}
        </p>
        <p>{wordOf(fileGroupeWords, groupe)}</p>
      </div>
    </div>
  );
};

type MatchedWorkProps = { file: DesktopScanFile; work: MediathequeDevice["inventory"][number] | null };

/**
 * Covers three cases. Without a reference, an excluded file is said not to have been looked up and
 * any other to have no match. With a reference but no work, the title link is replaced by a note,
 * while type and id are still shown from the reference. With both, the title links to the
 * catalogue page.
 */
const MatchedWork = ({ file: { reference, status }, work }: MatchedWorkProps) => {
  if (!reference) return status === "excluded" ? "Association non recherchée" : "Aucune association confirmée";
  return (
    <div>
      {work ? (
        <WorkspaceLink href={catalogueDetailPath(reference)} className="font-semibold text-accent hover:underline">
          {work.titrePrincipal}
        </WorkspaceLink>
      ) : (
        "Référence absente de l’inventaire actuel"
      )}{" "}
      <p className="text-muted text-sm">
        {entityTypeLabels[reference.entityType]} · référence {reference.entityId}
        {work?.anneeSortie && ` · ${work.anneeSortie}`}
      </p>
    </div>
  );
};

/**
 * Title and year are joined after empty parts are removed, so a missing year leaves no stray
 * separator. The season is tested by type and not by truth, so season 0 is shown, and an unknown
 * episode becomes a dash.
 */
const renderMatch = ({ status, analysis }: DesktopScanFile) => {
  return (
    <div className="grid gap-1">
      <StatusWord words={fileStatusWords} value={status} />{" "}
      <div className="text-muted text-sm">
        <p>{analysis ? wordOf(scanReasonWords, analysis.reason) : "Détail du matching non transmis"}</p>
        {analysis?.parsedTitle && <p>Titre lu : {[analysis.parsedTitle, analysis.year].filter(Boolean).join(" · ")}</p>}
        {typeof analysis?.season === "number" && (
          <p>
            Saison {analysis.season} · épisode {analysis.episode ?? "—"}
          </p>
        )}
      </div>
    </div>
  );
};

/**
 * The missing analysis must be ruled out before its fields are read. A null percentage means that
 * no comparison was made and gets its own words, whereas 0 is a real result and is drawn on the
 * meter.
 */
const renderSimilarity = (file: DesktopScanFile) => {
  if (!file.analysis) return "Non transmise";
  const { titleSimilarityPercent: percent, candidateCount } = file.analysis;
  if (percent === null) return "Non évaluée";
  // The plural "s" appears from 2 candidates on, so 0 and 1 keep the singular, as French requires.
  return (
    <div className="grid gap-1">
      <span className="tabular-nums">{percent} %</span>
      <meter
        min={0}
        max={100}
        value={percent}
        aria-label={`Concordance du titre de ${nameOf(file)}`}
        className="w-full"
      />
      <span className="text-muted text-sm">
        {formatNumber(candidateCount)} candidat{candidateCount > 1 && "s"} à l’étape de décision
      </span>
    </div>
  );
};
