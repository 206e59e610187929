import { isDarkerThanEmptyMarks } from "../../model/colorVariables";
import type { CvLanguage } from "../../records/cv";
import type { CvRender } from "../../records/cvRender";
import "./languageLevelGraphic.css";

type LanguageLevelGraphicProps = { variant?: string; level: unknown; couleurCv: string };

const marks = [0, 1, 2, 3, 4];
/** A dark sidebar sets the variable: there, light grey marks would read as the filled ones. */
const emptyMarkColor = "var(--cv-level-empty, #ddd)";

const Gauge = ({ variant, level, couleurCv }: LanguageLevelGraphicProps & { level: number }) => {
  if (variant === "rings")
    return marks.map((mark) => (
      <svg key={mark} viewBox="0 0 24 24" width={14} height={14} aria-hidden="true">
        <circle
          cx={12}
          cy={12}
          r={9}
          strokeWidth={2}
          style={mark < level ? { fill: couleurCv, stroke: couleurCv } : { fill: "none", stroke: emptyMarkColor }}
        />
      </svg>
    ));
  if (variant === "dots" || variant === "squares")
    return marks.map((mark) => (
      <span
        key={mark}
        className={variant === "dots" ? "cv-level-dot" : "cv-level-square"}
        style={{ backgroundColor: mark < level ? couleurCv : emptyMarkColor }}
      />
    ));
  const borderRadius = variant === "barSquare" ? 0 : 4;
  return (
    <span className="progress-bar" style={{ borderRadius }}>
      <span className="progress-fill" style={{ width: `${level * 20}%`, backgroundColor: couleurCv, borderRadius }} />
    </span>
  );
};

/** A level out of five. Kept together, since a cut piece would lose the inline styles that draw it. */
export const LanguageLevelGraphic = ({ variant, level, couleurCv }: LanguageLevelGraphicProps) => {
  const shownLevel = Math.min(5, Math.max(0, Number(level) || 0));
  return (
    <span className="cv-level" role="img" aria-label={`Niveau ${shownLevel} sur 5`} data-document-keep-together="true">
      <Gauge variant={variant} level={shownLevel} couleurCv={couleurCv} />
    </span>
  );
};

/**
 * The graphic of one language, in the CV's own settings. A column in the CV's colour sets another one for a level in that
 * colour, and a dark column for a dark level.
 */
export const renderLanguageGraphic = ({ niveau }: CvLanguage, { languages, couleurCv }: CvRender) => {
  const { graphicVariant, color } = languages;
  const visibleColor = isDarkerThanEmptyMarks(color) ? `var(--cv-level-light, ${color})` : color;
  return (
    <LanguageLevelGraphic
      variant={graphicVariant}
      level={niveau}
      couleurCv={color === couleurCv ? `var(--cv-level-full, ${visibleColor})` : visibleColor}
    />
  );
};
