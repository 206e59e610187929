/*
 * Builds the list of font choices from the PDF families, leaving out Arimo, and shows a list of
 * fonts as tiles, each written in its own face.
 */
import { pdfFontFamilies } from "@/documents/fonts/pdfFontFaces";
import { ChoiceTile } from "./ChoiceTile";

/** Only families that a PDF can embed. Their faces come with the document's preview. */
export const cvFontOptions = pdfFontFamilies
  .filter((family) => family !== "Arimo")
  .map((family) => ({ label: family, value: family }));

type CvFontPickerProps = {
  fonts: readonly { label: string; value: string }[];
  selected: string;
  onSelect: (fontFamily: string) => void;
};

/**
 * A selected family that is not in `fonts` marks no tile. The quotes in the style keep a name with
 * spaces or digits valid as one family.
 */
export const CvFontPicker = ({ fonts, selected, onSelect }: CvFontPickerProps) => (
  <div className="grid grid-cols-[repeat(auto-fill,minmax(5.75rem,1fr))] gap-2">
    {fonts.map(({ label, value }) => (
      <ChoiceTile
        key={value}
        title={label}
        isActive={value === selected}
        onClick={() => onSelect(value)}
        style={{ fontFamily: `"${value}"` }}
        className="leading-4"
      >
        {label}
      </ChoiceTile>
    ))}
  </div>
);
