import { RotateCcw, RotateCw } from "lucide-react";
import type { PropsWithChildren, ReactNode } from "react";
import { ColorField } from "@/ui/inputs/ColorField";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { Button } from "../buttons/Button";
import { EditionSlider } from "./EditionSlider";
import type { PhotoEdition } from "./photoEdition";

const adjustments = [
  { name: "brightness", label: "Luminosité", min: 50, max: 150 },
  { name: "contrast", label: "Contraste", min: 50, max: 160 },
  { name: "saturation", label: "Saturation", min: 0, max: 220 },
  { name: "grayscale", label: "Noir et blanc", min: 0, max: 100 },
] as const;

export const describeZoom = (zoom: number) => (zoom === 0 ? "Original" : `${zoom > 0 ? "+" : ""}${zoom}`);

type EditionPanelProps = {
  edition: PhotoEdition;
  onEdit: (changes: Partial<PhotoEdition>) => void;
  onReset: () => void;
  hasSignatureTools: boolean;
  /** Stands first in the section on the background. */
  backgroundRemoval: ReactNode;
};

/** What can be changed on the picked image, beside where it stands. */
export const EditionPanel = ({ edition, onEdit, onReset, hasSignatureTools, backgroundRemoval }: EditionPanelProps) => {
  const { zoom, rotation, isTransparent, backgroundColor, recolorsInk, inkColor } = edition;
  return (
    <div className="flex min-w-0 flex-1 flex-col gap-6">
      <PanelSection title="Transformation">
        <div className="flex flex-wrap gap-2">
          <Button icon={RotateCcw} onClick={() => onEdit({ rotation: rotation - 90 })}>
            -90°
          </Button>
          <Button icon={RotateCw} onClick={() => onEdit({ rotation: rotation + 90 })}>
            +90°
          </Button>
          <Button look="quiet" onClick={onReset}>
            Réinitialiser
          </Button>
        </div>
        <EditionSlider
          label="Zoom"
          min={-100}
          max={100}
          value={zoom}
          valueText={describeZoom(zoom)}
          onChange={(changed) => onEdit({ zoom: changed })}
        />
        <EditionSlider
          label="Rotation fine"
          min={-180}
          max={180}
          value={rotation}
          valueText={`${rotation}°`}
          onChange={(changed) => onEdit({ rotation: changed })}
        />
      </PanelSection>
      <PanelSection title="Ajustements">
        {adjustments.map(({ name, ...slider }) => (
          <EditionSlider
            key={name}
            {...slider}
            value={edition[name]}
            valueText={`${edition[name]}%`}
            onChange={(value) => onEdit({ [name]: value })}
          />
        ))}
      </PanelSection>
      <PanelSection title={hasSignatureTools ? "Signature et fond" : "Fond"}>
        {backgroundRemoval}
        <ColorField
          label="Couleur du fond"
          value={backgroundColor}
          disabled={isTransparent}
          onChange={(color) => onEdit({ backgroundColor: color })}
        />
        <SliderSwitch
          label="Fond transparent"
          checked={isTransparent}
          onChange={(on) => onEdit({ isTransparent: on })}
        />
        {hasSignatureTools && (
          <>
            <ColorField
              label="Couleur du trait"
              value={inkColor}
              disabled={!recolorsInk}
              onChange={(color) => onEdit({ inkColor: color })}
            />
            <SliderSwitch
              label="Recolorer la signature"
              checked={recolorsInk}
              onChange={(on) => onEdit({ recolorsInk: on })}
            />
          </>
        )}
      </PanelSection>
    </div>
  );
};

const PanelSection = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <section className="flex flex-col items-stretch gap-2">
    <h4 className="font-semibold">{title}</h4>
    {children}
  </section>
);
