/*
 * Edits the look of the text: fonts, sizes, title styles, spacing and page margins. Controls read
 * the stored CV and send back only the field that changed, which the tab places under `titles`,
 * `typography`, `spacing` or `layout`. Much of the work is conversion between stored and displayed
 * forms: sizes are text with a unit, gaps are millimetres shown as centimetres, and a numbering is
 * two fields shown as one choice.
 */
import { Bold, Italic, Underline } from "lucide-react";
import { formatSectionTitle } from "@/documents/model/cvText";
import type { CvRender } from "@/documents/records/cvRender";
import { PlainSelect } from "../../forms/sections/PlainSelect";
import { ChoiceTile } from "../controls/ChoiceTile";
import { CvFontPicker, cvFontOptions } from "../controls/CvFontPicker";
import { CvNumericControl } from "../controls/CvNumericControl";
import { roundTo } from "../controls/numericRange";
import { ToolCard } from "../controls/ToolCard";
import type { CvTabProps } from "../cvStylePatch";
import { ResettableTabHeader } from "../ResettableTabHeader";
import { PageMargins } from "./PageMargins";

type Titles = CvRender["titles"];
type Spacing = CvRender["spacing"];

export const CvStyleTab = ({ cv, updateCv }: CvTabProps) => {
  const { titles, typography, spacing } = cv.render;
  // Shared by the font, size and look controls of titles, which each send their own fields.
  const changeTitles = (change: Partial<Titles>) => updateCv({ render: { titles: change } });
  const changeBody = (change: Partial<CvRender["typography"]>) => updateCv({ render: { typography: change } });
  return (
    <>
      <ResettableTabHeader tab="style" updateCv={updateCv} />
      <ToolCard title="Police des titres">
        <CvFontPicker
          fonts={cvFontOptions}
          selected={titles.fontFamily}
          onSelect={(fontFamily) => changeTitles({ fontFamily })}
        />
      </ToolCard>
      <ToolCard title="Styles des titres">
        <FontSize ariaLabel="Taille des titres" size={titles.fontSize} fallback={14} onChange={changeTitles} />
        <TitleLook titles={titles} onChange={changeTitles} />
      </ToolCard>
      <ToolCard title="Police des paragraphes">
        <CvFontPicker
          fonts={cvFontOptions}
          selected={typography.fontFamily}
          onSelect={(fontFamily) => changeBody({ fontFamily })}
        />
      </ToolCard>
      <ToolCard title="Taille des paragraphes">
        <FontSize ariaLabel="Taille paragraphes" size={typography.fontSize} fallback={12} onChange={changeBody} />
      </ToolCard>
      <ToolCard title="Espacements">
        <SpacingSliders spacing={spacing} onChange={(change) => updateCv({ render: { spacing: change } })} />
      </ToolCard>
      <ToolCard title="Marges de page">
        <PageMargins margins={cv.layout.margins} onChange={(margins) => updateCv({ layout: { margins } })} />
      </ToolCard>
    </>
  );
};

type FontSizeProps = {
  ariaLabel: string;
  size: string | number;
  /** In points, for a stored size that can't be read. */
  fallback: number;
  /**
   * The size goes out as text with its unit, such as "14pt", under a field name that titles and
   * paragraphs share, so both change functions fit here.
   */
  onChange: (change: { fontSize: string }) => void;
};

/**
 * Everything but digits and dots is removed before reading: "12.5pt" gives 12.5. Text without
 * digits gives 0, and text with two dots gives NaN; both are falsy, so the fallback is used, as it
 * is for a stored size of 0.
 */
const FontSize = ({ ariaLabel, size, fallback, onChange }: FontSizeProps) => (
  <CvNumericControl
    mode="stepper"
    ariaLabel={ariaLabel}
    min={1}
    max={96}
    step={1}
    decimals={1}
    unit="pt"
    baseValue={Number(String(size).replace(/[^\d.]/g, "")) || fallback}
    setBase={(points) => onChange({ fontSize: `${points}pt` })}
  />
);

/**
 * `flag` is at once the field read from the titles and the one sent back inverted.
 */
const titleFlags = [
  { flag: "bold", name: "Gras", Icon: Bold },
  { flag: "italic", name: "Italique", Icon: Italic },
  { flag: "underline", name: "Souligné", Icon: Underline },
] as const;

/**
 * Ten choices: no numbering, then three styles with three separators each. "none" is listed once,
 * with a dot as its separator.
 */
const numberings = [
  { numberingStyle: "none", numberingSeparator: "." } as const,
  ...(["numeric", "alpha", "roman"] as const).flatMap((numberingStyle) =>
    ([".", "-", ")"] as const).map((numberingSeparator) => ({ numberingStyle, numberingSeparator })),
  ),
];

/**
 * Joins both fields into one text for the select, such as "roman:)". The same function must build
 * the options and the current value, or no option would match.
 */
const numberingValue = ({ numberingStyle, numberingSeparator }: Partial<Titles>) =>
  `${numberingStyle}:${numberingSeparator}`;

/**
 * Labels are made by the formatter itself, from a sample title numbered 1, so the list shows what
 * each numbering looks like.
 */
const numberingOptions = numberings.map((numbering) => ({
  value: numberingValue(numbering),
  label: numbering.numberingStyle === "none" ? "Aucune" : formatSectionTitle("Titre", 1, numbering),
}));

/**
 * The chosen text is turned back into its two fields by searching `numberings`, not by splitting
 * it. If nothing matches, spreading undefined gives an empty change. The tooltip of the AA tile
 * describes the current state, not the result of a click.
 */
const TitleLook = ({ titles, onChange }: { titles: Titles; onChange: (change: Partial<Titles>) => void }) => (
  <>
    <div className="flex gap-2">
      <ChoiceTile
        isActive={titles.uppercase}
        title={titles.uppercase ? "Titres en MAJUSCULES" : "Titres: 1ère lettre en majuscule"}
        onClick={() => onChange({ uppercase: !titles.uppercase })}
        className="font-semibold"
      >
        AA
      </ChoiceTile>
      {titleFlags.map(({ flag, name, Icon }) => (
        <ChoiceTile
          key={flag}
          isActive={titles[flag]}
          title={name}
          aria-label={name}
          onClick={() => onChange({ [flag]: !titles[flag] })}
        >
          <Icon size={18} strokeWidth={1.75} aria-hidden />
        </ChoiceTile>
      ))}
    </div>
    <PlainSelect
      label="Numérotation des titres"
      value={numberingValue(titles)}
      options={numberingOptions}
      onChange={(chosen) => onChange({ ...numberings.find((numbering) => numberingValue(numbering) === chosen) })}
    />
  </>
);

/** Stored in millimetres and shown in centimetres. */
const gaps = [
  { gap: "section", label: "Section", ariaLabel: "Espacement sections", fallback: 16 },
  { gap: "paragraph", label: "Sous-sections", ariaLabel: "Espacement sous-sections", fallback: 8 },
  { gap: "title", label: "Titre", ariaLabel: "Espacement titres", fallback: 8 },
] as const;

/**
 * Accepts numbers stored as text: "16" gives 16. Undefined or unreadable text gives the fallback,
 * but null and an empty text convert to 0 and are kept as 0.
 */
const finiteOr = (stored: unknown, fallback: number) => (Number.isFinite(Number(stored)) ? Number(stored) : fallback);

/**
 * A stored gap of 16 shows as 1.6 cm, and setting 1.6 stores 16 again; the limit of 3 cm is thus
 * 30 mm. The product goes through `roundTo` because decimal multiplication can leave a tiny
 * residue. Line height has no unit and is stored as shown.
 */
const SpacingSliders = ({ spacing, onChange }: { spacing: Spacing; onChange: (change: Partial<Spacing>) => void }) => (
  <>
    {gaps.map(({ gap, fallback, ...labels }) => (
      <CvNumericControl
        key={gap}
        mode="slider"
        {...labels}
        min={0}
        max={3}
        step={0.01}
        decimals={2}
        unit="cm"
        baseValue={finiteOr(spacing[gap], fallback) / 10}
        setBase={(centimetres) => onChange({ [gap]: roundTo(centimetres * 10, 2) })}
      />
    ))}
    <CvNumericControl
      mode="slider"
      label="Interligne"
      ariaLabel="Interligne"
      min={1}
      max={3}
      step={0.05}
      decimals={2}
      baseValue={finiteOr(spacing.lineHeight, 1.25)}
      setBase={(lineHeight) => onChange({ lineHeight })}
    />
  </>
);
