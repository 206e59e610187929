/*
 * Connects the CV being edited to four tabs of settings, of which one is shown at a time. The CV
 * and a shared `updateCv` go down to the open tab; its patches come back up, are merged into the
 * latest CV and reach the editing context. The open tab and the collapsed sections are state of
 * this component alone.
 */
import { CalendarDays, LayoutTemplate, ListOrdered, Palette } from "lucide-react";
import { useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import type { SectionKey } from "@/documents/records/sectionKeys";
import { useCvActions, useSettledCv } from "../editing/contextCv";
import { CvScorePanel } from "../score/CvScorePanel";
import { ToolsPanelSwitcher } from "./controls/ToolsPanelSwitcher";
import { mergeCvPatch, type UpdateCv } from "./cvStylePatch";
import { CvModelTab } from "./tabs/CvModelTab";

/**
 * These three tabs are fetched on demand. The model tab is imported directly, as it is the default
 * panel.
 */
const CvStyleTab = dynamic(() => import("./tabs/CvStyleTab").then((module) => module.CvStyleTab));
const CvFormatTab = dynamic(() => import("./tabs/CvFormatTab").then((module) => module.CvFormatTab));
const CvOrganisationTab = dynamic(() =>
  import("./organisation/CvOrganisationTab").then((module) => module.CvOrganisationTab),
);

const panels = [
  { key: "model", label: "Modèles", description: "Templates CV", icon: LayoutTemplate },
  { key: "style", label: "Style", description: "Couleurs & police", icon: Palette },
  { key: "format", label: "Formats", description: "Dates & langues", icon: CalendarDays },
  { key: "organisation", label: "Organisation", description: "Sections & ordre", icon: ListOrdered },
] as const;

type CvStyleToolsProps = { showScore?: boolean; initialPanel?: (typeof panels)[number]["key"] };

/** The panel beside a CV's preview. It changes how the CV looks; every change shows at once and is autosaved. */
export const CvStyleToolsCanonical = ({ showScore = true, initialPanel = "model" }: CvStyleToolsProps) => {
  const cv = useSettledCv();
  const actions = useCvActions();
  // The prop sets only the first panel; changing it later does not switch tabs.
  const [panel, setPanel] = useState(initialPanel);
  // Kept here because the organisation tab unmounts when another tab opens, which would lose its
  // own state.
  const [collapsed, setCollapsed] = useState<readonly SectionKey[]>([]);

  // A function patch receives the latest CV, not the one rendered, so two updates in quick
  // succession build on each other.
  const updateCv: UpdateCv = (patch) =>
    actions.updateCv((latest) => mergeCvPatch(latest, typeof patch === "function" ? patch(latest) : patch));
  const toggleExpand = (key: SectionKey) =>
    setCollapsed((keys) => (keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key]));

  // Must stay after the hooks, which React needs in the same order on every render.
  if (!cv) return null;
  const tab = { cv, updateCv };
  return (
    <ToolsPanelSwitcher
      panels={panels}
      activePanel={panel}
      onSelect={setPanel}
      leadingContent={
        showScore && (
          <div className="card">
            <CvScorePanel cv={cv} mode="radial" size={78} showDescription />
          </div>
        )
      }
    >
      {panel === "model" && <CvModelTab {...tab} />}
      {panel === "style" && <CvStyleTab {...tab} />}
      {panel === "format" && <CvFormatTab {...tab} />}
      {panel === "organisation" && <CvOrganisationTab {...tab} collapsed={collapsed} toggleExpand={toggleExpand} />}
    </ToolsPanelSwitcher>
  );
};
