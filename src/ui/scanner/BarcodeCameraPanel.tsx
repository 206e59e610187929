import { CameraOff, Flashlight } from "lucide-react";
import type { Ref } from "react";
import { Button } from "../buttons/Button";
import { scanCropRegion } from "./frameGeometry";
import type { CameraCapabilities, CameraStatus, DetectionBox } from "./scanTypes";

type BarcodeCameraPanelProps = {
  videoRef: Ref<HTMLVideoElement>;
  cameraStatus: CameraStatus;
  cameraDetection: DetectionBox | null;
  cameraCapabilities: CameraCapabilities;
  torchEnabled: boolean;
  onTorchChange: (on: boolean) => void;
  onZoomChange: (value: number) => void;
  statusIdleLabel?: string;
};

/** The camera's picture with the frame to hold the code in; whoever shows it starts and stops the camera. */
export const BarcodeCameraPanel = ({
  videoRef,
  cameraStatus,
  cameraDetection,
  cameraCapabilities: { torch, zoom },
  torchEnabled,
  onTorchChange,
  onZoomChange,
  statusIdleLabel = "Placez le code dans le cadre",
}: BarcodeCameraPanelProps) => (
  <div className="grid gap-3">
    {/* Dark in both themes, as a camera's picture is. A tall picture is cut above and below the frame. */}
    <div className="dark relative flex aspect-4/3 max-h-[50dvh] w-full items-center justify-center overflow-hidden rounded-card bg-canvas text-muted sm:aspect-video">
      <div className="relative w-full shrink-0">
        <video ref={videoRef} muted playsInline autoPlay className="block aspect-[auto_16/9] w-full" />
        {cameraStatus !== "error" && <TargetFrame />}
        {cameraDetection && (
          <div className="absolute rounded-sm border-3 border-success" style={toPercentages(cameraDetection)} />
        )}
      </div>
      {cameraStatus === "error" && <CameraOff size={32} strokeWidth={1.75} aria-hidden className="absolute" />}
    </div>

    <p role="status" className="text-center text-sm text-muted">
      {statusText(cameraStatus, cameraDetection, statusIdleLabel)}
    </p>

    {(torch || zoom) && (
      <div className="flex items-center gap-3">
        {torch && (
          <Button
            icon={Flashlight}
            aria-pressed={torchEnabled}
            className="aria-pressed:border-accent aria-pressed:bg-accent-soft"
            onClick={() => onTorchChange(!torchEnabled)}
          >
            Lampe
          </Button>
        )}
        {zoom && (
          <label className="flex min-h-11 flex-1 items-center gap-3 text-sm">
            Zoom
            <input
              type="range"
              className="min-w-0 flex-1 accent-accent"
              min={zoom.min}
              max={zoom.max}
              step={zoom.step}
              defaultValue={zoom.value}
              onChange={(event) => onZoomChange(event.target.valueAsNumber)}
            />
            <output className="w-10 text-right text-muted">× {zoom.value.toLocaleString("fr-FR")}</output>
          </label>
        )}
      </div>
    )}
  </div>
);

const TargetFrame = () => (
  <div
    className="absolute rounded-control shadow-[0_0_0_100vmax_var(--veil)]"
    style={toPercentages(scanCropRegion)}
    aria-hidden
  >
    <span className="absolute top-0 left-0 size-6 rounded-tl-control border-ink border-t-3 border-l-3" />
    <span className="absolute top-0 right-0 size-6 rounded-tr-control border-ink border-t-3 border-r-3" />
    <span className="absolute bottom-0 left-0 size-6 rounded-bl-control border-ink border-b-3 border-l-3" />
    <span className="absolute right-0 bottom-0 size-6 rounded-br-control border-ink border-r-3 border-b-3" />
    <span className="absolute inset-x-6 top-1/2 h-0.5 bg-danger" />
  </div>
);

const statusText = (status: CameraStatus, detection: DetectionBox | null, idleLabel: string) => {
  if (status === "starting") return "Ouverture caméra...";
  if (status !== "running") return idleLabel;
  return detection ? "Code localisé" : "Caméra active — alignez le code dans la zone centrale";
};

const toPercentages = ({ left, top, width, height }: DetectionBox) => ({
  left: `${left * 100}%`,
  top: `${top * 100}%`,
  width: `${width * 100}%`,
  height: `${height * 100}%`,
});
