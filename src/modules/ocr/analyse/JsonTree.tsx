import { collapseAllNested, JsonView } from "react-json-view-lite";

const toggle = "inline-block w-5 cursor-pointer select-none text-center text-muted";

/** The library's own style sheet is left out, so that the tree takes the theme's colours. */
const style = {
  container: "wrap-anywhere mt-2 max-h-150 overflow-auto rounded-control bg-canvas p-3 font-mono text-sm",
  childFieldsContainer: "pl-3",
  basicChildStyle: "py-0.5",
  label: "mr-1 font-semibold",
  clickableLabel: "mr-1 cursor-pointer font-semibold",
  stringValue: "whitespace-pre-wrap text-accent",
  numberValue: "text-info",
  booleanValue: "text-warning",
  nullValue: "text-muted",
  punctuation: "text-muted",
  expandIcon: `${toggle} after:content-['▸']`,
  collapseIcon: `${toggle} after:content-['▾']`,
  collapsedContent: "cursor-pointer text-muted after:content-['…']",
  ariaLables: { expandJson: "Déplier", collapseJson: "Replier" },
};

/** Opened on its first level only. */
export const JsonTree = ({ label, data }: { label: string; data: object }) => (
  <JsonView aria-label={label} data={data} style={style} shouldExpandNode={collapseAllNested} clickToExpandNode />
);
