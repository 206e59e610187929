import { Eye, Palette } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { useUI } from "@/ui/theme/UIProvider";

/** Switches between a document's tools and its pages, where there is no room for both. */
export const ViewSwitch = ({ disabled, className }: { disabled: boolean; className: string }) => {
  const { showTools, setShowTools } = useUI();
  return (
    <div className={className}>
      <Button
        icon={showTools ? Eye : Palette}
        aria-pressed={showTools}
        disabled={disabled}
        className="w-full"
        onClick={() => setShowTools(!showTools)}
      >
        {showTools ? "Afficher l’aperçu" : "Options de style"}
      </Button>
    </div>
  );
};
