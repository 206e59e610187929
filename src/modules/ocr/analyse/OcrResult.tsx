/*
 * Displays a finished recognition: the text of one page on the left, and figures, page buttons and
 * raw data on the right. The index of the shown page is the link between the two sides, set by the
 * buttons and read by the text area. Copying and saving are left to the parent through callbacks,
 * and without a result both sides show a placeholder.
 */
import { Copy, Download } from "lucide-react";
import { useState } from "react";
import { countOf } from "@/core/values/countOf";
import { bringIntoView } from "@/ui/bringIntoView";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import type { OcrResultLayout, OcrResultPage } from "../records/ocrJob";
import { JsonTree } from "./JsonTree";
import { ocrResultStats } from "./ocrTexts";

type OcrResultProps = { result: OcrResultLayout | null; isBusy: boolean; onCopy: () => void; onDownload: () => void };

export const OcrResult = ({ result, isBusy, onCopy, onDownload }: OcrResultProps) => {
  // A position in result.pages, not a page number. Nothing here resets it, so the parent must
  // remount the component for each result: index 4 kept from a five-page document would find no
  // page in a two-page one.
  const [pageIndex, setPageIndex] = useState(0);
  // Undefined without a result, and also when a result has no pages. In that second case the left
  // side shows its placeholder while the right side still gives the figures.
  const page = result?.pages[pageIndex];
  // Tests the result and not the page, because both buttons act on the text of the whole document.
  const disabled = !result || isBusy;

  // PageText is keyed by the index so that each change of page mounts a new text area. Its ref
  // callback runs on mount, so without the key a new page would not be brought into view, and the
  // old scroll position would remain.
  return (
    <div className="grid @2xl:grid-cols-[minmax(0,1fr)_22rem] grid-cols-1 items-start gap-4">
      <section className="card flex flex-col gap-3">
        <header className="flex items-center gap-1">
          <div className="flex-1">
            <h2 className="font-semibold text-lg">Résultat OCR</h2>
            {page && (
              <p className="text-muted text-sm">
                Page {page.page} · {countOf(page.lines.length, "ligne")}
              </p>
            )}
          </div>
          <BoutonIcon
            icon={Copy}
            title="Copier"
            aria-label="Copier le texte OCR"
            disabled={disabled}
            onClick={onCopy}
          />
          <BoutonIcon
            icon={Download}
            title="Télécharger"
            aria-label="Télécharger le texte OCR"
            disabled={disabled}
            onClick={onDownload}
          />
        </header>
        {page ? (
          <PageText key={pageIndex} page={page} />
        ) : (
          <p className="py-10 text-center text-muted">Aucun texte OCR extrait.</p>
        )}
      </section>

      <section className="card flex flex-col gap-3">
        <h2 className="font-semibold text-lg">Résultat</h2>
        {result ? (
          <>
            <Stats result={result} />
            <PageButtons pages={result.pages} shownIndex={pageIndex} onShow={setPageIndex} />
            <RawResult result={result} />
          </>
        ) : (
          <p className="text-muted">Aucune extraction lancée.</p>
        )}
      </section>
    </div>
  );
};

/** On a phone it stands below the button that extracts it, and far above those of the pages. */
const PageText = ({ page: { page, text } }: { page: OcrResultPage }) => (
  <textarea
    ref={bringIntoView}
    readOnly
    spellCheck={false}
    aria-label={`Texte de la page ${page}`}
    value={text}
    className="@2xl:h-112 h-72 min-h-32 w-full scroll-mt-20 scroll-mb-4 resize-y rounded-control border border-line bg-canvas p-3 font-mono text-sm [tab-size:8]"
  />
);

/**
 * The labels serve as keys and must stay distinct. An unknown source makes ocrResultStats throw
 * while this renders.
 */
const Stats = ({ result }: { result: OcrResultLayout }) => (
  <dl className="grid grid-cols-2 gap-x-6 text-sm">
    {ocrResultStats(result).map(({ label, value }) => (
      <div key={label} className="flex justify-between gap-2 py-1">
        <dt className="text-muted">{label}</dt>
        <dd className="font-semibold tabular-nums">{value}</dd>
      </div>
    ))}
  </dl>
);

type PageButtonsProps = { pages: OcrResultPage[]; shownIndex: number; onShow: (index: number) => void };

/**
 * The button shows the page's own number but reports its index: the first entry may read "Page 1"
 * and calls onShow(0). The highlight is styled from aria-current, so removing that attribute would
 * also remove the visible mark.
 */
const PageButtons = ({ pages, shownIndex, onShow }: PageButtonsProps) => (
  <div>
    <h3 className="mb-1 font-semibold">Pages</h3>
    <div className="-mx-1 flex max-h-64 flex-col gap-1 overflow-y-auto p-1">
      {pages.map(({ page, lines, tokens }, index) => (
        <button
          key={page}
          type="button"
          aria-current={index === shownIndex}
          onClick={() => onShow(index)}
          className="rounded-control border border-line px-3 py-1.5 text-left transition-colors hover:bg-accent-soft aria-[current=true]:border-accent aria-[current=true]:bg-accent-soft"
        >
          <span className="block font-semibold">Page {page}</span>
          <span className="block text-muted text-sm">
            {countOf(lines.length, "ligne")} · {tokens.length} tokens
          </span>
        </button>
      ))}
    </div>
  </div>
);

const RawResult = ({ result }: { result: OcrResultLayout }) => {
  // Hiding unmounts the tree, so a large result costs nothing to render until it is asked for, and
  // the tree starts afresh each time it is shown.
  const [isShown, setIsShown] = useState(false);
  return (
    <div>
      <div className="flex items-center justify-between">
        <h3 className="font-semibold">Données OCR</h3>
        <Button look="quiet" aria-expanded={isShown} onClick={() => setIsShown(!isShown)}>
          {isShown ? "Masquer" : "Afficher"}
        </Button>
      </div>
      {isShown && <JsonTree label="Données OCR" data={result} />}
    </div>
  );
};
