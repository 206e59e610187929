import { AlignJustify, AlignLeft } from "lucide-react";
import { ChoiceTile } from "../../style/controls/ChoiceTile";
import { CvFontPicker, cvFontOptions } from "../../style/controls/CvFontPicker";
import { CvNumericControl } from "../../style/controls/CvNumericControl";
import { ToolCard } from "../../style/controls/ToolCard";
import { type LetterToolsProps, withAppearance } from "./letterTools";

const textSliders = [
  { field: "tailleTexte", label: "Taille du texte", min: 8, max: 18, step: 0.1, decimals: 1, unit: "pt" },
  { field: "interligne", label: "Interligne", min: 1, max: 2.5, step: 0.05, decimals: 2 },
  {
    field: "espacementParagraphes",
    label: "Espacement des paragraphes",
    min: 0,
    max: 20,
    step: 0.5,
    decimals: 1,
    unit: "mm",
  },
] as const;

const marginRange = { min: 10, max: 35, step: 1, decimals: 0, unit: "mm" };
const marginSliders = [
  { field: "margeHaut", label: "Marge haute", ...marginRange },
  { field: "margeDroite", label: "Marge droite", ...marginRange },
  { field: "margeBas", label: "Marge basse", ...marginRange },
  { field: "margeGauche", label: "Marge gauche", ...marginRange },
] as const;

const alignments = [
  { alignement: "left", title: "Aligner le texte à gauche", icon: AlignLeft },
  { alignement: "justify", title: "Justifier le texte", icon: AlignJustify },
] as const;

export const LetterStyleTools = ({ document: { apparence }, updateDocument }: LetterToolsProps) => {
  const renderSlider = ({ field, ...slider }: (typeof textSliders | typeof marginSliders)[number]) => (
    <CvNumericControl
      key={field}
      {...slider}
      mode="slider"
      ariaLabel={slider.label}
      baseValue={apparence[field]}
      setBase={(value) => updateDocument(withAppearance({ [field]: value }))}
    />
  );

  return (
    <>
      <ToolCard title="Typographie">
        <CvFontPicker
          fonts={cvFontOptions}
          selected={apparence.police}
          onSelect={(police) => updateDocument(withAppearance({ police }))}
        />
      </ToolCard>
      <ToolCard title="Taille et espacement">{textSliders.map(renderSlider)}</ToolCard>
      <ToolCard title="Alignement">
        <div className="grid grid-cols-2 gap-2">
          {alignments.map(({ alignement, title, icon: Icon }) => (
            <ChoiceTile
              key={alignement}
              title={title}
              aria-label={title}
              isActive={alignement === apparence.alignement}
              onClick={() => updateDocument(withAppearance({ alignement }))}
            >
              <Icon size={20} strokeWidth={1.75} aria-hidden />
            </ChoiceTile>
          ))}
        </div>
      </ToolCard>
      <ToolCard title="Marges A4">{marginSliders.map(renderSlider)}</ToolCard>
    </>
  );
};
