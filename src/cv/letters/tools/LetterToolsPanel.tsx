import { LayoutTemplate, Palette, Signature } from "lucide-react";
import { useState } from "react";
import { ToolsPanelSwitcher } from "../../style/controls/ToolsPanelSwitcher";
import { LetterModelTools } from "./LetterModelTools";
import { LetterSignatureTools } from "./LetterSignatureTools";
import { LetterStyleTools } from "./LetterStyleTools";
import type { LetterToolsProps } from "./letterTools";

const panels = [
  { key: "model", label: "Modèles", description: "Templates document", icon: LayoutTemplate },
  { key: "style", label: "Style", description: "Couleurs & police", icon: Palette },
  { key: "signature", label: "Signature", description: "Image & position", icon: Signature },
] as const;

/** The panel beside a letter's preview: its model, its style and its signature. */
export const LetterToolsPanel = (tools: LetterToolsProps) => {
  const [panel, setPanel] = useState<(typeof panels)[number]["key"]>("model");
  return (
    <ToolsPanelSwitcher panels={panels} activePanel={panel} onSelect={setPanel}>
      {panel === "model" && <LetterModelTools {...tools} />}
      {panel === "style" && <LetterStyleTools {...tools} />}
      {panel === "signature" && <LetterSignatureTools {...tools} />}
    </ToolsPanelSwitcher>
  );
};
