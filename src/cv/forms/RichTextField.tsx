import { useId } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import type { CvRichTextEditorProps } from "./richText/CvRichTextEditor";

const CvRichTextEditor = dynamic<CvRichTextEditorProps>(
  () => import("./richText/CvRichTextEditor").then((module) => module.CvRichTextEditor),
  {
    loading: () => (
      <div
        role="status"
        aria-label="Chargement de l’éditeur"
        className="animate-pulse rounded-control border border-line bg-canvas"
      />
    ),
  },
);

type RichTextFieldProps = Omit<CvRichTextEditorProps, "labelId"> & { label: string; isLabelHidden?: boolean };

const toolbarHeight = 47;

/** The rich-text editor under its label, loaded on first use into a box of its own height. */
export const RichTextField = ({
  label,
  isLabelHidden,
  value,
  onChange,
  minHeight = 120,
  ...editor
}: RichTextFieldProps) => {
  const labelId = useId();
  return (
    <div className="col-span-full flex min-w-0 flex-col gap-1">
      <span id={labelId} className={isLabelHidden ? "sr-only" : "text-muted text-sm"}>
        {label}
      </span>
      <div className="grid grid-cols-1" style={{ minHeight: minHeight + toolbarHeight }}>
        <CvRichTextEditor
          {...{ labelId, value, minHeight, ...editor }}
          // The editor also reports when it opens and when the caret moves: neither is an edit.
          onChange={(html) => html !== value && onChange(html)}
        />
      </div>
    </div>
  );
};
