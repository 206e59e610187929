/*
 * Lets the user choose how compact sections, dates and language levels are displayed. Nothing is
 * held in local state: each tile is active when its value equals the one stored in the CV, and a
 * click sends a patch through `updateCv`. The date and language cards know only their own part of
 * `render`; the tab wraps their changes in the full path before passing them on. The columns card
 * builds its patch itself.
 */
import { formatBirthDate } from "@/documents/model/cvDates";
import type { BirthDateFormat, CvRender } from "@/documents/records/cvRender";
import { type CompactSectionKey, compactSections } from "@/documents/records/sectionKeys";
import { LanguageLevelGraphic } from "@/documents/renderers/shared/LanguageLevelGraphic";
import { ChoiceTile } from "../controls/ChoiceTile";
import { ToolCard } from "../controls/ToolCard";
import type { CvTabProps } from "../cvStylePatch";
import { ResettableTabHeader } from "../ResettableTabHeader";
import { buildDateFormatExamples, usesDateFormat } from "./dateExamples";

export const CvFormatTab = ({ cv, updateCv }: CvTabProps) => (
  <>
    <ResettableTabHeader tab="format" updateCv={updateCv} />
    <CvSectionColumnsCard cv={cv} updateCv={updateCv} />
    <DateCards dates={cv.render.dates} onChange={(dates) => updateCv({ render: { dates } })} />
    <LanguagesCard languages={cv.render.languages} onChange={(languages) => updateCv({ render: { languages } })} />
  </>
);

/**
 * Typed as a full `Record`, so a new compact section without a label is a type error.
 */
const compactSectionLabels: Record<CompactSectionKey, string> = {
  certificats: "Certificats",
  competences: "Compétences",
  qualites: "Qualités",
  langues: "Langues",
  centreInterets: "Centres d’intérêt",
};

/**
 * `count` is stored as a number and compared strictly, so a stored "2" would leave both tiles
 * inactive.
 */
const columnCounts = [
  { count: 1, label: "1 colonne", title: "Afficher sur une colonne" },
  { count: 2, label: "2 colonnes", title: "Afficher sur deux colonnes" },
];

const CvSectionColumnsCard = ({ cv, updateCv }: CvTabProps) => {
  // The function form spreads the layout received at update time, not the one of this render, so
  // the other sections keep their latest counts. With { competences: 1 }, choosing 2 for `langues`
  // gives { competences: 1, langues: 2 }.
  const setColumns = (section: CompactSectionKey, count: number) =>
    updateCv(({ layout }) => ({ layout: { sectionColumns: { ...layout.sectionColumns, [section]: count } } }));
  // A section whose stored count is neither 1 nor 2 shows no active tile until one is clicked.
  return (
    <ToolCard title="Colonnes des sections">
      <p className="text-muted text-sm">
        Choisissez une ou deux colonnes pour chaque section compacte. Le choix s’applique à tous les modèles, à l’aperçu
        et au téléchargement.
      </p>
      {compactSections.map((section) => (
        <fieldset key={section} aria-label={compactSectionLabels[section]} className="flex items-center gap-2">
          <span className="flex-1">{compactSectionLabels[section]}</span>
          {columnCounts.map(({ count, label, title }) => (
            <ChoiceTile
              key={count}
              title={title}
              isActive={cv.layout.sectionColumns[section] === count}
              onClick={() => setColumns(section, count)}
              className="shrink-0"
            >
              {label}
            </ChoiceTile>
          ))}
        </fieldset>
      ))}
    </ToolCard>
  );
};

/**
 * `as const` keeps "long" and "short" as literal types, which lets a clicked value go straight
 * into a typed date change.
 */
const dateLengths = [
  { formatLength: "long", label: "Long" },
  { formatLength: "short", label: "Court" },
] as const;

/**
 * The order here is the order on screen. "age" comes first and takes the full line of `dateGrid`,
 * and the eight others fill four pairs; one more format would leave the last alone on its line.
 */
const birthDateFormats: BirthDateFormat[] = [
  "age",
  "long",
  "short",
  "numericSlash4",
  "numericSlash2",
  "numericDash4",
  "numericDash2",
  "numericDot4",
  "numericDot2",
];

/** The first choice has its line, so that the others stand in pairs. */
const dateGrid = "grid grid-cols-2 gap-2 *:first:col-span-2";

/**
 * `onChange` takes a partial change because the controls send different amounts: a length tile
 * sends `formatLength` alone, an example sends its whole `format`.
 */
type DateCardsProps = { dates: CvRender["dates"]; onChange: (change: Partial<CvRender["dates"]>) => void };

/**
 * The examples are rebuilt from the current length, so choosing Long or Court also changes the
 * tiles below. Their labels serve as React keys and must differ within one list. Birth date tiles
 * show a fixed sample, 24 January 1995, whose day can't be mistaken for a month; "age" shows a
 * plain word instead.
 */
const DateCards = ({ dates, onChange }: DateCardsProps) => (
  <>
    <ToolCard title="Dates — longueur">
      <div className="grid grid-cols-2 gap-2">
        {dateLengths.map(({ formatLength, label }) => (
          <ChoiceTile
            key={formatLength}
            isActive={dates.formatLength === formatLength}
            onClick={() => onChange({ formatLength })}
          >
            {label}
          </ChoiceTile>
        ))}
      </div>
      <p className="text-muted text-sm">
        Choisissez un exemple : il définit automatiquement la longueur (Long/Court) et le type (lettres/chiffres), ainsi
        que séparateur et format d’année.
      </p>
      <div className={dateGrid}>
        {buildDateFormatExamples(dates.formatLength).map(({ label, format }) => (
          <ChoiceTile
            key={label}
            title={`Sélectionner ${label}`}
            isActive={usesDateFormat(dates, format)}
            onClick={() => onChange(format)}
          >
            {label}
          </ChoiceTile>
        ))}
      </div>
    </ToolCard>
    <ToolCard title="Date de naissance">
      <div className={dateGrid}>
        {birthDateFormats.map((birthDateFormat) => (
          <ChoiceTile
            key={birthDateFormat}
            isActive={dates.birthDateFormat === birthDateFormat}
            onClick={() => onChange({ birthDateFormat })}
          >
            {birthDateFormat === "age" ? "Âge" : formatBirthDate("1995-01-24", birthDateFormat)}
          </ChoiceTile>
        ))}
      </div>
    </ToolCard>
  </>
);

const languageFormats = [
  { format: "graphic", label: "Graphique" },
  { format: "text", label: "Texte" },
] as const;

/**
 * Each variant is both the value stored on click and the one drawn in the tile's preview.
 */
const graphicVariants = [
  { graphicVariant: "bar", label: "Barres arrondies" },
  { graphicVariant: "barSquare", label: "Barres" },
  { graphicVariant: "dots", label: "Points" },
  { graphicVariant: "rings", label: "Anneaux" },
  { graphicVariant: "squares", label: "Carrés" },
] as const;

type LanguagesCardProps = {
  languages: CvRender["languages"];
  onChange: (change: Partial<CvRender["languages"]>) => void;
};

/**
 * The colour and the variants appear for the graphic format alone. Switching to text sends just
 * `format`, so the patch says nothing of the colour or the variant. A colour input accepts a #
 * with six hex digits and falls back to black for other text, while the span beside it prints the
 * stored string as it is. Previews share level 3 and the current colour, so they differ by shape
 * alone.
 */
const LanguagesCard = ({ languages, onChange }: LanguagesCardProps) => (
  <ToolCard title="Langues — affichage">
    <div className="grid grid-cols-2 gap-2">
      {languageFormats.map(({ format, label }) => (
        <ChoiceTile key={format} isActive={languages.format === format} onClick={() => onChange({ format })}>
          {label}
        </ChoiceTile>
      ))}
    </div>
    {languages.format === "graphic" && (
      <>
        <div className="flex items-center gap-2">
          <span className="flex-1">Couleur des niveaux</span>
          <span className="text-muted text-sm">{languages.color}</span>
          <input
            type="color"
            aria-label="Couleur graphique des langues"
            value={languages.color}
            onChange={({ target }) => onChange({ color: target.value })}
            className="size-11 cursor-pointer rounded-control border border-line p-1"
          />
        </div>
        <div className="grid grid-cols-2 gap-2">
          {graphicVariants.map(({ graphicVariant, label }) => (
            <ChoiceTile
              key={graphicVariant}
              title={label}
              isActive={languages.graphicVariant === graphicVariant}
              onClick={() => onChange({ graphicVariant })}
              className="flex-col gap-1 py-2"
            >
              <span aria-hidden className="pointer-events-none flex h-6 w-full justify-center rounded-sm bg-paper px-2">
                <LanguageLevelGraphic variant={graphicVariant} level={3} couleurCv={languages.color} />
              </span>
              {label}
            </ChoiceTile>
          ))}
        </div>
      </>
    )}
  </ToolCard>
);
