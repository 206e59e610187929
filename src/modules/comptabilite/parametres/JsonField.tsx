import type { ComponentProps } from "react";
import { TextArea } from "@/ui/inputs/TextArea";

/** A text area for JSON: a phone’s keyboard must neither correct nor capitalise it. */
export const JsonField = (props: ComponentProps<typeof TextArea>) => (
  <TextArea mode="label" spellCheck={false} className="font-mono text-sm" {...props} />
);
