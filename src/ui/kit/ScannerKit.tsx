/*
 * Shows the reading of codes in two parts: scan buttons that really deliver codes into state, and
 * the camera panel frozen in each of its states. The buttons feed either a single field or a
 * growing list. The panels receive fixed props and handlers that do nothing, so the various states
 * can be seen without a camera.
 */
import { type ComponentProps, useState } from "react";
import { Input } from "@/ui/inputs/Input";
import { BarcodeCameraPanel } from "@/ui/scanner/BarcodeCameraPanel";
import { BarcodeScanButton } from "@/ui/scanner/BarcodeScanButton";
import { KitGroup } from "./KitGroup";

/**
 * Each pair is a title, which is also the React key, and the props that differ from the defaults
 * written in the JSX. Those props are spread last so that they win. In the third, the detected
 * area runs from 0.3 to 0.7 across and from 0.42 to 0.58 down, centred both ways if read as shares
 * of the picture, and the zoom of 2.5 lies within its range of 1 to 8.
 */
const cameraStates: [string, Partial<ComponentProps<typeof BarcodeCameraPanel>>][] = [
  ["En attente", { cameraStatus: "idle" }],
  ["Ouverture", { cameraStatus: "starting" }],
  [
    "Code localisé, avec lampe et zoom",
    {
      cameraStatus: "running",
      cameraDetection: { left: 0.3, top: 0.42, width: 0.4, height: 0.16 },
      cameraCapabilities: { torch: true, zoom: { min: 1, max: 8, step: 0.1, value: 2.5 } },
      torchEnabled: true,
    },
  ],
  ["Refusée", { cameraStatus: "error" }],
];

/**
 * Serves as handler and as videoRef alike: the panel's video element is handed to it and dropped,
 * so no stream is ever attached from here.
 */
const ignore = () => {};

/** Everything that reads a code: try it with a camera, with a hand-held scanner, or with neither. */
const ScannerKit = () => {
  // Written by typing and by scanning; a scan replaces the whole text.
  const [reference, setReference] = useState("");
  // Grows by one entry per scan, in order, and keeps duplicates. The update starts from the
  // previous list, so codes arriving in quick succession are not lost to an outdated copy.
  const [products, setProducts] = useState<string[]>([]);
  return (
    <div className="grid gap-8">
      <KitGroup title="Lire un code" names="BarcodeScanButton">
        <div className="grid items-start gap-6 sm:grid-cols-2">
          <Input
            mode="label"
            label="Numéro de série"
            value={reference}
            onChange={(event) => setReference(event.target.value)}
            labelAction={
              <BarcodeScanButton label="Scanner" cameraTitle="Scanner le numéro de série" onScan={setReference} />
            }
          />
          <div className="grid gap-2">
            <div className="flex flex-wrap gap-2">
              <BarcodeScanButton
                continuous
                label="Ajouter des produits"
                className="btn-principal"
                cameraTitle="Scanner les produits"
                onScan={(code) => setProducts((scanned) => [...scanned, code])}
              />
              <BarcodeScanButton disabled label="Scanner" onScan={ignore} />
            </div>
            <p className="text-muted">
              {products.length === 0 ? "Aucun produit scanné." : `${products.length} scannés : ${products.join(", ")}`}
            </p>
          </div>
        </div>
      </KitGroup>
      <KitGroup title="Caméra" names="BarcodeCameraPanel">
        <div className="grid items-start gap-6 sm:grid-cols-2">
          {cameraStates.map(([title, state]) => (
            <section key={title} className="grid min-w-0 gap-2">
              <h3 className="font-semibold">{title}</h3>
              <BarcodeCameraPanel
                videoRef={ignore}
                cameraStatus="running"
                cameraDetection={null}
                cameraCapabilities={{ torch: false }}
                torchEnabled={false}
                onTorchChange={ignore}
                onZoomChange={ignore}
                {...state}
              />
            </section>
          ))}
        </div>
      </KitGroup>
    </div>
  );
};
export default ScannerKit;
