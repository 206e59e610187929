/*
 * Edits the page margins, either as one value for all sides or side by side around a small picture
 * of the page. The stored `mode` decides which form appears. Every change sends a complete
 * `CvMargins` object to `onChange`, never a single side, and the picture is redrawn from the same
 * margins.
 */
import { type CvMargins, cvMarginChoices, equalMargins } from "@/documents/records/cvMargins";
import { PlainSelect } from "../../forms/sections/PlainSelect";
import { ChoiceTile } from "../controls/ChoiceTile";

/**
 * The label uses the French decimal comma, 1.5 becoming "1,5 cm", while `value` keeps the plain
 * number that `Number` can read back.
 */
const options = cvMarginChoices.map((size) => ({ value: size, label: `${size.toLocaleString("fr")} cm` }));

/**
 * Places the four selects in a cross on a grid of three columns, leaving the centre cell for the
 * page picture.
 */
const sides = [
  { side: "top", label: "Marge haute", place: "col-start-2" },
  { side: "left", label: "Marge gauche", place: "col-start-1 row-start-2" },
  { side: "right", label: "Marge droite", place: "col-start-3 row-start-2" },
  { side: "bottom", label: "Marge basse", place: "col-start-2 row-start-3" },
] as const;

type PageMarginsProps = { margins: CvMargins; onChange: (margins: CvMargins) => void };

/**
 * Going to equal margins starts from the top one: with 2 at the top and 1 on the left,
 * `equalMargins` receives 2 and the left value is not passed on. Going to four sides keeps all the
 * values and changes the mode alone.
 */
export const PageMargins = ({ margins, onChange }: PageMarginsProps) => {
  // Tests the mode, not the numbers: four identical margins in independent mode still show four
  // selects.
  const isEqual = margins.mode === "equal";
  return (
    <>
      <fieldset aria-label="Mode des marges" className="grid grid-cols-2 gap-2">
        <ChoiceTile isActive={isEqual} onClick={() => onChange(equalMargins(margins.top))}>
          Égales
        </ChoiceTile>
        <ChoiceTile isActive={!isEqual} onClick={() => onChange({ ...margins, mode: "independent" })}>
          4 côtés
        </ChoiceTile>
      </fieldset>
      {isEqual ? (
        <PlainSelect
          label="Toutes les marges"
          value={String(margins.top)}
          options={options}
          onChange={(size) => onChange(equalMargins(Number(size)))}
        />
      ) : (
        <fieldset aria-label="Marges indépendantes" className="grid grid-cols-3 items-center gap-1">
          {sides.map(({ side, label, place }) => (
            <div key={side} className={place}>
              <PlainSelect
                label={label}
                isLabelHidden
                value={String(margins[side])}
                options={options}
                onChange={(size) => onChange({ ...margins, [side]: Number(size) })}
              />
            </div>
          ))}
          <PagePicture margins={margins} />
        </fieldset>
      )}
    </>
  );
};

/**
 * Uneven widths suggest lines of text. They are written as whole class names so that Tailwind
 * finds them in the source, and must differ because they are also the keys.
 */
const textLines = ["w-1/2", "w-full", "w-11/12", "w-2/3", "w-5/6"];

/** The margins are drawn at 4 px a centimetre, which is the page's own scale. */
const PagePicture = ({ margins: { top, right, bottom, left } }: { margins: CvMargins }) => (
  <div
    aria-hidden
    style={{ padding: [top, right, bottom, left].map((size) => `${size * 4}px`).join(" ") }}
    className="col-start-2 row-start-2 m-1 grid aspect-[210/297] w-21 justify-self-center rounded-xs border border-field-line bg-accent/25"
  >
    <div className="flex flex-col gap-1.5 bg-surface p-1">
      {textLines.map((width) => (
        <span key={width} className={`h-1 rounded-full bg-line ${width}`} />
      ))}
    </div>
  </div>
);
